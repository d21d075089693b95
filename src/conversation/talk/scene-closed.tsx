/*
 * Pairs the rule for when the end of a scene may be pointed out with the note that does so. The
 * note doesn't check the rule itself, so a caller has to ask it first.
 */
import { useTranslation } from 'react-i18next';
import { Text } from '@/ui';
import type { ConversationHandle } from '../turns/use-conversation';

/** The scene has wrapped up, and nothing more urgent is to be said. */
export const offersSummary = ({ sceneClosed, phase, audioProblem, failed }: ConversationHandle) =>
  sceneClosed && phase !== 'rescue' && phase !== 'finished' && audioProblem === null && !failed;

export function SceneClosedNote({ conversation }: { conversation: ConversationHandle }) {
  const { t } = useTranslation();
  return (
    <Text variant="small" tone="onDarkSoft" aria-live="polite">
      {t(conversation.autoMode ? 'conversation.sceneClosedTap' : 'conversation.sceneClosed')}
    </Text>
  );
}
