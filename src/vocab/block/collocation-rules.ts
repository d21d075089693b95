import type { PathBlockOf } from '@/services/http/path/blocks.records';

export type Collocation = PathBlockOf<'vocab'>['collocations'][number];

export const isExercise = ({ blank, choices }: Collocation) => blank !== null && choices.length >= 2;

/** The choice that completes the phrase; null where none does. */
export const answerOf = ({ text, blank, choices }: Collocation) =>
  // As a function, since a "$" in a replacement text has a meaning of its own.
  choices.find((choice) => blank?.replace('___', () => choice) === text) ?? null;
