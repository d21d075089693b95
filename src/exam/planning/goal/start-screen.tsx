/*
 * Takes the aim chosen in the first step, asks how the learner wants to start, and saves both as
 * one goal. Loading comes first, then a check that the target lies on the exam's scale, and only
 * then the form, so a goal from a wrong address can't be saved. The form puts the goal together
 * from the aim, its own choices and the parts of the saved goal that it doesn't ask about.
 * `useSaveGoal` then sends it and leads on.
 */
import { Redirect } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import type { ExamGoal, ExamHome } from '@/services/http/exam/exam.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { Button, ChoiceChips, Screen, Text } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { examHref } from '../../exam-href';
import {
  DEFAULT_MINUTES_PER_DAY,
  type DeclaredBand,
  declaredBandsOf,
  defaultDeclared,
  isDeclaredBelow,
} from '../../kit/band/band-scale';
import { loadScale, useExamProfile } from '../../kit/band/exam-profile';
import { useBandTexts } from '../../kit/band/use-band-texts';
import { ErrorNote } from '../../kit/error-note';
import { ExamHeader } from '../../kit/exam-header';
import { LoadGate } from '../../kit/load-gate';
import { StartOption } from './start-option';
import { useSaveGoal } from './use-save-goal';

type StartProps = { exam: string; aim: Pick<ExamGoal, 'variant' | 'targetBand' | 'floor'> };

/** The second step of setting a goal: to learn at once, from a band already held, or after a level check. */
export function ExamStartScreen({ exam, aim }: StartProps) {
  useGuide('examStart');
  useExamProfile(exam);
  const load = useAsync(() => Promise.all([services.exam.home(exam), loadScale(exam)]));

  // The gate shows only loading and failure here, so its content is null; the ready case goes on
  // below, where the type of `load.data` is known.
  if (load.status !== 'ready') {
    return (
      <Screen spacing={12}>
        <Heading exam={exam} />
        <LoadGate state={load}>{() => null}</LoadGate>
      </Screen>
    );
  }
  const [home, { targetBands }] = load.data;
  // A scale with no target bands rules nothing out. With bands 1, 2 and 3 a target of 6.5 is off,
  // and the redirect passes only the exam, so the goal screen starts without that target.
  const isOffScale = targetBands.length > 0 && !targetBands.includes(aim.targetBand);
  return isOffScale ? <Redirect href={examHref.goal(exam)} /> : <StartForm exam={exam} aim={aim} home={home} />;
}

/**
 * Drawn both while loading and above the form, so that title and back button are there from the
 * start. The first step is given to `useGoBack` as its target.
 */
function Heading({ exam }: { exam: string }) {
  const { t } = useTranslation();
  const goBack = useGoBack(examHref.goal(exam));
  return (
    <>
      <ExamHeader title={t('exam.start.title')} onLeading={goBack} />
      <Text variant="bodyS" tone="soft">
        {t('exam.start.sub')}
      </Text>
    </>
  );
}

/**
 * Mounted only after loading, so `home` is complete and can serve as the source for the kept
 * values. The level check is offered only where `home` names an item for it.
 */
function StartForm({ exam, aim, home }: StartProps & { home: ExamHome }) {
  const { t } = useTranslation();
  const { profile, declared: declaredText } = useBandTexts();
  const { busy, error, save } = useSaveGoal(exam, home);
  const [mode, setMode] = useState<ExamGoal['startMode']>('now');
  const [choice, setChoice] = useState<DeclaredBand>();
  // Looks the choice up on the scale, so no choice, or one that the scale lacks, becomes the
  // default. The choice stays in state while another option is selected and is shown again on
  // return.
  const declared = declaredBandsOf(profile).find((band) => band === choice) ?? defaultDeclared(profile);

  // The save takes a whole goal, so what this screen doesn't ask must be filled in from the saved
  // one: a learner with 45 minutes keeps them, a new one gets the default. The declared band
  // counts only in 'band' mode; otherwise null is sent, even if one was picked before.
  const goal: ExamGoal = {
    ...aim,
    minutesPerDay: home.goal?.minutesPerDay ?? DEFAULT_MINUTES_PER_DAY,
    startMode: mode,
    declaredBand: mode === 'band' ? declared : null,
    focusSkill: home.goal?.focusSkill ?? null,
  };
  // Mode and wording are separate because 'band' has two texts, one for scales with level names.
  // Both set the same `startMode`, so the wording doesn't reach the saved goal.
  const option = (own: ExamGoal['startMode'], text: 'now' | 'band' | 'bandLevel' | 'test') => ({
    title: t(`exam.start.${text}`),
    body: t(`exam.start.${text}Body`),
    selected: mode === own,
    onPress: () => setMode(own),
  });
  // The button is off while a save runs. After a failure the error stands above it and the form
  // keeps its choices, so pressing again sends the same goal.
  const footer = (
    <>
      {error && <ErrorNote error={error} />}
      <Button
        label={t(mode === 'test' ? 'exam.start.goTest' : 'exam.start.goHub')}
        disabled={busy}
        onPress={() => void save(goal)}
      />
    </>
  );

  return (
    <Screen spacing={12} footer={footer}>
      <Heading exam={exam} />
      <View accessibilityRole="radiogroup" accessibilityLabel={t('exam.start.title')} style={styles.options}>
        <StartOption {...option('now', 'now')} badge={t('exam.start.noTest')} />
        <StartOption {...option('band', profile.levelNames ? 'bandLevel' : 'band')}>
          {mode === 'band' && (
            <>
              <Text variant="caption" tone="soft">
                {t('exam.start.bandLabel')}
              </Text>
              <ChoiceChips
                look="filled"
                label={t('exam.start.bandLabel')}
                options={declaredBandsOf(profile).map((value) => ({ value, text: declaredText(value) }))}
                value={declared}
                onPick={setChoice}
              />
              {isDeclaredBelow(declared) && (
                <Text variant="caption" tone="soft">
                  {t('exam.start.underNote')}
                </Text>
              )}
            </>
          )}
        </StartOption>
        {home.diagnostic.itemId ? <StartOption {...option('test', 'test')} badge={t('exam.start.optional')} /> : null}
      </View>
      <Text variant="caption" tone="muted">
        {t('exam.start.anytime')}
      </Text>
    </Screen>
  );
}

const styles = StyleSheet.create({ options: { gap: 10 } });
