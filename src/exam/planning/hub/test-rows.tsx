/*
 * Turns the home record into the hub's rows for level checks and mock tests. LevelCheckRows ends
 * in one of three ways: links to a finished result, an invitation to take a check, or nothing.
 * MockRows gives a row for each mock, with a report button once its last attempt is over. Neither
 * keeps state; a press just navigates.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import type { ExamHome } from '@/services/http/exam/exam.records';
import { Button } from '@/ui';
import { examHref } from '../../exam-href';
import { hubState } from '../../kit/band/band-scale';
import { useBandTexts } from '../../kit/band/use-band-texts';
import { RowLink } from '../../kit/row-link';
import { levelCheckHref } from '../level-check-href';

type RowsProps = { exam: string; home: ExamHome };

export function LevelCheckRows({ exam, home }: RowsProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const { profile, context } = useBandTexts();
  const { done, itemId, lastAttemptId } = home.diagnostic;
  // Null when the exam has no level check at all, in which case takeCheck does nothing.
  const href = levelCheckHref(exam, home, t);
  const takeCheck = () => {
    if (href) router.navigate(href);
  };

  // The second row needs at least two checks, since with a single one there is no other band to
  // try.
  if (done && lastAttemptId) {
    return (
      <>
        <RowLink
          icon="graduation"
          title={t('exam.hub.diagnosticResult')}
          onPress={() => router.navigate(examHref.result(exam, lastAttemptId))}
        />
        {home.diagnostics.length > 1 && (
          <RowLink icon="graduation" title={t('exam.hub.diagnosticOther', { context })} onPress={takeCheck} />
        )}
      </>
    );
  }
  // A check that is done but has no attempt id ends here, with neither a result nor an invitation.
  // Past this line itemId is set, so levelCheckHref had a check to link to.
  if (done || !itemId) return null;
  const isDeclared = hubState(home.bands, profile) === 'declared';
  return (
    <RowLink
      icon="graduation"
      title={isDeclared ? t('exam.hub.diagnosticDeclared') : t('exam.hub.diagnosticNew', { context })}
      sub={t('exam.hub.diagnosticSub', { context })}
      onPress={takeCheck}
    />
  );
}

export function MockRows({ exam, home }: RowsProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const { band, mark, context } = useBandTexts();

  // The rest object carries the capped and floored flags that belong to lastBand.
  return home.mocks.map(({ itemId, title, minutes, bandRange, lastAttemptId, lastBand, ...last }) => {
    const sub = bandRange
      ? t('exam.hub.mockSubBand', { count: minutes, lo: band(bandRange[0]), hi: band(bandRange[1]), context })
      : t('exam.hub.mockSub', { count: minutes });
    // A null lastBand means there is no band to quote, so the button gets a general label. A band
    // of 4 with the floored flag reads "up to 4.0".
    const report =
      lastBand === null
        ? t('exam.hub.mockReport')
        : t('exam.hub.mockLast', { band: mark(lastBand, last.lastBandCapped, last.lastBandFloored) });
    // An attempt still under way has no report yet, so its id is compared with the open one. With
    // nothing open the comparison is against undefined, and an existing id passes.
    return (
      <View key={itemId}>
        <RowLink
          icon="clock"
          title={title}
          sub={sub}
          onPress={() => router.navigate(examHref.pretest(exam, itemId, title, minutes))}
        />
        {lastAttemptId && lastAttemptId !== home.openAttempt?.id ? (
          <Button
            label={report}
            variant="text"
            size="sm"
            onPress={() => router.navigate(examHref.result(exam, lastAttemptId))}
          />
        ) : null}
      </View>
    );
  });
}
