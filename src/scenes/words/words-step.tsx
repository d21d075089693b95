/*
 * Leads through a scene's words one at a time, each on a card from which a quick check can be
 * opened. A right answer moves on as the card's own button does, and a wrong one returns to the
 * same card. The position lives here and is reported to the parent after each move.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import type { SceneDetail } from '@/services/http/vocabulary/vocab-scenes.records';
import { TapShield } from '@/ui';
import { wordMeaning } from '@/vocab';
import { Head } from '../head';
import { holdsPhrase } from '../lines/mark-words';
import { QuickCheck } from './quick-check';
import { quickOptions } from './quick-options';
import { WordCard } from './word-card';

type WordsStepProps = {
  /** One with words: no other has this act. */
  scene: SceneDetail;
  /**
   * Read at the first render only: a later change doesn't move the position.
   */
  startIndex: number;
  onIndex: (index: number) => void;
  onKnown: (wordId: string) => void;
  onDone: () => void;
};

export function WordsStep({ scene, startIndex, onIndex, onKnown, onDone }: WordsStepProps) {
  const { t } = useTranslation();
  const [index, setIndex] = useState(startIndex);
  const [isChecking, setChecking] = useState(false);
  const word = scene.words[index];
  // Covers a scene without words and a start past the end. It has to stay below the hooks, which
  // must run in every render.
  if (!word) return null;

  const isLast = index === scene.words.length - 1;
  // An unusable meaning is blanked, not removed, so that `index` still points at the current
  // word's entry.
  const meanings = scene.words.map((each) => {
    const meaning = wordMeaning(t, each);
    // One that holds the word itself would give the answer away.
    return holdsPhrase(meaning, each.text) ? '' : meaning;
  });
  const options = quickOptions(meanings, index);
  const head = <Head scene={scene} step="words" index={index} />;

  // The last word ends in `onDone` without a further `onIndex`. Before any other move the check is
  // closed, so the next word starts on its card.
  function goOn() {
    if (isLast) return onDone();
    setChecking(false);
    setIndex(index + 1);
    onIndex(index + 1);
  }

  // The key changes with the word and between card and check, so React mounts a new shield each
  // time.
  return (
    <TapShield key={`${index} ${isChecking}`} style={styles.fill}>
      {isChecking && options ? (
        <QuickCheck
          word={word}
          options={options}
          head={head}
          onKnown={() => onKnown(word.id)}
          onRight={goOn}
          onWrong={() => setChecking(false)}
        />
      ) : (
        <WordCard
          scene={scene}
          word={word}
          head={head}
          last={isLast}
          onNext={goOn}
          onKnow={options && (() => setChecking(true))}
        />
      )}
    </TapShield>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
