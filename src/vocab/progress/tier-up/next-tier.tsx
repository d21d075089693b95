/*
 * Describes the step to the next tier: a heading, the criteria and the abilities that come with
 * it. The `ready` flag of the status switches the wording between a tier that can be entered now
 * and one still ahead, while the layout stays the same. The component holds no state and sends
 * nothing; the screen around it supplies the status and the buttons.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { TierUpStatus, VocabTier } from '@/services/http/vocabulary/vocab.records';
import { Card, Icon, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { tierName } from '../../kit/meanings';
import { canDoText, tierDone } from '../tiers/texts';
import { Criteria } from './criteria';

/**
 * `current` is undefined when the tier list has no entry for the learner's tier. The name in the
 * overline is then empty, and the line about the finished tier is left out.
 */
type NextTierProps = { status: TierUpStatus; current: VocabTier | undefined; nextName: string };

/** How near the next tier is, and what it brings. */
export function NextTier({ status, current, nextName }: NextTierProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const { ready } = status;
  // Ids without a text come back as an empty string and are filtered out. The set removes equal
  // texts, because the text serves as the React key below: three ids with the texts "A", "A" and
  // "" leave one line. With none left, the whole card is dropped.
  const abilities = [...new Set(status.canDo.map((id) => canDoText(t, id)))].filter(Boolean);
  return (
    <>
      <View style={styles.title}>
        <Text variant="overline" tone={ready ? 'ok' : 'primary'}>
          {t(ready ? 'vocabProgress.tierUp.passed' : 'vocabProgress.tierUp.notYetOverline', {
            name: current ? tierName(t, current.id) : '',
          })}
        </Text>
        <Text variant="title" accessibilityRole="header">
          {t(ready ? 'vocabProgress.tierUp.ready' : 'vocabProgress.tierUp.notReady', { name: nextName })}
        </Text>
        {ready && current && <Text tone="soft">{tierDone(t, current.id)}</Text>}
      </View>
      <Criteria status={status} />
      {abilities.length > 0 && (
        <Card style={styles.abilities}>
          <Text weight="bold">{t(ready ? 'vocabProgress.tierUp.unlocked' : 'vocabProgress.tierUp.willUnlock')}</Text>
          {abilities.map((text) => (
            <View key={text} style={styles.line}>
              <Icon name="check" size={18} color={colors.ok} />
              <Text variant="bodyS" style={styles.text}>
                {text}
              </Text>
            </View>
          ))}
        </Card>
      )}
      {status.provisional && (
        <Text variant="micro" tone="muted">
          {t('vocabProgress.tierUp.provisional')}
        </Text>
      )}
    </>
  );
}

/**
 * `flex: 1` keeps a long ability beside its icon and lets it wrap there.
 */
const styles = StyleSheet.create({
  title: { gap: 6 },
  abilities: { gap: 10 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  text: { flex: 1 },
});
