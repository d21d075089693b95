/*
 * Shows the task, runs the conversation and then swaps both for the feedback. `Talk` mounts only
 * after the start button and hands back the session id with the learner's sentences. `grade`
 * submits the id, and its result fills `outcome`, which ends the conversation view. Until then the
 * brief stays above the talk, so the learner can look up the questions and words.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { type BlockKindProps, NextView, useBlockDraft, useSubmit } from '@/block-kit';
import { getTarget } from '@/core/target';
import { usedWords } from '@/core/words';
import { failureText } from '@/services/failure-text';
import type { BlockResult, PathBlockOf } from '@/services/http/path/blocks.records';
import { Banner, Button, Card, FeedbackCard, Pill, TapShield, Text } from '@/ui';
import { speakScenarioOf } from './speak-task';
import { Talk } from './talk';

/** A short conversation with the AI partner on the block's task, graded as a whole. */
export function SpeakBlock({ block, submit, onDone }: BlockKindProps<'speak'>) {
  const { t } = useTranslation();
  const { noteKept } = useBlockDraft();
  const { send, isSending, failure } = useSubmit(submit);
  // Never goes back to false: a conversation that fails to open offers its own retry inside
  // `Talk`.
  const [isTalking, setTalking] = useState(false);
  // Result and used words are set together, so the feedback never shows one without the other.
  const [outcome, setOutcome] = useState<{ result: BlockResult; used: string[] } | null>(null);
  const { targetWords } = block;
  // Built once and placed in both views, before and after grading.
  const note = block.layer?.note ? <Banner message={block.layer.note} /> : null;

  // The sentences are not sent. They serve only to count the target words when the feedback has no
  // count of its own. With "answer" and "reply" as targets, a learner who said only "answer" gets
  // 1 of 2.
  async function grade(sessionId: string, said: readonly string[]) {
    // A failure gives no result, so `outcome` stays null and `Talk` stays mounted with its
    // session. Pressing finish again submits the same id.
    const result = await send({ sessionId });
    // What the grader has counted stands in its criteria, too.
    if (result) setOutcome({ result, used: result.feedback?.targetWords?.used ?? usedWords(targetWords, said) });
  }

  // From here on `Talk` is gone, so whatever is needed from the conversation must already be in
  // `outcome`.
  if (outcome) {
    const { result, used } = outcome;
    return (
      <NextView style={styles.column}>
        {note}
        <FeedbackCard result={result} />
        {targetWords.length > 0 && (
          <Card style={styles.card}>
            <Caption text={t('blockSpeak.wordsUsed', { used: used.length, total: targetWords.length })} />
            <Words words={targetWords} used={used} />
          </Card>
        )}
        <Button label={t('blockSpeak.continue')} onPress={() => onDone(result)} />
      </NextView>
    );
  }

  // The failure of a submission appears under the talk, whose finish button is the way to try
  // again.
  return (
    <View style={styles.column}>
      {note}
      <Brief block={block} />
      {isTalking ? (
        <TapShield style={styles.column}>
          <Talk
            scenarioId={speakScenarioOf(block)}
            isGrading={isSending}
            onSpoken={noteKept}
            onFinish={(sessionId, said) => void grade(sessionId, said)}
          />
        </TapShield>
      ) : (
        <Button label={t('blockSpeak.start')} onPress={() => setTalking(true)} />
      )}
      {failure && (
        <NextView>
          <Banner
            variant="warn"
            message={t(failureText(failure.error, 'recording', { server_error: 'blockWrite.failed' }))}
          />
        </NextView>
      )}
    </View>
  );
}

/**
 * Questions and target words are both optional, and each heading goes with its list. A question's
 * text is its key, so the same question must not come twice.
 */
function Brief({ block: { prompt, questions, targetWords } }: { block: PathBlockOf<'speak'> }) {
  const { t } = useTranslation();
  return (
    <Card style={styles.card}>
      <Text>{prompt}</Text>
      {questions.length > 0 && <Caption text={t('blockSpeak.questions')} />}
      {questions.map((text, index) => (
        <Text key={text} variant="bodyS">
          {t('blockSpeak.questionLine', { n: index + 1, text })}
        </Text>
      ))}
      {targetWords.length > 0 && (
        <>
          <Caption text={t('blockSpeak.targetWords')} />
          <Words words={targetWords} />
        </>
      )}
    </Card>
  );
}

function Caption({ text }: { text: string }) {
  return (
    <Text variant="caption" weight="bold" tone="muted">
      {text}
    </Text>
  );
}

/**
 * Keys are places, so a word may come twice. Before grading `used` is empty and all pills are
 * neutral. A pill turns "ok" only when `used` has exactly the same spelling.
 */
function Words({ words, used = [] }: { words: readonly string[]; used?: readonly string[] }) {
  return (
    <View style={styles.words}>
      {[...words.entries()].map(([place, word]) => (
        <Pill key={place} label={word} tone={used.includes(word) ? 'ok' : 'neutral'} language={getTarget()} />
      ))}
    </View>
  );
}

/**
 * The target words wrap onto further rows, however many there are.
 */
const styles = StyleSheet.create({
  column: { gap: 12 },
  card: { gap: 8 },
  words: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
});
