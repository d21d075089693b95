/*
 * Shows the learner's stages as a wrapping row of buttons under a heading, with a pill for the
 * running streak. stageStrip picks the stages out of the overview, and the button for a stage
 * derives its look, wording and spoken label from that stage together with the same overview.
 * Nothing is kept in state here: a press navigates to the stage's route, and a new overview is
 * what changes the strip.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Pressable } from '@/platform/pressable';
import type { PathOverview, PathStage } from '@/services/http/path/path.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { PathPill, Text } from '@/ui';
import { radii, touch, usePalette } from '@/ui/theme';
import { Section } from '../parts/section';
import { stageStrip } from './path-model';

export function StageStrip({ overview }: { overview: PathOverview }) {
  const { t } = useTranslation();
  // The header tests count > 0 and not count alone: a bare 0 would be rendered as text straight
  // inside a View, which React Native doesn't allow.
  const count = overview.streakDays;
  return (
    <View style={styles.strip}>
      <View style={styles.head}>
        <Section title={t('path.stagesTitle')} />
        {count > 0 && (
          <View {...readAsOne(t('path.streakLabel', { count }))}>
            <PathPill label={t('path.streak', { count })} tone="solid" icon="check" />
          </View>
        )}
      </View>
      <View style={styles.stages}>
        {stageStrip(overview).map((stage) => (
          <StageButton key={stage.id} stage={stage} overview={overview} />
        ))}
      </View>
    </View>
  );
}

function StageButton({ stage, overview }: { stage: PathStage; overview: PathOverview }) {
  const { t } = useTranslation();
  const { colors, journey } = usePalette();
  const { order } = stage;
  const isDone = stage.state === 'done';
  // Done wins over current: a finished stage that overview.stage still names is neither selected
  // nor given the thick border.
  const isCurrent = !isDone && stage.id === overview.stage;
  // Closed concerns the wording alone, the button can still be pressed.
  const isClosed = stage.examBranch && !stage.entry.available;
  // An exam branch keeps its extended title until an exam is chosen, and an overview without an
  // exam counts as not chosen.
  const title =
    stage.examBranch && !overview.exam?.chosen ? t('path.stageExtended', { title: stage.title }) : stage.title;
  // Closed is asked before done, so a stage that is both reads as examSoon. The spoken label
  // carries the state for all stages, while the drawn second line is left out for one that is
  // merely ahead.
  const otherState = isClosed ? t('path.examSoon') : t(isDone ? 'path.stageState.done' : 'path.stageState.ahead');
  // The joiner keeps "Pre-A1" whole: the button is so narrow that the line would break after the hyphen.
  const state = isCurrent ? t('path.stripCurrent', { cefr: stage.cefrFrom.replace('-', '-\u2060') }) : otherState;
  const look = {
    backgroundColor: isDone ? colors.primarySoft : journey.card,
    borderColor: isCurrent ? colors.primary : journey.line,
    borderWidth: isCurrent ? 2 : 1,
  };

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('path.stripLabel', { order, title, state })}
      accessibilityState={{ selected: isCurrent }}
      onPress={() => router.navigate(PATH_ROUTES.stage(stage.id))}
      style={({ pressed }) => [styles.stage, look, { opacity: pressed ? 0.85 : 1 }]}
    >
      <Text variant="micro" weight="bold">
        {t('path.stripTitle', { order, title })}
      </Text>
      {(isDone || isCurrent || isClosed) && (
        <Text variant="micro" tone={isCurrent ? 'primary' : 'muted'}>
          {state}
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  strip: { gap: 8 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  // More stages than fit side by side go on in a second line: a narrower button would break its words.
  stages: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  stage: {
    flexGrow: 1,
    flexBasis: 84,
    minHeight: touch.min,
    justifyContent: 'center',
    padding: 6,
    borderRadius: radii.md,
  },
});
