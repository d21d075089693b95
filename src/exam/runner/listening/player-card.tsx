/*
 * Draws the player's state as a card: status text, clock, progress, number of hearings, a warning
 * after a failure and a button that starts or resumes. It keeps no playing state of its own; the
 * button calls `player.play`, and the change comes back through the `player` prop.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Banner, Button, Card, Icon, ProgressBar, Text, useKeyboardVisible } from '@/ui';
import { usePalette } from '@/ui/theme';
import { ClockPill } from '../clocks/clock-pill';
import type { ListenPlayer } from './use-listen-player';

type PlayerCardProps = { player: ListenPlayer; plays: number; seconds: number | null; isLocked: boolean };

/**
 * The order matters: a null cursor is finished whatever the status says. `idle` and `failed` both
 * depend on the lines before the cursor, so a halt within the very first line gives `ready`, not
 * `paused`.
 */
function statusOf({ cursor, status, played }: ListenPlayer) {
  if (cursor === null) return 'finished';
  if (status === 'playing' || status === 'loading') return status;
  return played > 0 ? 'paused' : 'ready';
}

export function PlayerCard({ player, plays, seconds, isLocked }: PlayerCardProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const isKeyboardVisible = useKeyboardVisible();
  const status = statusOf(player);
  const statusText = t(`exam.listening.${status}`);
  // Kept beside `status`, which folds a failure into `paused` or `ready`. It makes the button say
  // resume even when no line was completed.
  const hasFailed = player.status === 'failed';
  const canPlay = !isLocked && (status === 'paused' || status === 'ready');

  return (
    <Card padding={12} style={styles.card}>
      <View style={styles.row}>
        <Icon name="headphones" size={20} color={colors.primaryInk} />
        <Text variant="bodyS" weight="semibold" style={styles.status}>
          {statusText}
        </Text>
        <ClockPill seconds={seconds} />
      </View>
      <ProgressBar value={player.total > 0 ? player.played / player.total : 0} label={statusText} />
      {!isKeyboardVisible && (
        <Text variant="caption" tone="muted">
          {plays > 1 ? t('exam.listening.times', { count: plays, pass: player.pass }) : t('exam.listening.once')}
        </Text>
      )}
      {hasFailed && <Banner variant="warn" message={t('exam.listening.failed')} />}
      {canPlay && (
        <Button
          label={t(hasFailed || status === 'paused' ? 'exam.listening.resume' : 'exam.listening.play')}
          icon="play"
          size="sm"
          onPress={player.play}
        />
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  status: { flex: 1 },
});
