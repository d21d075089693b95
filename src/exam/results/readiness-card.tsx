/*
 * Tells the learner whether the mocks so far meet the goal and, if not, which rules are still
 * unmet. Each reason comes as a code with loose params; reasonKey picks the wording and reasonText
 * fills it in. The card puts these lines together and ends with a link for entering a real score.
 * It stays hidden without data or without a goal.
 */
import { router } from 'expo-router';
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { textOr } from '@/core/i18n/lookup';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { EXAM_SKILLS, services } from '@/services';
import type { ExamReadiness } from '@/services/http/exam/exam-planning.records';
import { Card, Icon, Pill, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { examHref } from '../exam-href';
import { formatBand } from '../kit/band/band-scale';
import { scaleContext } from '../kit/band/exam-profile';
import { useBandTexts } from '../kit/band/use-band-texts';
import { SKILL_NAME } from '../kit/exam-labels';
import { RowLink } from '../kit/row-link';

type Reason = ExamReadiness['reasons'][number];
/**
 * The little that reasonText needs of a scale, so that it can be called outside a component with a
 * plain object.
 */
type Scale = { band: (band: number) => string; context?: string };

/**
 * Turns a reason into the last part of its text key. Two codes have a second wording: a skill
 * whose band isn't given, and an overall band that is capped and can only be called "at least".
 * Other codes pass through, including ones without a text.
 */
function reasonKey({ code, params }: Reason): string {
  if (code === 'skill_below' && params.band === undefined) return 'skill_below_hidden';
  return code === 'overall_below' && params.capped ? 'overall_below_capped' : code;
}

/** Why the learner isn't ready yet, in words. */
export function reasonText(reason: Reason, t: TFunction, scale: Scale): string {
  const { band, target, min, skill, need, have } = reason.params;
  // Numbers are written as bands, so 5 may become 5.0. Anything else, such as a missing param,
  // goes on as it is.
  const written = (value: unknown) => (typeof value === 'number' ? scale.band(value) : value);
  // Params are loosely typed. A skill that isn't in the list is shown as it came instead of under
  // a translated name.
  const known = EXAM_SKILLS.find((name) => name === skill);
  // A code without a text of its own falls back to the general reason, so a new rule in the
  // service doesn't show a raw key.
  return textOr(t, `exam.readiness.reason.${reasonKey(reason)}`, t('exam.readiness.reason.other'), {
    band: written(band),
    target: written(target),
    min: written(min),
    skill: known ? t(SKILL_NAME[known]) : skill,
    have,
    count: typeof need === 'number' ? need : undefined,
    context: scale.context,
  });
}

/** Whether the learner is ready to book the real exam. Its host makes the exam's profile the active one. */
export function ReadinessCard({ exam }: { exam: string }) {
  const { t, i18n } = useTranslation();
  const { colors } = usePalette();
  const scale = useBandTexts();
  const readiness = useAsync(() => services.exam.readiness(exam));
  // Asks again when the screen comes back into focus, so that the card doesn't keep an old
  // verdict.
  useRefreshOnFocus(readiness.refresh);

  // Loading and failure both leave the card out, without a message; the rest of the screen doesn't
  // depend on it.
  if (readiness.status !== 'ready') return null;
  const { ready, reasons, targetBand, requiredMocks, skillGap } = readiness.data;
  // Without a goal there is nothing to be ready for, whatever other reasons are given.
  if (reasons.some(({ code }) => code === 'no_goal')) return null;
  const goal = { count: requiredMocks, target: scale.band(targetBand ?? 0) };
  // A distance between two levels, which must not take the name of a level.
  const gap = formatBand(skillGap, i18n.language, { ...scale.profile, levelNames: undefined });
  // Ready gives two fixed lines, otherwise the rule comes first and then a line for each reason.
  // Two unknown codes end in the same words, so the lines are made unique before they are shown.
  // The text is also the React key, which has to be unique.
  const lines = ready
    ? [t('exam.readiness.readyBody', goal), t('exam.readiness.register')]
    : [t('exam.readiness.rule', { ...goal, gap }), ...reasons.map((reason) => `• ${reasonText(reason, t, scale)}`)];

  return (
    <Card tone={ready ? 'primarySoft' : 'surface'} style={styles.card}>
      <View style={styles.head}>
        <Icon name={ready ? 'check' : 'flag'} size={22} color={ready ? colors.primaryInk : colors.inkSoft} />
        <Text variant="lead" accessibilityRole="header" style={styles.title}>
          {t('exam.readiness.title')}
        </Text>
        <Pill label={t(ready ? 'exam.readiness.ready' : 'exam.readiness.notReady')} tone={ready ? 'ok' : 'neutral'} />
      </View>
      {[...new Set(lines)].map((line) => (
        <Text key={line} variant="small" tone="soft">
          {line}
        </Text>
      ))}
      <RowLink
        icon="graduation"
        title={t('exam.realScore.entry')}
        sub={t('exam.realScore.entrySub', { context: scaleContext(scale.profile.scoreScale.unit) })}
        onPress={() => router.navigate(examHref.realScore(exam))}
      />
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  title: { flexGrow: 1, flexShrink: 1 },
});
