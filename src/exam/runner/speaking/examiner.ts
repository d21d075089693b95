import { createListeners } from '@/core/listeners';
import { services } from '@/services';
import { errorCodeOf } from '@/services/errors';
import type { VoiceLine } from '@/services/http/exam/exam-attempt.records';
import type { SpeakingQuestion } from '@/services/http/exam/exam-speaking.records';
import { guideFirst } from '@/voice/guide/guide-voice';

/** How often a question is begun when something keeps cutting it. */
const READINGS = 3;
/** The question stands on the screen and the clock runs: a voice that only reads it out is worth no longer silence. */
const SILENCE_MS = 5000;

export const isOnlyHeard = ({ prompt, text }: SpeakingQuestion) => prompt === 'audio' && !text;

/** Nobody can answer what they haven't heard, so a slow sound is waited for. */
const startLimitOf = (question: SpeakingQuestion) => (isOnlyHeard(question) ? 20_000 : undefined);

/** Completes with the speech, or when none has begun to sound in time. */
const unlessSilent = (speak: (onStart: () => void) => Promise<void>, limitMs = SILENCE_MS) =>
  new Promise<void>((resolve) => {
    const silence = setTimeout(resolve, limitMs);
    void speak(() => clearTimeout(silence)).then(resolve, resolve);
  });

type ExaminerState = {
  /** The questions that haven't sounded to their end: hearing them costs no replay. */
  unheard: ReadonlySet<string>;
  /** By question, once the learner has asked for a replay. */
  replaysLeft: ReadonlyMap<string, number>;
  isReplaying: boolean;
};

/** Undefined for a question whose replays nobody counts. */
export const replaysLeftOf = (state: ExaminerState, { id, replaysLeft }: SpeakingQuestion) =>
  state.replaysLeft.get(id) ?? replaysLeft;

/** The examiner's voice. */
export function createExaminer(exam: string, attemptId: string, sectionKey: string) {
  const { subscribe, notify } = createListeners();
  let state: ExaminerState = { unheard: new Set(), replaysLeft: new Map(), isReplaying: false };
  let speech: object | null = null;

  function update(change: Partial<ExaminerState>) {
    state = { ...state, ...change };
    notify();
  }

  function setHeard(id: string, isHeard: boolean) {
    const others = [...state.unheard].filter((other) => other !== id);
    update({ unheard: new Set(isHeard ? others : [...others, id]) });
  }

  const setReplaysLeft = (id: string, left: number) =>
    update({ replaysLeft: new Map(state.replaysLeft).set(id, left) });

  /** The answer tells whether the speech still lasts. */
  function beginSpeech(): () => boolean {
    const mine = {};
    speech = mine;
    return () => speech === mine;
  }

  const fetchVoice = (id: string, isReplay: boolean) =>
    services.exam.speakingAudio(exam, attemptId, sectionKey, id, isReplay);

  async function say(question: SpeakingQuestion, voice: VoiceLine, isWanted: () => boolean, onStart?: () => void) {
    const options = { url: voice.audioUrl ?? undefined, startLimitMs: startLimitOf(question), onStart };
    for (let reading = 0; reading < READINGS && isWanted(); reading += 1) {
      const end = await services.audio.playSample(voice.text ?? question.text, options);
      if (end === 'ended') setHeard(question.id, true);
      if (end !== 'stopped') return;
    }
  }

  function hush() {
    if (speech) services.audio.stop();
    speech = null;
    update({ isReplaying: false });
  }

  return {
    subscribe,
    getState: () => state,
    /** Reads a question. Answers whether the speech ended by itself, with or without a sound. */
    async ask(question: SpeakingQuestion): Promise<boolean> {
      const isWanted = beginSpeech();
      setHeard(question.id, false);
      const coming = fetchVoice(question.id, false).catch(() => null);
      await guideFirst('examSpeaking');
      await unlessSilent(async (onStart) => {
        const voice = await coming;
        if (voice) await say(question, voice, isWanted, onStart);
      }, startLimitOf(question));
      if (!isWanted()) return false;
      // What is late would speak over the learner.
      hush();
      return true;
    },
    async replay(question: SpeakingQuestion) {
      if (state.isReplaying) return;
      const isWanted = beginSpeech();
      const isFree = state.unheard.has(question.id);
      const left = replaysLeftOf(state, question);
      update({ isReplaying: true });
      try {
        const voice = await fetchVoice(question.id, !isFree);
        if (!isFree && left !== undefined) setReplaysLeft(question.id, Math.max(0, left - 1));
        setHeard(question.id, false);
        await say(question, voice, isWanted);
      } catch (failure) {
        if (!isFree && errorCodeOf(failure) === 'validation_error') setReplaysLeft(question.id, 0);
      }
      if (isWanted()) update({ isReplaying: false });
    },
    hush,
  };
}

export type Examiner = ReturnType<typeof createExaminer>;
