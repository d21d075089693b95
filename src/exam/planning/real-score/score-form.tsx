/*
 * Lets the learner enter one real exam result: a variant when the exam has several, a date, a band
 * for each skill in the list and an overall score. The form keeps no state: each control builds a
 * new `score` with one part replaced and hands it to `onChange`, and the parent must pass that
 * back for the change to show. Saving is the parent's work too, through `onSave`, with its outcome
 * coming back as `notice` and `isSaving`.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import type { NewRealScore, RealScoreList } from '@/services/http/exam/exam-planning.records';
import { Button, Card, ChoiceChips, Text } from '@/ui';
import { SKILL_ICON, SKILL_NAME } from '../../kit/exam-labels';
import { BandStepper, DateRow } from './steppers';
import { useScoreTexts } from './use-score-texts';

type ScoreFormProps = {
  list: RealScoreList;
  score: NewRealScore;
  onChange: (score: NewRealScore) => void;
  /** How the last save went. */
  notice: ReactNode;
  isSaving: boolean;
  onSave: () => void;
};

export function ScoreForm({ list, score, onChange, notice, isSaving, onSave }: ScoreFormProps) {
  const { t } = useTranslation();
  const { context, variant: variantText } = useScoreTexts();
  // A score with a single band, or with only the overall score, can be saved. Counting keys works
  // because `setBand` drops a cleared skill instead of storing null, and a band of 0 still counts
  // as entered.
  const isEmpty = Object.keys(score.bands).length === 0 && score.overall === null;
  const setBand = (skill: string, band: number | null) => {
    // Clearing writing in { reading: 6, writing: 7 } leaves { reading: 6 }; a null left under the
    // key would make an empty form look filled.
    const others = Object.fromEntries(Object.entries(score.bands).filter(([other]) => other !== skill));
    onChange({ ...score, bands: band === null ? others : { ...others, [skill]: band } });
  };

  return (
    <Card style={styles.form}>
      <Text variant="lead" weight="bold" accessibilityRole="header">
        {t('exam.realScore.addTitle')}
      </Text>
      {list.variants.length > 1 && (
        <>
          <Text variant="caption" tone="muted">
            {t('exam.realScore.variant')}
          </Text>
          <ChoiceChips
            look="filled"
            label={t('exam.realScore.variant')}
            options={list.variants.map((value) => ({ value, text: variantText(value) }))}
            value={score.variant}
            onPick={(variant) => onChange({ ...score, variant })}
          />
        </>
      )}
      <DateRow value={score.takenOn} onChange={(takenOn) => onChange({ ...score, takenOn })} />
      {list.skills.map((skill) => (
        <BandStepper
          key={skill}
          icon={SKILL_ICON[skill]}
          label={t(SKILL_NAME[skill])}
          value={score.bands[skill] ?? null}
          scale={list.scale}
          onChange={(band) => setBand(skill, band)}
        />
      ))}
      <BandStepper
        icon="flag"
        label={t('exam.realScore.overall', { context })}
        skill={t('exam.realScore.overallSkill')}
        value={score.overall}
        scale={list.scale}
        onChange={(overall) => onChange({ ...score, overall })}
      />
      <Text variant="caption" tone="muted">
        {t('exam.realScore.optionalHint', { context })}
      </Text>
      {notice}
      <Button label={t('exam.realScore.save')} disabled={isEmpty || isSaving || !score.variant} onPress={onSave} />
    </Card>
  );
}

const styles = StyleSheet.create({ form: { gap: 10 } });
