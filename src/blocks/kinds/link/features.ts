/*
 * Maps the name of a linked feature to its icon, its route and the way it counts as finished.
 * Callers look up a row by name and call open with the block's reference, if there is one.
 */
import type { Href } from 'expo-router';
import { sceneHref } from '@/shell/navigation/scene-links';
import type { IconName } from '@/ui/icon';

/** "visit": coming back is enough. "signal": the feature says when it was finished, else the learner does. */
type Completion =
  | { feature: 'scene' | 'dictation' | 'game'; doneSignal: 'signal' }
  | { feature: 'lab_pairs' | 'lab_prosody' | 'native' | 'own_sentence'; doneSignal: 'visit' };

/**
 * The union ties each feature to its completion, so a row with the wrong doneSignal doesn't
 * compile.
 */
export type LinkFeature = Completion & {
  icon: IconName;
  open: (ref: string | null) => Href;
  /** Its signal carries a score. */
  scored: boolean;
};

const LINK_FEATURES: readonly LinkFeature[] = [
  {
    feature: 'scene',
    icon: 'play',
    // Null and an empty reference both lead to the list of scenes.
    open: (ref) => (ref ? sceneHref(ref) : '/vocab/scenes'),
    doneSignal: 'signal',
    scored: false,
  },
  {
    feature: 'lab_pairs',
    icon: 'wave',
    // Encoded because the sound becomes part of a query: "a&b" turns into "a%26b" and stays one
    // value.
    open: (ref) => (ref ? `/lab/minimal-pairs?sound=${encodeURIComponent(ref)}` : '/lab/minimal-pairs'),
    doneSignal: 'visit',
    scored: false,
  },
  {
    feature: 'lab_prosody',
    icon: 'wave',
    // Takes no reference, so any that is passed has no effect.
    open: () => '/lab/prosody',
    doneSignal: 'visit',
    scored: false,
  },
  {
    feature: 'dictation',
    icon: 'headphones',
    open: () => '/listening/dictation?back=1',
    doneSignal: 'signal',
    scored: true,
  },
  {
    feature: 'game',
    icon: 'headphones',
    open: () => '/games/catch-sound',
    doneSignal: 'signal',
    scored: false,
  },
  {
    feature: 'native',
    icon: 'chat',
    open: () => '/native',
    doneSignal: 'visit',
    scored: false,
  },
  {
    feature: 'own_sentence',
    icon: 'mic',
    open: () => '/lab/own-sentence',
    doneSignal: 'visit',
    scored: false,
  },
];

/**
 * Accepts any string and gives null for a name without a row, which callers have to handle.
 */
export const linkFeatureOf = (feature: string) => LINK_FEATURES.find((row) => row.feature === feature) ?? null;
