/*
 * Runs one practice set from loading through answering and checking to the score, then on to the
 * next set. usePractice holds the set, the answers and the result, and this screen decides what to
 * show from them. The footer turns from the check button into the choice between another set and
 * leaving as soon as there is a result. Reports have a state of their own, shared by the links
 * inside the set and the sheet at the end of the screen.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { blockErrorText, NextView } from '@/block-kit';
import { textOr } from '@/core/i18n/lookup';
import { hasCode } from '@/services/errors';
import { failureText } from '@/services/failure-text';
import type { BlockResult } from '@/services/http/path/blocks.records';
import type { PracticeSet } from '@/services/http/path/practice-gen.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { useExit } from '@/shell/navigation/way-out';
import { Banner, Button, Card, Header, PageTitle, RetryWarning, Screen, TapShield, Text, WaitBlock } from '@/ui';
import { ReportSheet, useReports } from './reports';
import { SetView } from './set-view';
import { usePractice } from './use-practice';

/** Freshly made practice for one micro-skill; without `skill` the gateway chooses it. */
export function PracticeGenScreen({ skill }: { skill?: string }) {
  const { t } = useTranslation();
  // An empty skill becomes undefined, so it counts as none.
  const { load, set, answers, result, canCheck, failure, answer, check } = usePractice(skill || undefined);
  // The condition handed to useExit holds from the second answer on and ends with the result. It
  // counts keys, so a field that was filled and then cleared still counts.
  const { exit } = useExit(PATH_ROUTES.home, () => !result && Object.keys(answers).length > 1);
  const reports = useReports();
  // To ask for it again would change nothing, and the day's plan may lead here.
  const hasNone = Boolean(skill) && load.status === 'error' && hasCode(load.error, 'not_found');

  // Screen gets the footer only along with a set. While the next one is loading, the score of the
  // last stays, but its buttons are gone and can't ask twice.
  const footer = result ? (
    <TapShield style={styles.lines}>
      <Button label={t('practiceGen.again')} onPress={load.reload} />
      <Button label={t('practiceGen.done')} variant="text" onPress={exit} />
    </TapShield>
  ) : (
    <Button label={t('practiceGen.check')} disabled={!canCheck} onPress={check} />
  );
  return (
    <Screen avoidKeyboard spacing={12} footer={set && footer}>
      <Header leading="close" onLeadingPress={exit} />
      <PageTitle title={t('practiceGen.title')} />
      {set && <Subject set={set} />}
      {result && <Score result={result} />}
      {load.status === 'loading' && <WaitBlock note label={t('practiceGen.loading')} />}
      {load.status === 'error' && (
        <RetryWarning
          message={t(failureText(load.error, 'loading', { not_found: 'practiceGen.error.none' }))}
          retryLabel={hasNone ? t('practiceGen.other') : undefined}
          onRetry={hasNone ? () => router.replace(PATH_ROUTES.practice()) : load.reload}
        />
      )}
      {set && <SetView set={set} answers={answers} result={result} onAnswer={answer} reports={reports} />}
      {set && failure && (
        <NextView>
          <Banner variant="warn" message={blockErrorText(t, failure.error)} />
        </NextView>
      )}
      <ReportSheet reports={reports} />
    </Screen>
  );
}

/**
 * Names the skill that the set trains and, where the reason code has a text, why it was chosen.
 * Without a text the line is left out, so a new code needs no change here.
 */
function Subject({ set: { microSkill, reason } }: { set: PracticeSet }) {
  const { t } = useTranslation();
  const why = textOr(t, `practiceGen.reason.${reason.code}`, '');
  return (
    <View style={styles.lines}>
      <Text variant="small" weight="semibold">
        {t('practiceGen.skill', { skill: microSkill.title })}
      </Text>
      {why ? (
        <Text variant="caption" tone="muted">
          {why}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * Counts the correct items itself: 1 correct among 4 gives 1 of 4. Whether the set is passed comes
 * from the result and changes only the colour.
 */
function Score({ result: { items, passed } }: { result: BlockResult }) {
  const { t } = useTranslation();
  return (
    <NextView>
      <Card aria-live="polite">
        <Text variant="h3" tone={passed ? 'ok' : 'ink'}>
          {t('practiceGen.score', { right: items.filter(({ correct }) => correct).length, total: items.length })}
        </Text>
      </Card>
    </NextView>
  );
}

const styles = StyleSheet.create({ lines: { gap: 4 } });
