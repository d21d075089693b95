/*
 * Opens the tone drill if the content has tone items, and walks through them one set at a time,
 * starting at the drill's own index.
 */
import type { ToneDrill } from '@/services/http/account/content.records';
import { ContentGate } from '@/shell/content/content-gate';
import { useGoBack } from '@/shell/navigation/go-back';
import { useGuide } from '@/voice/guide/use-guide';
import { useWalk } from '../walk';
import { ToneSet } from './tone-set';

/** Trains the ear for languages in which the tone of a syllable changes the word. */
export function ToneDrillScreen() {
  useGuide('tones');
  return (
    <ContentGate when={({ tones }) => tones !== undefined && tones.items.length > 0}>
      {({ tones }) => tones && <Drill drill={tones} />}
    </ContentGate>
  );
}

function Drill({ drill }: { drill: ToneDrill }) {
  const leave = useGoBack('/');
  const { item, ...place } = useWalk(drill.items, drill.startIndex, leave);
  // The key changes with the place, so each set mounts afresh, with a new word drawn and no answer
  // from the set before.
  return item && <ToneSet key={place.n} options={item.options} tones={drill.tones} place={place} onExit={leave} />;
}
