/*
 * Asks the learner to type a word from its reading, meaning and sound, and grades what was typed.
 * The word's input method decides between a plain text field and a keyboard drawn on the screen,
 * and both hand their text to the same check. The check stores the result, which locks the input,
 * opens the way on and shows the banner. Skipping moves on without reporting an answer.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { Banner, Button, TextField } from '@/ui';
import { SimKeyboard, TONE_DIGITS, useIme } from '@/writing';
import { CardPage, type QueueCardProps } from '../../parts/card-page';
import type { TypeItem } from '../../rules/queue';
import { isSameWord } from '../../rules/sentences';
import { Cue } from './cue';

/** Type a word with the language's input method. */
export function CharTypeCard({ card: { type, answer }, onAnswer, ...frame }: QueueCardProps<TypeItem>) {
  const { t } = useTranslation();
  const [result, setResult] = useState<boolean | null>(null);
  // The clue uses the first item alone. The list may be empty, which is why the fields below are
  // read with a question mark.
  const [item] = type.items;
  // Both choices are components defined outside this function, so the type stays the same over
  // redraws and the typed text survives. A wrapper made here would start afresh each time.
  const Input = type.method?.kind === 'phonetic_pick' ? DrawnKeyboard : OwnKeyboard;

  function check(typed: string) {
    const correct = isSameWord(typed, answer);
    // The first result stands. After a wrong check, false ?? true is still false, since only null
    // gives way.
    setResult((first) => first ?? correct);
    onAnswer(correct);
  }

  return (
    <CardPage
      {...frame}
      isAnswered={result !== null}
      nextLabel={t('review.chars.next')}
      whileOpen={<Button variant="text" label={t('review.chars.skip')} onPress={frame.onNext} />}
      avoidKeyboard
      endsInKeys
    >
      <Cue
        prompt={t('review.chars.typePrompt')}
        reading={item?.reading}
        note={item?.meaning}
        text={answer}
        audioUrl={item?.audioUrl}
      />
      <Input type={type} isLocked={result !== null} onCheck={check} />
      {result !== null && (
        <Banner
          variant={result ? 'ok' : 'warn'}
          message={result ? t('review.chars.good') : t('review.chars.answer', { answer })}
        />
      )}
    </CardPage>
  );
}

type InputProps = { type: TypeItem['type']; isLocked: boolean; onCheck: (typed: string) => void };

/**
 * Blank input can't be checked, because the text is trimmed for that test. What is handed over is
 * untrimmed, so the comparison of words has to deal with spaces around it.
 */
function OwnKeyboard({ isLocked, onCheck }: InputProps) {
  const { t } = useTranslation();
  const [typed, setTyped] = useState('');
  return (
    <>
      <TextField
        value={typed}
        onChangeText={setTyped}
        editable={!isLocked}
        autoCorrect={false}
        spellCheck={false}
        autoComplete="off"
        autoCapitalize="none"
        accessibilityLabel={t('review.chars.inputLabel')}
        style={styles.field}
      />
      <Button
        label={t('review.chars.check')}
        disabled={isLocked || typed.trim() === ''}
        onPress={() => onCheck(typed)}
      />
    </>
  );
}

const ignore = () => {};
/**
 * Stand in for the real keys once the card is answered, so that presses on the drawn keyboard no
 * longer change the text that was graded.
 */
const DEAD_KEYS = { key: ignore, backspace: ignore, space: ignore, pick: ignore };

function DrawnKeyboard({ type, isLocked, onCheck }: InputProps) {
  const { t } = useTranslation();
  // The hook runs whether or not the card is locked, as hooks must. Only its keys are swapped
  // below, so the committed text stays visible after the answer.
  const ime = useIme(type);
  const { key, backspace, space, pick } = isLocked ? DEAD_KEYS : ime;
  return (
    <SimKeyboard
      keys={type.method?.keys ?? []}
      toneDigits={type.method?.toneMarks === 'digits' ? TONE_DIGITS : undefined}
      committed={ime.committed}
      composing={ime.composing}
      showCandidates
      candidates={ime.candidates.map(({ text }) => text)}
      onKey={key}
      onBackspace={backspace}
      onSpace={space}
      onPick={pick}
      onCheck={() => onCheck(ime.committed)}
      checkLabel={t('review.chars.check')}
      // A code that still waits for its character would be left out, and the only try lost.
      checkDisabled={isLocked || ime.committed === '' || ime.composing !== ''}
    />
  );
}

const styles = StyleSheet.create({ field: { minHeight: 52, paddingHorizontal: 14, fontSize: 20 } });
