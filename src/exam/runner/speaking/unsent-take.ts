import * as v from 'valibot';
import { fromBase64, toBase64 } from '@/core/base64';
import { readStored } from '@/core/read-stored';
import { storage } from '@/core/storage';
import type { SpeakingQuestion } from '@/services/http/exam/exam-speaking.records';
import type { Take } from '@/sound/device.types';
import { countSweeps, readTakeFile, saveTakeFile } from '@/sound/recorder/take-files';
import { takeKey } from '../drafts/exam-drafts';

export type UnsentTake = {
  take: Take;
  /** Its question, with what the gateway had heard before it. */
  before: Pick<SpeakingQuestion, 'id' | 'transcript'>;
  /** Its name, too. */
  recordedAt: number;
  /** When all of it had left the device: see `deliver`. Missing where the gateway can't have it. */
  leftAt?: number;
};

const storedTake = v.object({
  before: v.object({ id: v.string(), transcript: v.nullish(v.string(), null) }),
  recordedAt: v.number(),
  leftAt: v.optional(v.number()),
  take: v.object({
    durationMs: v.number(),
    summary: v.object({ noiseDb: v.number(), speechDb: v.number(), snrDb: v.number(), windows: v.number() }),
    verdict: v.picklist(['ok', 'tooQuiet', 'tooNoisy']),
    isCutOff: v.optional(v.boolean()),
  }),
  sound: v.nullable(v.string()),
});

/** A take that was sent without an answer has arrived if its question has another transcript. */
export const hasArrived = ({ before }: Pick<UnsentTake, 'before'>, { transcript }: SpeakingQuestion) =>
  (transcript ?? '') !== (before.transcript ?? '');

export const keptTake = (attemptId: string, sectionKey: string) =>
  readStored(takeKey(attemptId, sectionKey), storedTake);

/**
 * Answers whether it will outlive the app. The sound itself is stored: files of takes are swept at every start, and in a
 * browser they go with the page.
 */
export async function keepTake(
  attemptId: string,
  sectionKey: string,
  { take: { uri, ...take }, ...rest }: UnsentTake,
  isWanted: () => boolean,
): Promise<boolean> {
  const sound = uri && toBase64(await readTakeFile(uri));
  return isWanted() && storage.set(takeKey(attemptId, sectionKey), JSON.stringify({ ...rest, take, sound }));
}

/** Notes when a stored take left. Answers whether it is stored. */
export function noteLeft(attemptId: string, sectionKey: string, { recordedAt, leftAt }: UnsentTake): boolean {
  const kept = keptTake(attemptId, sectionKey);
  const isMine = kept?.recordedAt === recordedAt;
  return isMine && storage.set(takeKey(attemptId, sectionKey), JSON.stringify({ ...kept, leftAt }));
}

/** Null also for one that can't be read now, as on a full device. It may be at the next visit. */
export function loadTake(attemptId: string, sectionKey: string): UnsentTake | null {
  const kept = keptTake(attemptId, sectionKey);
  if (!kept) return null;
  const { take, sound, ...rest } = kept;
  try {
    return { ...rest, take: { ...take, uri: sound && saveTakeFile(fromBase64(sound), countSweeps()) } };
  } catch {
    return null;
  }
}

/** Leaves alone what a later visit, or another tab, keeps there. */
export function dropTake(attemptId: string, sectionKey: string, { recordedAt }: UnsentTake) {
  if (keptTake(attemptId, sectionKey)?.recordedAt === recordedAt) storage.remove(takeKey(attemptId, sectionKey));
}
