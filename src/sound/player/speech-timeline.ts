import { clamp } from '@/core/numbers';
import type { WordTime } from '../device.types';

const LEAD_S = 0.28;
const TAIL_S = 0.38;

/** Characters that are a syllable each. */
const IDEOGRAPH = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Hangul}]/u;
const IDEOGRAPHS = new RegExp(IDEOGRAPH, 'gu');
const VOWELS = /[aeiouyæøœαεηιουωаеёиоуыэюяіїє]+/g;
const WORD_CHARACTER = /[\p{L}\p{N}]/u;
const SENTENCE_END = /[.!?…。！？]["'”’)\]]*$/;
const CLAUSE_END = /[,;:–—、，；：]["'”’)\]]*$/;

/** A stretch of text that is spoken in one go. Weight and pause are in estimated syllables. */
type SpeechToken = { start: number; weight: number; pause: number };

function countSyllables(piece: string): number {
  const ideographs = piece.match(IDEOGRAPHS)?.length ?? 0;
  const letters = piece.replace(IDEOGRAPHS, '').normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
  const syllables = ideographs + (letters.match(VOWELS)?.length ?? 0);
  return syllables || Math.max(1, Math.round((letters.match(/[\p{L}\p{N}]/gu)?.length ?? 0) / 3));
}

function pauseAfter(piece: string): number {
  if (SENTENCE_END.test(piece)) return 2;
  return CLAUSE_END.test(piece) ? 1.2 : 0;
}

/** More characters in a row than a Chinese or Japanese word has. Korean parts its words with spaces. */
const UNSPACED_PHRASE = /(?:[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}].*?){5}/u;

/** What stands between spaces, or each character where spaces don't part the words. */
function piecesOf(text: string): { piece: string; index: number }[] {
  const isUnspaced = !/\s/.test(text.trim()) && IDEOGRAPH.test(text);
  return [...text.matchAll(/\S+/g)].flatMap(({ 0: run, index: start }) =>
    isUnspaced || UNSPACED_PHRASE.test(run)
      ? [...run.matchAll(/./gsu)].map(({ 0: piece, index }) => ({ piece, index: start + index }))
      : { piece: run, index: start },
  );
}

export function speechTokens(text: string): SpeechToken[] {
  const tokens: SpeechToken[] = [];
  for (const { piece, index } of piecesOf(text)) {
    const pause = pauseAfter(piece);
    const latest = tokens.at(-1);
    if (WORD_CHARACTER.test(piece)) tokens.push({ start: index, weight: countSyllables(piece) + 0.3, pause });
    else if (latest) latest.pause = Math.max(latest.pause, pause);
  }
  const last = tokens.at(-1);
  if (last) last.pause = 0;
  return tokens;
}

/** Tells the offset of the word that is spoken at a fraction (0 to 1) of the speech, estimated from the text alone. */
export function createSpeechTimeline(text: string): (fraction: number) => number | null {
  const tokens = speechTokens(text);
  const total = tokens.reduce((sum, { weight, pause }) => sum + weight + pause, 0);
  let before = 0;
  const words = tokens.map(({ start, weight, pause }) => {
    const from = before / total;
    before += weight + pause;
    return { start, from };
  });
  return (fraction) => {
    let spoken = words[0]?.start ?? null;
    for (const { start, from } of words) {
      if (from > fraction) break;
      spoken = start;
    }
    return spoken;
  };
}

/** How far through the speech of an audio file a moment lies; files begin and end with a little silence. */
export function speechFraction(time: number, duration: number, lead = LEAD_S, tail = TAIL_S): number {
  if (!(duration > 0)) return 0;
  const begin = Math.min(lead, 0.15 * duration);
  const end = Math.max(begin + 0.5 * duration, duration - Math.min(tail, 0.2 * duration));
  return clamp((time - begin) / (end - begin), 0, 1);
}

export function wordAtTime(wordTimes: readonly WordTime[], time: number): number | null {
  let spoken: number | null = null;
  for (const { at, start } of wordTimes) {
    if (start > time) break;
    spoken = at;
  }
  return spoken;
}

const TICK_MS = 30;
const LOOK_AHEAD_S = 0.3;
/** The mark runs slightly ahead of the sound: late looks wrong, early doesn't. */
const LEAD_OVER_SOUND_S = 0.06;

type SpeechFollower = {
  update: (position: number, duration: number, playing: boolean) => void;
  stop: () => void;
};

/** Reports each new word of an audio file while it plays, between the player's own reports of its position too. */
export function followRemote(
  text: string,
  rate: number,
  onProgress: (position: number) => void,
  wordTimes: readonly WordTime[] = [],
): SpeechFollower {
  const estimate = createSpeechTimeline(text);
  let status: { position: number; duration: number; playing: boolean; at: number } | null = null;
  let reported: number | null = null;

  function tick() {
    if (!status) return;
    const ahead = status.playing ? Math.min(LOOK_AHEAD_S, (Date.now() - status.at) / 1000) + LEAD_OVER_SOUND_S : 0;
    const time = status.position + ahead * rate;
    const word = wordTimes.length > 0 ? wordAtTime(wordTimes, time) : estimate(speechFraction(time, status.duration));
    if (word === null || word === reported) return;
    reported = word;
    onProgress(word);
  }

  const timer = setInterval(tick, TICK_MS);
  return {
    update(position, duration, playing) {
      status = { position, duration, playing, at: Date.now() };
      if (playing) tick();
    },
    stop() {
      clearInterval(timer);
      status = null;
    },
  };
}
