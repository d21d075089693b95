/*
 * Lists the level checks of an exam as a radio group and starts the selected one from the footer.
 * The screen stores just the id of the pressed row; the selected test is worked out on each render
 * from that id and the loaded list, and both the rows and the footer use the result. While the
 * list is loading or empty there is no selected test, and so no footer.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import type { DiagnosticTest } from '@/services/http/exam/exam.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { Banner, Button, Screen, Text } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { examHref } from '../../exam-href';
import { loadScale, useExamProfile } from '../../kit/band/exam-profile';
import { useBandTexts } from '../../kit/band/use-band-texts';
import { ExamHeader } from '../../kit/exam-header';
import { LoadGate } from '../../kit/load-gate';
import { LevelRow } from './level-row';

/** The level checks, one for each band, to pick the one closest to the learner. */
export function ExamLevelScreen({ exam }: { exam: string }) {
  const { t } = useTranslation();
  useGuide('examLevel');
  useExamProfile(exam);
  const goBack = useGoBack(examHref.hub(exam));
  const home = useAsync(
    () => services.exam.home(exam),
    () => ({ scale: loadScale(exam) }),
  );
  // Taking a check changes its progress, its done mark and its last band, so the list is read
  // again on return.
  useRefreshOnFocus(home.refresh);
  // An id outlives a refresh, while a stored test object might not: the rows compare by identity,
  // and an object from an earlier load could match none of the new ones.
  const [chosenId, setChosenId] = useState<string>();

  const tests = home.status === 'ready' ? home.data.diagnostics : [];
  // The learner's own choice comes first, then the recommended check, then the first in the list.
  // With A, B and C where B is recommended, B is selected until C is pressed. If a refresh drops
  // the chosen id, the same order finds a replacement. An empty list gives undefined, which brings
  // up the banner.
  const selected =
    tests.find(({ itemId }) => itemId === chosenId) ?? tests.find(({ recommended }) => recommended) ?? tests[0];

  return (
    <Screen spacing={12} footer={selected && <Actions exam={exam} test={selected} />}>
      <ExamHeader title={t('exam.level.title')} onLeading={goBack} />
      <Text variant="bodyS" tone="soft">
        {t('exam.level.sub')}
      </Text>
      <LoadGate state={home}>
        {() =>
          selected ? (
            <View accessibilityRole="radiogroup" accessibilityLabel={t('exam.level.title')} style={styles.rows}>
              {tests.map((test) => (
                <LevelRow
                  key={test.itemId}
                  test={test}
                  selected={test === selected}
                  onPress={() => setChosenId(test.itemId)}
                />
              ))}
            </View>
          ) : (
            <Banner message={t('exam.level.empty')} />
          )
        }
      </LoadGate>
    </Screen>
  );
}

/**
 * The result link needs both the done mark and an attempt id. The start button does not depend on
 * them, so a finished check can be taken again.
 */
function Actions({ exam, test: { band, itemId, title, done, lastAttemptId } }: { exam: string; test: DiagnosticTest }) {
  const { t } = useTranslation();
  const router = useRouter();
  const texts = useBandTexts();
  return (
    <View style={styles.rows}>
      {done && lastAttemptId ? (
        <Button
          label={t('exam.level.seeResult')}
          variant="text"
          size="sm"
          onPress={() => router.navigate(examHref.result(exam, lastAttemptId))}
        />
      ) : null}
      <Button
        label={t('exam.level.start', { band: texts.band(band) })}
        onPress={() => router.navigate(examHref.pretest(exam, itemId, title, null))}
      />
    </View>
  );
}

const styles = StyleSheet.create({ rows: { gap: 8 } });
