/*
 * Shows a sentence with a mistake and lets the learner pick or type the correct one. Both ways end
 * in the same answer function, which stores the result and reports it. The stored result then
 * replaces the controls with a banner, the correct sentence and the reason. Until there is an
 * answer, the controls switch between picking and typing on their own, and the card knows nothing
 * of the mode.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { Banner, Button, Card, PathPill, TapShield, Text, TextField } from '@/ui';
import { usePalette } from '@/ui/theme';
import { Choice } from '../../kit/choice';
import { CardPage, type QueueCardProps } from '../parts/card-page';
import { CorrectSentence } from '../parts/correct-sentence';
import { type FixItem, fixOptions } from '../rules/queue';
import { isSameSentence } from '../rules/sentences';

/** A sentence that once went wrong: pick the correct one, or type it. */
export function FixCard({ card, onAnswer, ...frame }: QueueCardProps<FixItem>) {
  const { t } = useTranslation();
  const [result, setResult] = useState<boolean | null>(null);
  const { category, pointTitle, count, wrong, right, why } = card.grammar;
  // Mistakes in marks get a fixed label, whatever title they carry. Others use their point's
  // title, and without one the topic's pill is left out.
  const topic = category === 'marks' ? t('review.fix.marks') : pointTitle;

  function answer(correct: boolean) {
    // Since only null is replaced, the first answer decides what the banner says.
    setResult((first) => first ?? correct);
    onAnswer(correct);
  }

  return (
    <CardPage {...frame} isAnswered={result !== null} nextLabel={t('review.fix.next')} avoidKeyboard>
      {topic || count > 1 ? (
        <View style={styles.pills}>
          {topic ? <PathPill tone="neutral" label={topic} /> : null}
          {count > 1 && <PathPill tone="warn" label={t('review.fix.count', { count })} />}
        </View>
      ) : null}
      <Text tone="muted" accessibilityRole="header">
        {t('review.fix.prompt')}
      </Text>
      <Card>
        <Text variant="sentence" language={getTarget()}>
          {wrong}
        </Text>
      </Card>
      {result === null ? (
        <Controls card={card} onAnswer={answer} />
      ) : (
        <>
          <Banner variant={result ? 'ok' : 'warn'} message={t(result ? 'review.fix.right' : 'review.fix.wrong')} />
          <CorrectSentence sentence={right} why={why} />
        </>
      )}
    </CardPage>
  );
}

/**
 * Lives only while the card is unanswered. The picked option brings its own verdict, while a typed
 * sentence is compared with the correct one.
 */
function Controls({ card, onAnswer }: { card: FixItem; onAnswer: (correct: boolean) => void }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const [isTyping, setTyping] = useState(false);
  // Kept above both modes, so a half-typed sentence is still there after a look at the options and
  // back.
  const [typed, setTyped] = useState('');

  // The shields of the two modes have different keys, so a switch mounts a new one instead of
  // reusing the old one with other content. Without the keys React would see the same component in
  // the same place and keep its state.
  if (isTyping) {
    return (
      <TapShield key="type" style={styles.controls}>
        <TextField
          multiline
          value={typed}
          onChangeText={setTyped}
          autoCorrect={false}
          accessibilityLabel={t('review.fix.typeLabel')}
          placeholder={t('review.fix.typeLabel')}
          placeholderTextColor={colors.muted}
          style={styles.field}
        />
        <Button
          label={t('review.fix.check')}
          disabled={typed.trim() === ''}
          onPress={() => onAnswer(isSameSentence(typed, card.grammar.right))}
        />
        <Button variant="text" label={t('review.fix.pickInstead')} onPress={() => setTyping(false)} />
      </TapShield>
    );
  }
  // Options are keyed by whether they are right, which gives the keys "true" and "false". That
  // holds for one right and one wrong option; a second wrong one would need another key.
  return (
    <TapShield key="pick" style={styles.controls}>
      <Text variant="caption" tone="muted">
        {t('review.fix.pick')}
      </Text>
      {fixOptions(card).map(({ text, right }) => (
        <Choice key={String(right)} label={text} language={getTarget()} onPress={() => onAnswer(right)} />
      ))}
      <Button variant="text" label={t('review.fix.typeInstead')} onPress={() => setTyping(true)} />
    </TapShield>
  );
}

const styles = StyleSheet.create({
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  controls: { gap: 10 },
  field: { minHeight: 84, padding: 12, fontSize: 17, textAlignVertical: 'top' },
});
