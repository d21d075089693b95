/*
 * Runs one conversation and shows it as a transcript, with the voice dock below and the finish
 * button underneath. All conversation state comes from `useConversation`; this component derives
 * from it what the learner has said, whether that is kept and whether finishing is possible. It
 * reports the keeping through `onSpoken` as it changes, and the finish through `onFinish` on a
 * press. A conversation that ends after the learner has spoken stays on screen, without its dock,
 * so that it can still be graded.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { EndInView } from '@/block-kit';
import { ON_DARK, RescueCard, Transcript, TurnNotice, useConversation, VoiceDock } from '@/conversation';
import { getTarget } from '@/core/target';
import { isWorthKeeping } from '@/services/errors';
import { failureText } from '@/services/failure-text';
import type { ConversationLine } from '@/services/http/conversation/conversation.records';
import { Bubble, Button, RetryWarning, Text } from '@/ui';
import { radii } from '@/ui/theme';

/**
 * Wording for two error codes while opening. The constant type keeps the text keys literal for the
 * translation function.
 */
const START_TEXTS = { feature_disabled: 'blockSpeak.paused', server_error: 'blockSpeak.openFailed' } as const;

type TalkProps = {
  scenarioId: string;
  /**
   * The parent is submitting, so the finish button is locked and its label changes.
   */
  isGrading: boolean;
  /** Something was said. `isKept`: the gateway has all of it, or soon will, and the talk goes on from there next time. */
  onSpoken: (isKept: boolean) => void;
  /**
   * Gets the learner's own lines only, in the order of the transcript.
   */
  onFinish: (sessionId: string, said: readonly string[]) => void;
};

export function Talk({ scenarioId, isGrading, onSpoken, onFinish }: TalkProps) {
  const { t, i18n } = useTranslation();
  const conversation = useConversation({ scenarioId, uiLocale: i18n.language });
  const { phase, session, lines, turns, rescue } = conversation;
  const said = lines.filter(({ speaker }) => speaker === 'learner').map(({ text }) => text);
  const hasSpoken = said.length > 0;
  const [linesHeight, setLinesHeight] = useState(0);
  const [suggestionTop, setSuggestionTop] = useState(0);

  // A failed sentence counts as unsent only if its error makes it worth keeping. One that is not
  // worth keeping does not count as begun talk.
  const hasUnsent = conversation.failed !== false && isWorthKeeping(conversation.failed.error);
  // Also true while the first sentence is still being sent, before any learner line needs to
  // exist.
  const isBegun = hasSpoken || hasUnsent || phase === 'sending';
  // The reply to the last sentence ends the talk.
  const isLast = phase === 'sending' && turns !== null && turns.done + 1 >= turns.limit;
  // With 4 of 5 turns done, sending the fifth makes 4 + 1 reach the limit, so the talk already
  // counts as not kept before the reply arrives.
  const isKept = phase !== 'finished' && !isLast && !hasUnsent;
  // Reads the latest callback without being a dependency, so a parent that renders anew does not
  // cause another report.
  const noteSpoken = useEffectEvent(onSpoken);
  // Silent until something is said, then runs again when `isKept` turns, for example after a
  // failed sentence is finally sent.
  useEffect(() => {
    if (isBegun) noteSpoken(isKept);
  }, [isBegun, isKept]);

  // The gateway may close a conversation before the first turn arrives: nothing can be said then, nor graded.
  if (phase === 'error' || (phase === 'finished' && !hasSpoken)) {
    const message = t(failureText(conversation.startError, 'loading', START_TEXTS));
    // Reloading opens another conversation, which is possible here because no sentence of the
    // learner would be lost.
    return <RetryWarning message={message} gap={12} onRetry={conversation.reload} />;
  }
  // Must follow the error check, or a start that failed without a session would read as still
  // opening.
  if (phase === 'loading' || !session) return <Text tone="muted">{t('blockSpeak.opening')}</Text>;
  // Finishing needs at least one learner line and no sentence under way, because a sentence still
  // being heard or sent would be missing from what is graded.
  return (
    <>
      <EndInView fromStart style={styles.area}>
        <Transcript style={styles.transcript} upTo={rescue ? linesHeight + suggestionTop : undefined}>
          <View style={styles.lines} onLayout={({ nativeEvent }) => setLinesHeight(nativeEvent.layout.height)}>
            <Lines lines={lines} />
          </View>
          {rescue && <RescueCard rescue={rescue} onPlay={conversation.replay} onSuggestionTop={setSuggestionTop} />}
        </Transcript>
        {phase !== 'finished' && (
          <>
            <TurnNotice
              audioProblem={conversation.audioProblem}
              failed={conversation.failed}
              onRetry={conversation.retry}
            />
            <VoiceDock conversation={conversation} partner={{ name: session.persona.name, role: '' }} />
          </>
        )}
      </EndInView>
      <Button
        label={t(isGrading ? 'blockSpeak.grading' : 'blockSpeak.finish')}
        disabled={!hasSpoken || isGrading || conversation.isUnderWay}
        onPress={() => onFinish(session.sessionId, said)}
      />
      {!hasSpoken && (
        <Text variant="small" tone="muted" style={styles.centred}>
          {t('blockSpeak.speakFirst')}
        </Text>
      )}
    </>
  );
}

/**
 * The place is the key, since the same sentence can be said twice. This fits a list that grows at
 * its end.
 */
function Lines({ lines }: { lines: readonly ConversationLine[] }) {
  return [...lines.entries()].map(([place, { speaker, text }]) => (
    <Bubble key={place} kind={speaker === 'learner' ? 'user' : 'ai'} language={getTarget()}>
      {text}
    </Bubble>
  ));
}

const styles = StyleSheet.create({
  // The dock changes its height with every phase, and the conversation grows. Both take their room from the
  // transcript, so that the microphone and the finish button stay where they are.
  area: { minHeight: 360, gap: 10, padding: 12, borderRadius: radii['2xl'], backgroundColor: ON_DARK.ground },
  lines: { gap: 10 },
  transcript: { flexGrow: 1, flexShrink: 0, flexBasis: 88 },
  centred: { textAlign: 'center' },
});
