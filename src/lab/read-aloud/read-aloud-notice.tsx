import { useTranslation } from 'react-i18next';
import { Banner, RetryWarning } from '@/ui';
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
export function ReadAloudNotice({ reading }: { reading: ReadAloud }) {
  const { t } = useTranslation();
  const { isMicRefused, problem, canSendAgain, sendAgain } = reading;
  if (isMicRefused) return <MicRefused />;
  if (problem === null) return null;
  const { text, canRetry } = PROBLEMS[problem];
  return (
    <RetryWarning
      message={t(text, { max: OWN_SENTENCE_MAX })}
      onRetry={canRetry && canSendAgain ? sendAgain : undefined}
      size="sm"
      fullWidth={false}
      gap={12}
    />
  );
}
