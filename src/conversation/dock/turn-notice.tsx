import { isWorthKeeping } from '@/services/errors';
import { raiseTapShields } from '@/ui/tap-shield';
import { TakeNotice } from '@/voice/recording/take-notice';
import type { ConversationHandle } from '../turns/use-conversation';

const TEXTS = { network: 'conversation.failed', feature_disabled: 'conversation.paused' } as const;

type TurnNoticeProps = Pick<ConversationHandle, 'audioProblem' | 'failed'> & { onRetry: () => void };

/** Why the last turn came to nothing, and the way on. Draws nothing while all is well. */
export function TurnNotice({ audioProblem, failed, onRetry }: TurnNoticeProps) {
  if (audioProblem || !failed) return <TakeNotice failure={audioProblem} onDark />;
  const retry = () => {
    // The notice goes, and what slides under the finger would stop the reply.
    raiseTapShields();
    onRetry();
  };
  return (
    <TakeNotice
      failure={failed.error}
      own={TEXTS}
      // What the gateway can't use it would refuse again: the learner says it anew.
      onRetry={isWorthKeeping(failed.error) ? retry : undefined}
      onDark
    />
  );
}
