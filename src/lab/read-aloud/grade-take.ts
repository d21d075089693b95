import type { LabProblem } from '../lab-session';

const FLAGS: readonly (readonly [LabProblem, readonly string[]])[] = [
  ['tooQuiet', ['no_speech', 'too_quiet']],
  ['tooLoud', ['clipping']],
  ['offScript', ['off_script', 'no_words', 'not_english']],
  ['tooNoisy', ['low_snr']],
];

/** What to tell the learner first of all that the engine finds wrong with a recording. */
export function problemFromFlags(flags: unknown): LabProblem {
  const given = Array.isArray(flags) ? flags.map(String) : [];
  return FLAGS.find(([, names]) => names.some((name) => given.includes(name)))?.[0] ?? 'unclear';
}
