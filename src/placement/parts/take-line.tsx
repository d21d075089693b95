/*
 * Keeps the recorder's last problem and turns it into the line under the microphone. A screen
 * passes `reports` to its recorder hook, which fills the problem, and gives that problem to the
 * line; `clearProblem` empties it before a new take.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { canOpenAppSettings, openAppSettings } from '@/platform/links';
import { Pressable } from '@/platform/pressable';
import { logFailure } from '@/services/diagnostics-log';
import { failureText } from '@/services/failure-text';
import type { Take } from '@/sound/device.types';
import { isRefusal, type RecorderError } from '@/sound/recorder/recorder-error';
import { faultOf } from '@/sound/recorder/take-quality';
import { ErrorLine, Text } from '@/ui';
import { touch } from '@/ui/theme';
import { useMicAllowed } from '@/voice/recording/use-mic-allowed';

/** Why the last take didn't count. `reports` goes to the recorder's hook. */
export function useTakeProblem() {
  const [problem, setProblem] = useState<RecorderError | null>(null);
  // Armed only while the problem is a refused microphone; its callback then takes the problem
  // away, so the learner needn't record first to lose the message.
  useMicAllowed(isRefusal(problem), () => setProblem(null));
  return {
    problem,
    clearProblem: () => setProblem(null),
    reports: {
      onTooShort: setProblem,
      // A take that was recorded but is of no use becomes a problem of the same type, so that the
      // line needs just one kind of input.
      onBadTake: (take: Take) => setProblem(faultOf(take)),
      // Only errors of the recorder itself are logged; takes that are too short or bad are merely
      // shown.
      onError(error: RecorderError) {
        logFailure('placement.recorder', error);
        setProblem(error);
      },
    },
  };
}

type TakeLineProps = {
  problem: RecorderError | null;
  /** Said when the item is asked a second time. */
  redo: string | null;
  usual: string | null;
};

/** The line under the microphone. */
export function TakeLine({ problem, redo, usual }: TakeLineProps) {
  // A refusal goes first, then another problem, then `redo`, and `usual` only when none of them is
  // there. A sentence asked again thus shows its hint until a new take goes wrong.
  const { t } = useTranslation();
  if (isRefusal(problem)) return <PermissionLine />;
  const failure = problem ? t(failureText(problem, 'recording')) : redo;
  if (failure) return <ErrorLine centered variant="caption" message={failure} />;
  return (
    <Text variant="caption" tone="muted" style={styles.usual}>
      {usual}
    </Text>
  );
}

function PermissionLine() {
  const { t } = useTranslation();
  const message = t('onboarding.mic.deniedMessage');
  // Where the settings can't be opened from the app, the message stands alone and can't be
  // pressed.
  if (!canOpenAppSettings) return <ErrorLine centered variant="caption" message={message} />;
  const withWayOut = `${message} ${t('onboarding.mic.openSettings')}`;
  return (
    <Pressable accessibilityRole="button" onPress={() => void openAppSettings()} style={styles.settings}>
      <ErrorLine centered variant="caption" message={withWayOut} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  usual: { textAlign: 'center' },
  settings: { minHeight: touch.min, justifyContent: 'center' },
});
