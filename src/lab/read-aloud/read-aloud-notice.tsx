import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Banner, Button } from '@/ui';
import { MicRefused } from '@/voice/recording/mic-refused';
import { OWN_SENTENCE_MAX } from './own-sentence/own-sentences';
import type { GradeProblem, ReadAloud } from './use-read-aloud';

const PROBLEMS = {
  lane_busy: { text: 'lab.busy', canRetry: true },
  network: { text: 'lab.failed', canRetry: true },
  quality: { text: 'ownSentence.quality', canRetry: false },
  tooLong: { text: 'ownSentence.tooLong', canRetry: false },
  empty: { text: 'ownSentence.empty', canRetry: false },
} as const satisfies Record<GradeProblem, { text: string; canRetry: boolean }>;

export function GradeProblemBanner({ problem }: { problem: GradeProblem }) {
  const { t } = useTranslation();
  return <Banner variant="warn" message={t(PROBLEMS[problem].text, { max: OWN_SENTENCE_MAX })} />;
}

/** Why the learner has no grade yet, and the way on. */
export function ReadAloudNotice({ reading: { isMicOff, problem, retry } }: { reading: ReadAloud }) {
  const { t } = useTranslation();
  if (isMicOff) return <MicRefused />;
  if (problem === null) return null;
  return (
    <View style={styles.notice}>
      <GradeProblemBanner problem={problem} />
      {PROBLEMS[problem].canRetry && retry && (
        <Button variant="secondary" size="sm" fullWidth={false} label={t('common.retry')} onPress={retry} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ notice: { gap: 12 } });
