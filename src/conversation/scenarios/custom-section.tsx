/*
 * Offers two ways to a scenario of the learner's own, the custom form and the interview, and lists
 * the saved ones below them. The section holds the loaded list and does the navigating and
 * deleting; the cards and rows only report presses. Coming back to the screen and finishing a
 * delete both refresh the same load, so no row is added or removed by hand.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { confirmAction } from '@/platform/dialogs';
import { Pressable } from '@/platform/pressable';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import type { CustomScenario } from '@/services/http/conversation/scenarios.records';
import { conversationHref } from '@/shell/navigation/conversation-links';
import { useStillHere } from '@/shell/navigation/still-here';
import { Card, Icon, IconButton, Text } from '@/ui';
import type { IconName } from '@/ui/icon';
import { spoken } from '@/ui/spoken';
import { radii, usePalette } from '@/ui/theme';
import { PRESSURE_LABEL } from '../custom/scenario-form';

/** The ways to a scenario of the learner's own, and those that they have saved. */
export function CustomSection() {
  const { t } = useTranslation();
  const isStillHere = useStillHere();
  // A scenario saved on another screen turns up here through the refresh on focus, as nothing is
  // passed back on return.
  const saved = useAsync(() => services.scenarios.listCustom());
  useRefreshOnFocus(saved.refresh);

  // Nothing is sent until the learner confirms. The row's title goes into the message, so that
  // it's clear which scenario is meant.
  const askToDelete = ({ id, title }: CustomScenario) =>
    confirmAction({
      title: t('customScenario.deleteTitle'),
      message: t('customScenario.deleteBody', { title }),
      cancel: t('customScenario.cancel'),
      confirm: t('customScenario.deleteConfirm'),
      destructive: true,
      // Whether the screen is still there is asked when the answer comes, not when the dialog
      // opens. If it isn't, the delete is dropped along with the refresh.
      onConfirm() {
        // The list tells whether it worked.
        if (!isStillHere()) return;
        // The catch stands before the refresh on purpose: it logs a failure and settles the chain,
        // so the refresh runs either way. After a failed delete the row is simply still in the
        // list.
        void services.scenarios
          .deleteCustom(id)
          .catch((error: unknown) => logFailure('customScenario.delete', error))
          .then(saved.refresh);
      },
    });

  // The saved part needs a ready load with at least one item. Otherwise only the two entry cards
  // show, and the heading never stands over nothing.
  return (
    <>
      <View style={styles.entries}>
        <EntryCard
          icon="chat"
          title={t('customScenario.entry')}
          hint={t('customScenario.entryHint')}
          onPress={() => router.navigate('/scenarios/custom')}
        />
        <EntryCard
          icon="briefcase"
          title={t('interview.entry')}
          hint={t('interview.entryHint')}
          onPress={() => router.navigate('/scenarios/interview')}
        />
      </View>
      {saved.status === 'ready' && saved.data.length > 0 && (
        <View style={styles.saved}>
          <Text variant="overline" tone="muted" accessibilityRole="header">
            {t('customScenario.saved')}
          </Text>
          {saved.data.map((item) => (
            <CustomRow
              key={item.id}
              item={item}
              onPlay={() => router.navigate(conversationHref({ scenarioId: item.id, custom: true }))}
              onDelete={() => askToDelete(item)}
            />
          ))}
        </View>
      )}
    </>
  );
}

type EntryCardProps = { icon: IconName; title: string; hint: string; onPress: () => void };

/**
 * Title and hint are joined into one label, so a screen reader tells in one go what the two texts
 * show.
 */
function EntryCard({ icon, title, hint, onPress }: EntryCardProps) {
  const { colors } = usePalette();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={spoken(title, hint)}
      onPress={onPress}
      style={({ pressed }) => [styles.entry, { borderColor: colors.faint }, pressed && styles.pressed]}
    >
      <Icon name={icon} size={22} color={colors.primaryInk} />
      <Text variant="bodyS" weight="bold">
        {title}
      </Text>
      <Text variant="caption" tone="muted">
        {hint}
      </Text>
    </Pressable>
  );
}

type CustomRowProps = { item: CustomScenario; onPlay: () => void; onDelete: () => void };

/**
 * The delete button stands beside the pressable body, not inside it, so pressing it can't start
 * the scenario as well.
 */
function CustomRow({ item: { title, brief, kind, level }, onPlay, onDelete }: CustomRowProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const isInterview = kind === 'interview';
  // An interview is named by its kind, whatever its level. For the rest, a level of 0 or none
  // falls back to 2, because || replaces both; a level of 1 keeps its own label.
  const label = t(isInterview ? 'customScenario.kindInterview' : PRESSURE_LABEL[level || 2]);
  // Serves as the visible caption and as the spoken hint, which keeps the two alike.
  const about = `${label} · ${brief}`;
  return (
    <Card padding={0} radius="xl" style={styles.row}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('customScenario.play', { title })}
        accessibilityHint={about}
        onPress={onPlay}
        style={({ pressed }) => [styles.body, pressed && styles.pressed]}
      >
        <Icon name={isInterview ? 'briefcase' : 'chat'} size={20} color={colors.primaryInk} />
        <View style={styles.texts}>
          <Text variant="bodyS" weight="bold">
            {title}
          </Text>
          <Text variant="caption" tone="muted">
            {about}
          </Text>
        </View>
      </Pressable>
      <IconButton
        icon="close"
        size={20}
        color={colors.muted}
        label={t('customScenario.delete', { title })}
        onPress={onDelete}
      />
    </Card>
  );
}

/**
 * The body takes all the width that the delete button leaves, so a long title wraps instead of
 * pushing the button out.
 */
const styles = StyleSheet.create({
  entries: { flexDirection: 'row', gap: 10 },
  entry: { flex: 1, gap: 4, padding: 14, borderWidth: 1.5, borderStyle: 'dashed', borderRadius: radii['2xl'] },
  pressed: { opacity: 0.7 },
  saved: { gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', paddingEnd: 4 },
  body: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, paddingStart: 14, paddingVertical: 10 },
  texts: { flex: 1 },
});
