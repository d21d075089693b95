import { getConfig } from '@/core/remote-config';
import { services } from '@/services';
import type { Take } from '@/services/device.types';
import { ServiceError } from '@/services/errors';
import type { LabProblem } from '../lab-session';

/** The engine grades a few takes at a time and turns the rest away; a moment later there is usually room. */
async function againWhenBusy<T>(grade: () => Promise<T>, waitMs: number): Promise<T> {
  try {
    return await grade();
  } catch (error) {
    if (!(error instanceof ServiceError) || error.code !== 'lane_busy') throw error;
    await new Promise((resolve) => setTimeout(resolve, waitMs));
    return grade();
  }
}

export const assessWithRetry = (sentenceId: string, take: Take, waitMs = getConfig().laneBusyRetryMs) =>
  againWhenBusy(() => services.lab.assess(sentenceId, take), waitMs);

export const assessFreeWithRetry = (text: string, take: Take, waitMs = getConfig().laneBusyRetryMs) =>
  againWhenBusy(() => services.lab.assessFree(text, take), waitMs);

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
