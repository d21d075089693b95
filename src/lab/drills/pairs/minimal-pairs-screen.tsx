import type { ContentBundle } from '@/services/http/account/content.records';
import { ContentGate } from '@/shell/content/content-gate';
import { useGoBack } from '@/shell/navigation/go-back';
import { useGuide } from '@/voice/guide/use-guide';
import { indexForSound } from '../../sound-index';
import { useWalk } from '../walk';
import { PairDrill } from './drill';

type Wanted = {
  /** Begins with this sound where a pair has it, and with these two where one has both. */
  sound?: string;
  against?: string;
  /** Trains only these sounds, as far as pairs have them. */
  sounds?: readonly string[];
};

/** Trains the ear and the mouth on words that differ by one sound. */
export function MinimalPairsScreen(wanted: Wanted) {
  useGuide('minimalPairs');
  return (
    <ContentGate when={({ pairs }) => pairs.items.length > 0}>
      {({ pairs }) => <Pairs {...wanted} pairs={pairs} />}
    </ContentGate>
  );
}

function Pairs({
  pairs: { items, startIndex },
  sound,
  against,
  sounds = [],
}: Wanted & { pairs: ContentBundle['pairs'] }) {
  const leave = useGoBack('/');
  const chosen = items.filter(({ soundA, soundB }) => sounds.includes(soundA) || sounds.includes(soundB));
  const asked = sound === undefined ? -1 : indexForSound(items, sound, against);
  const all = { items, start: asked >= 0 ? asked : startIndex };
  const walk = chosen.length > 0 ? { items: chosen, start: 0 } : all;
  const { item, ...place } = useWalk(walk.items, walk.start, leave);
  return item && <PairDrill key={place.n} pair={item} place={place} onExit={leave} />;
}
