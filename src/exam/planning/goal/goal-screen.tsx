/*
 * Lets the learner choose variant, target band and lowest band per skill, and carries the result
 * to the next step without saving it. The exam's details, the saved goal and the scale are loaded
 * together, and the form is mounted only when they have arrived. The form keeps the raw choices as
 * state and derives the shown goal from them on each drawing. Chips, summary and the link onwards
 * read that derived goal, so they can't disagree.
 */
import { useRouter } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import type { ExamGoal, ExamInfo } from '@/services/http/exam/exam.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { Button, Card, ChoiceChips, Icon, Screen, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { examHref } from '../../exam-href';
import { targetBandsOf } from '../../kit/band/band-scale';
import { loadScale, useExamProfile } from '../../kit/band/exam-profile';
import { useBandTexts } from '../../kit/band/use-band-texts';
import { ExamHeader } from '../../kit/exam-header';
import { LoadGate } from '../../kit/load-gate';
import { loadExamInfo } from '../exam-info';
import { choicesOf, shownGoal } from './goal-choices';

/** The first step of setting a goal: which test, which band, and the least for each skill. The next step saves it. */
export function ExamGoalScreen({ exam }: { exam: string }) {
  useGuide('examGoal');
  useExamProfile(exam);
  const goBack = useGoBack('/');
  // Without the exam's own scale the learner would choose among bands that it may not have.
  const load = useAsync(() => Promise.all([loadExamInfo(exam), services.exam.home(exam), loadScale(exam)]));

  // Until the load is ready, the empty array leaves both names undefined and the gate below is
  // drawn. The scale is the third result, which isn't taken here: the form reads it through
  // `useBandTexts`.
  const [info, home] = load.status === 'ready' ? load.data : [];
  if (info && home) return <GoalForm info={info} saved={home.goal} onBack={goBack} />;
  return (
    <Screen spacing={12}>
      <ExamHeader title="" onLeading={goBack} />
      <LoadGate state={load}>{() => null}</LoadGate>
    </Screen>
  );
}

/**
 * `saved` is null for a learner without a goal; the choices then hold only a variant, and the
 * scale's defaults fill in the rest.
 */
function GoalForm({ info, saved, onBack }: { info: ExamInfo; saved: ExamGoal | null; onBack: () => void }) {
  const { t } = useTranslation();
  const router = useRouter();
  const texts = useBandTexts();
  // The initializer runs once, so a later `saved` wouldn't change the choices; it works because
  // the form is mounted after loading. A saved variant that the exam doesn't list gives way to the
  // first one listed.
  const [choices, setChoices] = useState(() => choicesOf(saved, info.variants));
  // Derived, not stored, so that a wish outlives a target that rules it out. On the default scale,
  // a floor of 6 under a target of 6.5 shows as no floor once 5 is picked, and comes back with
  // 6.5, because picking a target leaves `choices.floor` alone. Storing this result as the choices
  // would lose the 6.
  const goal = shownGoal(choices, texts.profile);
  const hasLevels = texts.profile.scale.unit === 'level';
  const targetLabel = t(hasLevels ? 'exam.goal.targetLevel' : 'exam.goal.target');
  const floorLabel = t(hasLevels ? 'exam.goal.floorLevel' : 'exam.goal.floor');
  // The goal travels in the address of the next screen, which has to check the target against the
  // scale again, since an address can also be opened directly.
  const goOn = () => router.navigate(examHref.start(info.id, goal));

  return (
    <Screen spacing={16} footer={<Button label={t('common.continue')} onPress={goOn} />}>
      <ExamHeader title={t('exam.goal.title')} sub={texts.variant(goal.variant)} onLeading={onBack} />
      {info.variants.length > 1 && (
        <Field label={t('exam.goal.variant')}>
          <ChoiceChips
            look="filled"
            label={t('exam.goal.variant')}
            options={info.variants.map((value) => ({ value, text: texts.variant(value) }))}
            value={goal.variant}
            onPick={(variant) => setChoices({ ...choices, variant })}
          />
          {saved && saved.variant !== goal.variant && (
            <Hint>{t('exam.goal.variantHint', { context: texts.context })}</Hint>
          )}
        </Field>
      )}
      <Field label={targetLabel}>
        <ChoiceChips
          look="filled"
          label={targetLabel}
          options={targetBandsOf(texts.profile).map((value) => ({ value, text: texts.band(value) }))}
          value={goal.target}
          onPick={(target) => setChoices({ ...choices, target })}
        />
      </Field>
      <Field label={floorLabel}>
        <Hint>{t('exam.goal.floorHint')}</Hint>
        <ChoiceChips<number | 'none'>
          look="filled"
          label={floorLabel}
          options={['none' as const, ...goal.floors].map((floor) => ({
            value: floor,
            text: floor === 'none' ? t('exam.goal.noFloor') : texts.band(floor),
          }))}
          value={goal.floor ?? 'none'}
          onPick={(floor) => setChoices({ ...choices, floor })}
        />
      </Field>
      <Summary examName={info.name} hasLevels={hasLevels} {...goal} />
      <Hint>{t('exam.goal.help')}</Hint>
    </Screen>
  );
}

function Field({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View style={styles.field}>
      <Text variant="bodyS" weight="bold">
        {label}
      </Text>
      {children}
    </View>
  );
}

function Hint({ children }: { children: string }) {
  return (
    <Text variant="caption" tone="muted">
      {children}
    </Text>
  );
}

type SummaryProps = { examName: string; hasLevels: boolean; variant: string; target: number; floor: number | null };

/**
 * Says the goal in one sentence. It gets the derived goal, not the raw choices, and `aria-live`
 * has a screen reader announce the sentence when a chip changes it.
 */
function Summary({ examName, hasLevels, variant, target, floor }: SummaryProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const texts = useBandTexts();
  // An exam with levels is named without its variant. For the others an empty variant text can
  // leave a space at the edge, which `trim` takes off below.
  const name = hasLevels ? examName : t('exam.goal.examName', { name: examName, variant: texts.variant(variant) });
  const aim = { name: name.trim(), band: texts.band(target) };
  // Completes the translation key: with levels and a floor it becomes
  // 'exam.goal.summaryFloorLevel'. The floor is compared with null and not tested for truth, so a
  // band of 0 would still count as a floor.
  const unit = hasLevels ? 'Level' : '';
  return (
    <Card tone="primarySoft" style={styles.summary}>
      <Icon name="check" size={20} color={colors.primaryInk} />
      <Text variant="bodyS" weight="semibold" aria-live="polite" style={styles.line}>
        {floor === null
          ? t(`exam.goal.summary${unit}`, aim)
          : t(`exam.goal.summaryFloor${unit}`, { ...aim, floor: texts.band(floor) })}
      </Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  field: { gap: 8 },
  summary: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  line: { flex: 1 },
});
