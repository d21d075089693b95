import * as v from 'valibot';
import { readStored } from '@/core/read-stored';
import { storage } from '@/core/storage';
import { audioFiles } from '@/platform/audio/files';
import type { SpeakingQuestion } from '@/services/http/exam/exam-speaking.records';
import type { Take } from '@/sound/device.types';
import { countSweeps, saveTakeFile } from '@/sound/recorder/take-files';
import { type KeptDraft, takeKey } from '../drafts/exam-drafts';

/** A take on its way to the gateway, with the seconds that its question held before it. */
export type UnsentTake = { take: Take; before: Pick<SpeakingQuestion, 'id' | 'seconds'> };

const storedTake = v.object({
  before: v.object({ id: v.string(), seconds: v.number() }),
  take: v.object({
    durationMs: v.number(),
    summary: v.object({ noiseDb: v.number(), speechDb: v.number(), snrDb: v.number(), windows: v.number() }),
    verdict: v.picklist(['ok', 'tooQuiet', 'tooNoisy']),
    isCutOff: v.optional(v.boolean()),
  }),
  sound: v.nullable(v.string()),
});

/** The gateway measures a recording in its own way. */
const TOLERANCE_SECONDS = 1;

/** A call takes only so many arguments. */
const CHUNK = 8192;

function toBase64(bytes: Uint8Array): string {
  const chunks: string[] = [];
  for (let at = 0; at < bytes.length; at += CHUNK) {
    chunks.push(Reflect.apply(String.fromCharCode, null, bytes.subarray(at, at + CHUNK)));
  }
  return btoa(chunks.join(''));
}

function fromBase64(text: string): Uint8Array {
  const signs = atob(text);
  return new Uint8Array(signs.length).map((_, at) => signs.charCodeAt(at));
}

type Measured = { take: Pick<Take, 'durationMs'>; before: UnsentTake['before'] };

/**
 * Whether a take that was handed in without an answer has arrived: its question has grown by it. What it has grown by
 * otherwise was said on another device.
 */
export function hasArrived(
  { take, before }: Measured,
  { seconds }: SpeakingQuestion,
  { handedIn }: KeptDraft,
): boolean {
  const grownBy = seconds - before.seconds;
  const isByTake = grownBy > 0 && Math.abs(grownBy - take.durationMs / 1000) < TOLERANCE_SECONDS;
  return isByTake && handedIn?.[before.id] !== undefined;
}

export const keptTake = (attemptId: string, sectionKey: string) =>
  readStored(takeKey(attemptId, sectionKey), storedTake);

/**
 * Where a section keeps its unsent take. The sound itself is stored: files of takes are swept at every start, and
 * in a browser they go with the page.
 */
export function unsentTakeStore(attemptId: string, sectionKey: string, isSameSession: () => boolean) {
  const key = takeKey(attemptId, sectionKey);
  /** What stands there from here: a later visit, or another tab, may keep a take of its own. */
  let mine: string | undefined;
  return {
    /** Answers whether it will outlive the app. */
    async keep({ take: { uri, ...take }, before }: UnsentTake): Promise<boolean> {
      try {
        const sound = uri && toBase64(await audioFiles.read(uri));
        mine = JSON.stringify({ before, take, sound });
        return isSameSession() && storage.set(key, mine);
      } catch {
        return false;
      }
    },
    load(): UnsentTake | null {
      const kept = keptTake(attemptId, sectionKey);
      if (!kept) return null;
      mine = storage.getText(key);
      const { before, take, sound } = kept;
      try {
        return { before, take: { ...take, uri: sound && saveTakeFile(fromBase64(sound), countSweeps()) } };
      } catch {
        return null;
      }
    },
    drop() {
      if (isSameSession() && storage.getText(key) === mine) storage.remove(key);
    },
  };
}
