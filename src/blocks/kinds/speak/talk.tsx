import { useEffect, useEffectEvent } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { ON_DARK, RescueCard, Transcript, TurnNotice, useConversation, VoiceDock } from '@/conversation';
import type { ConversationLine } from '@/services/http/conversation/conversation.records';
import { Banner, Bubble, Button, Text } from '@/ui';
import { radii } from '@/ui/theme';
import { EndInView } from '../../kit/end-in-view';

type TalkProps = {
  scenarioId: string;
  isGrading: boolean;
  /** There is something to lose now. */
  onSpoken: () => void;
  onFinish: (sessionId: string, said: readonly string[]) => void;
};

export function Talk({ scenarioId, isGrading, onSpoken, onFinish }: TalkProps) {
  const { t, i18n } = useTranslation();
  const conversation = useConversation({ scenarioId, uiLocale: i18n.language });
  const { phase, session, lines, rescue } = conversation;
  const said = lines.filter(({ speaker }) => speaker === 'learner').map(({ text }) => text);
  const hasSpoken = said.length > 0;

  const noteSpoken = useEffectEvent(onSpoken);
  useEffect(() => {
    if (hasSpoken) noteSpoken();
  }, [hasSpoken]);

  if (phase === 'error') {
    const isPaused = conversation.startError === 'disabled';
    return (
      <>
        <Banner variant="warn" message={t(isPaused ? 'blockSpeak.paused' : 'blockSpeak.openFailed')} />
        <Button variant="secondary" label={t('common.retry')} onPress={conversation.reload} />
      </>
    );
  }
  if (phase === 'loading' || !session) return <Text tone="muted">{t('blockSpeak.opening')}</Text>;
  return (
    <>
      <EndInView style={styles.area}>
        <Transcript style={styles.lines}>
          <Lines lines={lines} />
        </Transcript>
        {rescue && <RescueCard rescue={rescue} onPlay={conversation.replay} />}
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
        disabled={!hasSpoken || isGrading || phase === 'sending'}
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

function Lines({ lines }: { lines: readonly ConversationLine[] }) {
  return [...lines.entries()].map(([place, { speaker, text }]) => (
    <Bubble key={place} kind={speaker === 'learner' ? 'user' : 'ai'}>
      {text}
    </Bubble>
  ));
}

const styles = StyleSheet.create({
  area: { gap: 10, padding: 12, borderRadius: radii['2xl'], backgroundColor: ON_DARK.ground },
  // The dock stays under the finger, however long the conversation grows.
  lines: { maxHeight: 220 },
  centred: { textAlign: 'center' },
});
