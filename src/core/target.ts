import { createListeners } from './listeners';
import { KEYS, storage, useStored } from './storage';

export const DEFAULT_TARGET = 'en';
export const DEFAULT_L1 = 'vi';

type FlagShape =
  | { kind: 'rect'; x: number; y: number; w: number; h: number; fill: string }
  | { kind: 'circle'; cx: number; cy: number; r: number; fill: string }
  | { kind: 'polygon'; points: number[]; fill: string };

/** A flag drawn from shapes, first to last, in units of its view box. */
export type FlagShapes = { viewBox: [number, number]; shapes: FlagShape[] };

export type VocabTier = { id: string; words: number; cefr: string };

/** What the app needs to know of one target language; it comes with the content of that language. */
export type TargetPack = {
  target: string;
  phonemeDisplay: string;
  deviceTts: { ios: string; android: string };
  vocabTiers?: VocabTier[];
  vocabUnit?: 'word' | 'lemma';
  flag?: FlagShapes;
  features?: string[];
  strings?: Record<string, Record<string, string>>;
  tuning?: Record<string, number>;
};

const BUILT_IN_PACK: TargetPack = {
  target: DEFAULT_TARGET,
  phonemeDisplay: 'ipa',
  deviceTts: { ios: 'en-US', android: 'en' },
};

const placeholderPack = (code: string): TargetPack => ({
  target: code,
  phonemeDisplay: 'ipa',
  deviceTts: { ios: code, android: code },
});
const starterPack = (code: string) => (code === DEFAULT_TARGET ? BUILT_IN_PACK : placeholderPack(code));

const storedTarget = () => storage.getText(KEYS.target) ?? DEFAULT_TARGET;

// Tabs of a browser share the store, but each keeps its own language: work goes out under the one it was done in.
// Watchers hear only of this tab's writes.
let current = storedTarget();
storage.watch((key) => {
  if (key === KEYS.target) current = storedTarget();
});

export const getTarget = () => current;

// A learner of another language must not hear the English voice while their own pack is still loading.
let pack = starterPack(getTarget());
const listeners = createListeners<[code: string]>();

export function setTarget(code: string) {
  if (code === getTarget()) return;
  storage.set(KEYS.target, code);
  if (pack.target !== code) pack = placeholderPack(code);
  listeners.notify(code);
}

export function useTarget(): [string, (code: string) => void] {
  return [useStored(getTarget), setTarget];
}

export const onTargetChange = listeners.subscribe;

export const getTargetPack = () => pack;

export function setTargetPack(next: TargetPack | null | undefined) {
  if (next && next.target === getTarget()) pack = next;
}

/** Back to the pack that the stored target starts with, once the learner's own data is gone. */
export function resetTargetPack() {
  current = storedTarget();
  pack = starterPack(getTarget());
}

export function targetKey(kind: string, id: string, target = getTarget()): string {
  return `content.${kind}.${target}.${id}`;
}

export function l1Key(kind: string, l1: string, target: string, id: string): string {
  return `content.${kind}.${l1}.${target}.${id}`;
}

export function getLearnerL1(): string {
  return storage.getText(KEYS.l1) ?? DEFAULT_L1;
}
export function setLearnerL1(code: string) {
  storage.set(KEYS.l1, code);
}
export function useL1(): [string, (code: string) => void] {
  return [useStored(getLearnerL1), setLearnerL1];
}
