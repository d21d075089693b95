/*
 * Shows the question the examiner is asking: for a follow-up part the turn and the earlier
 * answers, then the avatar, then a card with the question itself. The section and phase come from
 * the flow through `AskedProps`, and `slot` says which question is meant. A question that exists
 * as sound alone gets a replay button in place of its text. That button also listens to the
 * examiner's own store, because replay counts and a running replay are kept there and not in the
 * flow.
 */
import { useSyncExternalStore } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { SpeakingQuestion } from '@/services/http/exam/exam-speaking.records';
import { AvatarPulse, Bubble, Button, Card, Pill, Text } from '@/ui';
import { ExamImage } from '../../kit/exam-image';
import { Bullets } from '../choice-picker';
import { type Examiner, isOnlyHeard, replaysLeftOf } from './examiner';
import type { FlowState } from './speaking-flow';
import { askedQuestions, followUpHistory, type SpeakingPhase, type SpeakingSlot } from './speaking-rules';

type AskedProps = { state: FlowState; slot: SpeakingSlot; examiner: Examiner };

/** The examiner and their question, below what was said before in a part of follow-up questions. */
export function AskedQuestion({
  state: { section, phase },
  slot: { partIndex, partId, question },
  examiner,
}: AskedProps) {
  const { t } = useTranslation();
  // `partIndex` counts skipped parts too, so it fits `section.parts` directly: behind one locked
  // part the first slot has index 1.
  const part = section.parts[partIndex];
  // Empty outside follow-up parts, so the list below needs no check of the mode.
  const history = followUpHistory(section, partId, question.id);
  const isCrowded = question.bullets.length > 0 || history.length > 0 || Boolean(question.image);
  return (
    <>
      {part?.mode === 'follow_up' && (
        <View style={styles.followUp}>
          <Text variant="caption" tone="onDarkMuted" style={styles.wide}>
            {t('exam.speaking.followUp')}
          </Text>
          <View>
            <Pill
              label={t('exam.speaking.turn', { n: askedQuestions(part).indexOf(question) + 1, max: part.maxTurns })}
            />
          </View>
        </View>
      )}
      {history.length > 0 && (
        <View role="group" accessibilityLabel={t('exam.speaking.history')} style={styles.stack}>
          {history.map(({ id, text, transcript }) => (
            <View key={id} style={styles.stack}>
              {text ? <Bubble kind="ai">{text}</Bubble> : null}
              <Bubble kind="user">{transcript}</Bubble>
            </View>
          ))}
        </View>
      )}
      <View style={styles.avatar}>
        <AvatarPulse speaking={phase === 'examiner'} size={isCrowded ? 56 : 96} />
      </View>
      <Card tone="dark" style={styles.stack}>
        {question.image ? <ExamImage image={question.image} alt={question.imageAlt} /> : null}
        {isOnlyHeard(question) ? (
          <ListenAgain question={question} phase={phase} examiner={examiner} />
        ) : (
          <Text variant="lead" tone="onDark">
            {question.text}
          </Text>
        )}
        <Bullets bullets={question.bullets} onDark />
      </Card>
    </>
  );
}

type ListenAgainProps = { question: SpeakingQuestion; phase: SpeakingPhase; examiner: Examiner };

function ListenAgain({ question, phase, examiner }: ListenAgainProps) {
  const { t } = useTranslation();
  // `getState` hands out the same object until the examiner updates, which this hook needs: a new
  // object on each read would make it render without end.
  const voice = useSyncExternalStore(examiner.subscribe, examiner.getState);
  const left = replaysLeftOf(voice, question);
  const isFree = voice.unheard.has(question.id);
  // Leaves 'prep', 'ready', 'answered' and 'uploadFailed' open for a replay. During 'examiner' a
  // replay would take the speech over from `ask`, which would then answer false.
  const isBusy = voice.isReplaying || phase === 'examiner' || phase === 'recording' || phase === 'uploading';
  // "Listen again (0)" on a button that works would be a riddle.
  const isCounted = left !== undefined && !(left <= 0 && isFree && !isBusy);
  // With 2 left the label counts and the button works. With 0 left and the question heard, it
  // shows 0 and is disabled. With 0 left but the question unheard, an idle button drops the number
  // and works.
  return (
    <>
      <Text variant="lead" tone="onDark">
        {t('exam.speaking.listenPrompt')}
      </Text>
      <Button
        label={isCounted ? t('exam.speaking.listenAgainLeft', { n: left }) : t('exam.speaking.listenAgain')}
        icon="headphones"
        variant="onDark"
        size="sm"
        disabled={isBusy || (isCounted && left <= 0)}
        onPress={() => void examiner.replay(question)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  followUp: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  wide: { flex: 1 },
  stack: { gap: 8 },
  avatar: { alignItems: 'center' },
});
