/*
 * Draws the buttons for a check that is about to be entered: begin or continue it, start it over
 * once part of it is done, or put it off. Entering replaces the current screen with the run of the
 * attempt. Starting over gets a fresh attempt from `restart`, drops the drafts of the old one and
 * enters the fresh one. While that runs, the other ways into the check are disabled, but putting
 * it off stays possible.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { formatAmount } from '@/core/formatters';
import type { CheckAttempt } from '@/services/http/path/checks.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { useStillHere } from '@/shell/navigation/still-here';
import { useLossQuestion } from '@/shell/navigation/way-out';
import { useAction } from '@/shell/use-action';
import { PathButton, TapShield } from '@/ui';
import { doneCount, snooze } from '../../due/check-schedule';
import { dropDrafts } from '../check-requests';

type IntroButtonsProps = {
  attempt: CheckAttempt;
  restart: () => Promise<CheckAttempt>;
  /** The gateway may have begun the new attempt all the same: the one that is shown can't be trusted any more. */
  onRestartFailed: () => void;
};

export function IntroButtons({ attempt, restart, onRestartFailed }: IntroButtonsProps) {
  const { t, i18n } = useTranslation();
  const goBack = useGoBack(PATH_ROUTES.home);
  const isStillHere = useStillHere();
  const askBeforeLoss = useLossQuestion();
  const { busy, run } = useAction();
  const { kind, ref, sections } = attempt;
  const done = doneCount(attempt);

  // A restart may answer after the learner has left, and must not then replace the screen that
  // they went to.
  function enter({ id }: CheckAttempt) {
    if (isStillHere()) router.replace(PATH_ROUTES.checkRun(id));
  }
  const startOver = () =>
    run('check.restart', async () => {
      // The parent is told first, then the error is thrown on, so that the action fails too and
      // the steps below don't run.
      const fresh = await restart().catch((error: unknown) => {
        onRestartFailed();
        throw error;
      });
      // Comes after the restart has succeeded, so a failed one leaves the old drafts in place.
      dropDrafts(attempt);
      enter(fresh);
    });
  function putOff() {
    // A periodic check is put off under null whatever its `ref`, because the due card looks it up
    // under null as well.
    snooze(kind, kind === 'periodic' ? null : ref);
    goBack();
  }

  const start =
    done > 0
      ? t('checks.intro.continue', { done, count: sections.length })
      : t('checks.intro.start', { minutes: formatAmount(attempt.minutes, i18n.language) });
  return (
    <TapShield style={styles.buttons}>
      <PathButton label={start} disabled={busy} onPress={() => enter(attempt)} />
      {done > 0 && (
        <PathButton
          variant="secondary"
          label={t('checks.intro.restart')}
          disabled={busy}
          onPress={() => askBeforeLoss(() => void startOver(), t('checks.intro.restart'))}
        />
      )}
      <PathButton variant="quiet" label={t('checks.intro.later')} onPress={putOff} />
    </TapShield>
  );
}

const styles = StyleSheet.create({ buttons: { gap: 8 } });
