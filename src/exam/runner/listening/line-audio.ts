import { services } from '@/services';
import type { VoiceLine } from '@/services/http/exam/exam-attempt.records';
import type { ListeningSection } from '@/services/http/exam/exam-questions.records';
import type { ListenCursor } from '@/services/http/exam/exam-section.records';
import { nextCursor } from './listen-cursor';
import type { PlayLine } from './listen-player';

const DOWNLOAD_TRIES = 3;
const DOWNLOAD_TIMEOUT_MS = 8000;

const keyOf = ({ part, line }: ListenCursor) => `${part}:${line}`;

/** The sound of a section's lines: downloaded two ahead, so that they follow each other without a gap. */
export function createLineAudio(exam: string, attemptId: string, { key, parts }: ListeningSection) {
  const fetches = new Map<string, Promise<VoiceLine>>();
  const files = new Set<string>();
  let isClosed = false;

  function drop(file: string | null) {
    if (file && files.delete(file)) services.audio.dropFile(file);
  }

  /** The local file; the remote address when it can't be had. */
  async function downloadWithRetry(url: string): Promise<string> {
    for (let tries = 0; tries < DOWNLOAD_TRIES && !isClosed; tries += 1) {
      const file = await services.audio.fetchFile(url, { timeoutMs: DOWNLOAD_TIMEOUT_MS }).catch(() => null);
      if (!file) continue;
      files.add(file);
      if (isClosed) drop(file);
      return file;
    }
    return url;
  }

  async function load({ part, line }: ListenCursor): Promise<VoiceLine> {
    const voice = await services.exam.lineAudio(exam, attemptId, key, parts[part]?.id ?? '', line);
    return voice.audioUrl ? { ...voice, audioUrl: await downloadWithRetry(voice.audioUrl) } : voice;
  }

  function fetchLine(cursor: ListenCursor): Promise<VoiceLine> {
    const known = fetches.get(keyOf(cursor));
    if (known) return known;
    const fetch = load(cursor);
    fetches.set(keyOf(cursor), fetch);
    fetch.catch(() => fetches.delete(keyOf(cursor)));
    return fetch;
  }

  /** One after the other: on a slow line, two at once would both be late. */
  async function fetchAhead(cursor: ListenCursor, isActive: () => boolean) {
    const next = nextCursor(parts, cursor);
    if (next) await fetchLine(next);
    const later = next && nextCursor(parts, next);
    if (later && isActive()) await fetchLine(later);
  }

  const playLine: PlayLine = async (cursor, isActive, onSound) => {
    const { audioUrl, text } = await fetchLine(cursor);
    if (!isActive()) return;
    // Its file goes when it has been played, so a second hearing has to fetch it anew.
    fetches.delete(keyOf(cursor));
    fetchAhead(cursor, isActive).catch(() => {});

    if (!audioUrl && !text) throw new Error('no_audio');
    const end = await services.audio.playSample(text ?? '', { url: audioUrl ?? undefined, onStart: onSound });
    drop(audioUrl);
    if (end !== 'ended') throw new Error('no_audio');
  };

  return {
    playLine,
    /** Returns the function that deletes what was fetched and not played. */
    open() {
      isClosed = false;
      return () => {
        isClosed = true;
        fetches.clear();
        for (const file of files) drop(file);
      };
    },
  };
}
