/*
 * Tells the learner what to expect before a test and starts the attempt. Whether `minutes` is null
 * decides between the two kinds of test, and with that the heading, the text and the rules. The
 * home data is needed only for the list of skills, so the rest of the screen, the start controls
 * included, doesn't wait for it. When the attempt has been created, its screen replaces this one.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync } from '@/core/use-async';
import { EXAM_SKILLS, services } from '@/services';
import { useGoBack } from '@/shell/navigation/go-back';
import { Card, Icon, PageTitle, Screen, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { examHref } from '../../exam-href';
import { ExamHeader } from '../../kit/exam-header';
import { SKILL_NAME } from '../../kit/exam-labels';
import { NumberBadge } from '../../kit/number-badge';
import { StartControls } from '../../runner/starting/start-controls';
import { useStartAttempt } from '../../runner/starting/use-start-attempt';

/**
 * Each rule pairs an icon with the last part of a translation key under `exam.pretest`. `as const`
 * keeps these as literal types, so that they fit the icon names and the keys built from them; a
 * new entry needs its text in the translations.
 */
const FORMS = {
  mock: {
    heading: 'title',
    body: 'body',
    rules: [
      ['clock', 'ruleClock'],
      ['headphones', 'ruleAudio'],
      ['warning', 'ruleExit'],
    ],
  },
  diagnostic: {
    heading: 'titlePause',
    body: 'bodyPause',
    rules: [
      ['clock', 'ruleClockPause'],
      ['headphones', 'ruleAudio'],
      ['check', 'ruleExitPause'],
    ],
  },
} as const;

type PretestProps = {
  exam: string;
  item: string;
  title: string;
  /** Null for a level check, whose clock can rest. */
  minutes: number | null;
};

/** The rules of a test, before its clock starts. */
export function ExamPretestScreen({ exam, item, title, minutes }: PretestProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  useGuide('examPretest');
  const router = useRouter();
  const goBack = useGoBack(examHref.hub(exam));
  const home = useAsync(() => services.exam.home(exam));
  // With `replace`, going back from a running attempt doesn't return to the rules, where another
  // could be started.
  const starter = useStartAttempt(exam, item, ({ id }) => router.replace(examHref.attempt(exam, id)));

  // Undefined while home loads, if it fails, or if the item isn't among the mocks. The card then
  // lists all of `EXAM_SKILLS`, and it may change when home arrives and the mock has fewer skills
  // or another order.
  const mock = home.status === 'ready' ? home.data.mocks.find(({ itemId }) => itemId === item) : undefined;
  // Only null makes a level check; 0 minutes would still count as a mock.
  const kind = minutes === null ? 'diagnostic' : 'mock';
  // Both forms have the same three fields, so the markup below needs no further case for the kind.
  const { heading, body, rules } = FORMS[kind];

  return (
    <Screen spacing={12} followsEnd={starter.hasNews}>
      <ExamHeader
        title={title}
        sub={minutes === null ? null : t('exam.pretest.total', { count: minutes })}
        onLeading={goBack}
        kind={kind}
      />
      <PageTitle
        title={t(`exam.pretest.${heading}`)}
        sub={t(`exam.pretest.${body}`)}
        variant="h2"
        subVariant="bodyS"
        subTone="soft"
        gap={12}
      />
      <Card style={styles.skills}>
        {(mock?.skills ?? EXAM_SKILLS).map((skill, index) => (
          <View key={skill} style={styles.skill}>
            <NumberBadge n={index + 1} tone="warn" />
            <Text weight="semibold">{t(SKILL_NAME[skill])}</Text>
          </View>
        ))}
      </Card>
      {rules.map(([icon, rule]) => (
        <View key={rule} style={styles.rule}>
          <Icon name={icon} size={20} color={colors.inkSoft} />
          <Text variant="small" tone="soft" style={styles.ruleText}>
            {t(`exam.pretest.${rule}`)}
          </Text>
        </View>
      ))}
      <StartControls ctl={starter} label={t('exam.pretest.start')} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  skills: { gap: 12 },
  skill: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  rule: { flexDirection: 'row', gap: 12 },
  ruleText: { flex: 1 },
});
