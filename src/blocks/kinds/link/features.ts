import type { IconName } from '@/ui/icon';

/** "visit": coming back is enough. "signal": the feature says when it was finished, else the learner does. */
type Completion =
  | { feature: 'scene' | 'dictation' | 'game'; doneSignal: 'signal' }
  | { feature: 'lab_pairs' | 'lab_prosody' | 'native' | 'own_sentence'; doneSignal: 'visit' };

export type LinkFeature = Completion & {
  icon: IconName;
  /** Its name in the route sets: a version of the app that lacks the screen can't open the feature. */
  screen: string;
  open: (ref: string | null) => string;
  /** Its signal carries a score. */
  scored: boolean;
};

export const LINK_FEATURES: readonly LinkFeature[] = [
  {
    feature: 'scene',
    icon: 'play',
    screen: 'vocab/scene/[id]',
    open: (ref) => (ref ? `/vocab/scene/${encodeURIComponent(ref)}` : '/vocab/scenes'),
    doneSignal: 'signal',
    scored: false,
  },
  {
    feature: 'lab_pairs',
    icon: 'wave',
    screen: 'lab/minimal-pairs',
    open: (ref) => (ref ? `/lab/minimal-pairs?sound=${encodeURIComponent(ref)}` : '/lab/minimal-pairs'),
    doneSignal: 'visit',
    scored: false,
  },
  {
    feature: 'lab_prosody',
    icon: 'wave',
    screen: 'lab/prosody',
    open: () => '/lab/prosody',
    doneSignal: 'visit',
    scored: false,
  },
  {
    feature: 'dictation',
    icon: 'headphones',
    screen: 'listening/dictation',
    open: () => '/listening/dictation?back=1',
    doneSignal: 'signal',
    scored: true,
  },
  {
    feature: 'game',
    icon: 'headphones',
    screen: 'games/catch-sound',
    open: () => '/games/catch-sound',
    doneSignal: 'signal',
    scored: false,
  },
  {
    feature: 'native',
    icon: 'chat',
    screen: 'native/index',
    open: () => '/native',
    doneSignal: 'visit',
    scored: false,
  },
  {
    feature: 'own_sentence',
    icon: 'mic',
    screen: 'lab/own-sentence',
    open: () => '/lab/own-sentence',
    doneSignal: 'visit',
    scored: false,
  },
];

export const linkFeatureOf = (feature: string) => LINK_FEATURES.find((row) => row.feature === feature) ?? null;
