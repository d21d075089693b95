import type { ContentBundle } from '@/services/http/account/content.records';
import { ContentGate } from '@/shell/content/content-gate';
import { useGoBack } from '@/shell/navigation/go-back';
import { useGuide } from '@/voice/guide/use-guide';
import { indexForSound } from '../../sound-index';
import { useWalk } from '../walk';
import { PairDrill } from './drill';

/** Trains the ear and the mouth on words that differ by one sound, beginning with `sound` where a pair has it. */
export function MinimalPairsScreen({ sound }: { sound?: string }) {
  useGuide('minimalPairs');
  return (
    <ContentGate when={({ pairs }) => pairs.items.length > 0}>
      {({ pairs }) => <Pairs pairs={pairs} sound={sound} />}
    </ContentGate>
  );
}

function Pairs({ pairs, sound }: { pairs: ContentBundle['pairs']; sound?: string }) {
  const leave = useGoBack('/');
  const asked = sound === undefined ? -1 : indexForSound(pairs.items, sound);
  const { item, ...place } = useWalk(pairs.items, asked >= 0 ? asked : pairs.startIndex, leave);
  return item && <PairDrill key={place.n} pair={item} place={place} onExit={leave} />;
}
