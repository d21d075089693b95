/*
 * Opens a word's card; a new set or word mounts it anew, while a new `tier` only changes its
 * props.
 */
import { useTextParams } from '@/shell/navigation/route-params';
import { WordCardScreen } from '@/vocab/lesson/steps/word-card-screen';

export default function WordCardRoute() {
  const { set, word, tier } = useTextParams();
  return <WordCardScreen key={`${set} ${word}`} set={set} word={word} tier={tier} />;
}
