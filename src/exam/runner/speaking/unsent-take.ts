import * as v from 'valibot';
import { storage } from '@/core/storage';
import { audioFiles } from '@/platform/audio/files';
import type { Take } from '@/services/device.types';
import type { SpeakingQuestion } from '@/services/http/exam/exam-speaking.records';
import { countSweeps, saveTakeFile } from '@/voice/recording/take-files';
import { takeDueKey, takeKey } from '../drafts/exam-drafts';

/** A take on its way to the gateway, with what its question held before it. */
export type UnsentTake = { take: Take; before: Pick<SpeakingQuestion, 'id' | 'transcript' | 'seconds'> };

const storedTake = v.object({
  before: v.object({ id: v.string(), transcript: v.nullable(v.string()), seconds: v.number() }),
  take: v.object({
    durationMs: v.number(),
    summary: v.object({ noiseDb: v.number(), speechDb: v.number(), snrDb: v.number(), windows: v.number() }),
    verdict: v.picklist(['ok', 'tooQuiet', 'tooNoisy']),
  }),
  sound: v.nullable(v.string()),
});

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

/** Whether the gateway's question has grown by the take, although no answer said so. */
export const hasArrived = ({ before }: Pick<UnsentTake, 'before'>, { transcript, seconds }: SpeakingQuestion) =>
  Boolean(transcript) && (transcript !== before.transcript || seconds > before.seconds);

export function keptTake(attemptId: string, sectionKey: string) {
  try {
    return v.parse(storedTake, JSON.parse(storage.getText(takeKey(attemptId, sectionKey)) ?? ''));
  } catch {
    return null;
  }
}

/**
 * Where a section keeps its unsent take. The sound itself is stored: files of takes are swept at every start, and
 * in a browser they go with the page.
 */
export function unsentTakeStore(attemptId: string, sectionKey: string, isSameSession: () => boolean) {
  const key = takeKey(attemptId, sectionKey);
  const dueKey = takeDueKey(attemptId, sectionKey);
  return {
    /** Answers whether it will outlive the app. */
    async keep({ take: { uri, ...take }, before }: UnsentTake): Promise<boolean> {
      try {
        const sound = uri && toBase64(await audioFiles.read(uri));
        return isSameSession() && storage.set(key, JSON.stringify({ before, take, sound }));
      } catch {
        return false;
      }
    },
    load(): UnsentTake | null {
      const kept = keptTake(attemptId, sectionKey);
      if (!kept) return null;
      const { before, take, sound } = kept;
      try {
        return { before, take: { ...take, uri: sound && saveTakeFile(fromBase64(sound), countSweeps()) } };
      } catch {
        return null;
      }
    },
    /** Until when the gateway may still count an upload whose end nobody has heard, in its time; 0 if there is none. */
    dueBy: () => storage.getNumber(dueKey) ?? 0,
    noteDueBy(time: number) {
      if (isSameSession()) storage.set(dueKey, time);
    },
    drop() {
      if (!isSameSession()) return;
      storage.remove(key);
      storage.remove(dueKey);
    },
  };
}
