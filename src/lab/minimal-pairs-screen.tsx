import type { ContentBundle } from '@/services/http/content.records';
import { ContentGate } from '@/shell/content-gate';
import { useGoBack } from '@/shell/go-back';
import { useGuide } from '@/voice/use-guide';
import { useWalk } from './drill-walk';
import { PairDrill } from './pairs-drill';
import { indexForSound } from './sound-index';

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
