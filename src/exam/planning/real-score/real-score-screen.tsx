/*
 * Lists the results logged from real exams and offers a form for another one until the list is
 * full. RealScoreScreen loads the scores and ScoreLog holds the draft being typed. Adding and
 * removing go through useScoreLog, which also gets the refresh function. The outcome of a save
 * comes back as log.notice, which Notice turns into a banner inside the form.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { textOr } from '@/core/i18n/lookup';
import { useAsync } from '@/core/use-async';
import { gatewayNow } from '@/services';
import type { NewRealScore, RealScoreList } from '@/services/http/exam/exam-planning.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { Banner, Screen, Text } from '@/ui';
import { examHref } from '../../exam-href';
import { loadScale, useExamProfile } from '../../kit/band/exam-profile';
import { ExamHeader } from '../../kit/exam-header';
import { LoadGate } from '../../kit/load-gate';
import { RealScoreCard } from './score-card';
import { ScoreForm } from './score-form';
import { dayOf } from './steps';
import { type LogNotice, loadScores, useScoreLog } from './use-score-log';
import { useScoreTexts } from './use-score-texts';

/** What the learner got in real exams, so that the app's grading can be held against it. */
export function RealScoreScreen({ exam }: { exam: string }) {
  const { t } = useTranslation();
  useExamProfile(exam);
  const goBack = useGoBack(examHref.hub(exam));
  const load = useAsync(
    () => loadScores(exam),
    () => ({ scale: loadScale(exam) }),
  );
  return (
    <Screen spacing={12}>
      <ExamHeader title={t('exam.realScore.title')} onLeading={goBack} />
      <LoadGate state={load}>{(list) => <ScoreLog exam={exam} list={list} refresh={load.refresh} />}</LoadGate>
    </Screen>
  );
}

/**
 * Rendered from inside LoadGate, so the list is already there when the draft takes its first
 * variant from it.
 */
function ScoreLog({ exam, list, refresh }: { exam: string; list: RealScoreList; refresh: () => void }) {
  const { t } = useTranslation();
  const { context } = useScoreTexts();
  const log = useScoreLog(exam, list, refresh);
  // The function runs on the first render only, so a refreshed list does not wipe what has been
  // typed. An exam without variants starts with an empty string.
  const [entered, setEntered] = useState<NewRealScore>(() => ({
    variant: list.variants[0] ?? '',
    takenOn: dayOf(gatewayNow()),
    bands: {},
    overall: null,
  }));
  // The draft is cleared only when add reports success; after a failure it stays, ready for
  // another try. Variant and date are kept in both cases. The update works on the current draft,
  // because the one captured before the wait may be out of date.
  const save = async () => {
    if (await log.add(entered)) setEntered((score) => ({ ...score, bands: {}, overall: null }));
  };

  // At the maximum a banner takes the place of the form. The draft lives in this component and not
  // in the form, so it is still there when removing a score brings the form back.
  return (
    <>
      <Text variant="bodyS" tone="soft">
        {t('exam.realScore.intro', { context })}
      </Text>
      {list.scores.map((score) => (
        <RealScoreCard
          key={score.id}
          score={score}
          list={list}
          hasFailed={score.id === log.unremovedId}
          onRemove={() => log.remove(score.id)}
        />
      ))}
      {list.scores.length >= list.max ? (
        <Banner message={t('exam.realScore.error.too_many', { max: list.max })} />
      ) : (
        <ScoreForm
          list={list}
          score={entered}
          onChange={setEntered}
          notice={<Notice notice={log.notice} max={list.max} />}
          isSaving={log.isSaving}
          onSave={() => void save()}
        />
      )}
      <Text variant="caption" tone="muted">
        {t('exam.realScore.privacy', { context })}
      </Text>
    </>
  );
}

function Notice({ notice, max }: { notice: LogNotice; max: number }) {
  const { t } = useTranslation();
  if (!notice) return null;
  if (notice.kind === 'saved') return <Banner variant="ok" message={t('exam.realScore.saved')} />;
  // The reason completes the translation key: too_old looks up exam.realScore.error.too_old. A
  // reason without a text of its own, such as unheard_of, gets the general message.
  const message = textOr(t, `exam.realScore.error.${notice.reason}`, t('exam.realScore.error.other'), { max });
  return <Banner variant="warn" message={message} />;
}
