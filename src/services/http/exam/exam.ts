/*
 * Offers the exam part of the gateway's API as one object of methods, from choosing an exam to
 * planning the week. A method builds its path, turns its arguments into the wire's field names and
 * hands both to `api` with the schema that reads the answer. Nothing is kept between calls, so
 * callers hold the ids and pass them each time. An attempt starts with `startAttempt`, whose
 * result gives the id for the section calls, and ends with `finish`. Steps such as submitting,
 * choosing and grading give back the whole attempt, which can replace the caller's copy.
 */
import type { Take } from '@/sound/device.types';
import type { ExamSkill } from '../../constants';
import { hasCode } from '../../errors';
import { apiPath } from '../transport/api-path';
import { slowTimeoutMs } from '../transport/client';
import type { HttpContext, UploadWatch } from '../transport/client.types';
import { orNothing } from '../transport/wire';
import {
  DEFAULT_EXAM_PROFILE,
  type ExamGoal,
  type ExamHome,
  type ExamInfo,
  type ExamLesson,
  type ExamProfile,
  type ExamSkillPage,
  examsResponse,
  goalBody,
  goalResponse,
  homeResponse,
  lessonResponse,
  profileResponse,
  skillResponse,
} from './exam.records';
import type { DraftUpdate } from './exam-attempt.records';
import {
  attemptResponse,
  draftSavedResponse,
  type ExamAttempt,
  type VoiceLine,
  voiceLineResponse,
} from './exam-attempt.records';
import type { NewRealScore } from './exam-planning.records';
import {
  type ExamReadiness,
  type ExamWeekPlan,
  type RealScore,
  type RealScoreList,
  readinessResponse,
  realScoreAdded,
  realScoresResponse,
  weekPlanResponse,
} from './exam-planning.records';
import { type SpeakingTakeResult, speakingTakeResponse } from './exam-speaking.records';

/** Writing and speech are graded while the learner waits, and grading takes minutes at worst. */
const EXAM_GRADE_TIMEOUT_MS = 180_000;

/** Has the text of one writing task graded. */
type SendText = (
  exam: string,
  attemptId: string,
  sectionKey: string,
  taskId: string,
  text: string,
) => Promise<ExamAttempt>;

/**
 * The contract for callers, in the app's names and types; wire names stay inside `createHttpExam`.
 */
export type ExamService = {
  list: () => Promise<ExamInfo[]>;
  /**
   * Gives `DEFAULT_EXAM_PROFILE` when the gateway answers `not_found`, so a result doesn't prove
   * that the exam has a profile of its own.
   */
  profile: (exam: string) => Promise<ExamProfile>;
  home: (exam: string) => Promise<ExamHome>;
  /**
   * May resolve to undefined without an error, so callers can't count on getting the goal back.
   */
  saveGoal: (exam: string, goal: ExamGoal) => Promise<ExamGoal | undefined>;
  skill: (exam: string, skill: ExamSkill) => Promise<ExamSkillPage>;
  lesson: (exam: string, itemId: string) => Promise<ExamLesson>;
  /** Gives the item's open attempt, if there is one; with `restart` a new one in its place. */
  startAttempt: (exam: string, itemId: string, options?: { restart?: boolean }) => Promise<ExamAttempt>;
  attempt: (exam: string, attemptId: string) => Promise<ExamAttempt>;
  /**
   * Resolves to whether the draft was saved, not to an attempt. `saved` can be false without the
   * call failing, and the whole result can be undefined.
   */
  saveDraft: (
    exam: string,
    attemptId: string,
    sectionKey: string,
    draft: DraftUpdate,
  ) => Promise<{ saved: boolean } | undefined>;
  /** Answers by question number. */
  submitAnswers: (
    exam: string,
    attemptId: string,
    sectionKey: string,
    answers: Readonly<Record<string, string>>,
  ) => Promise<ExamAttempt>;
  submitWriting: SendText;
  /**
   * Takes the id of the attempt that holds the earlier text, and sends it both in the path and as
   * `rewrite_of`.
   */
  rewriteWriting: SendText;
  /** For a retake, `questionId` is the retake's `takeId`. */
  uploadSpeaking: (
    exam: string,
    attemptId: string,
    sectionKey: string,
    questionId: string,
    take: Take,
    watch?: UploadWatch,
  ) => Promise<SpeakingTakeResult>;
  /**
   * Takes no recordings: it works on what `uploadSpeaking` has sent for the section before.
   */
  gradeSpeaking: (exam: string, attemptId: string, sectionKey: string) => Promise<ExamAttempt>;
  /** Picks a writing task of a choice group, or a question of a speaking part. */
  saveChoice: (
    exam: string,
    attemptId: string,
    sectionKey: string,
    group: string,
    pick: string,
  ) => Promise<ExamAttempt>;
  finish: (exam: string, attemptId: string) => Promise<ExamAttempt>;
  lineAudio: (exam: string, attemptId: string, sectionKey: string, partId: string, line: number) => Promise<VoiceLine>;
  /** With `replay`, spends one of the question's replays. */
  speakingAudio: (
    exam: string,
    attemptId: string,
    sectionKey: string,
    questionId: string,
    replay?: boolean,
  ) => Promise<VoiceLine>;
  readiness: (exam: string) => Promise<ExamReadiness>;
  realScores: (exam: string) => Promise<RealScoreList>;
  addRealScore: (exam: string, score: NewRealScore) => Promise<RealScore | undefined>;
  /**
   * Resolves to nothing, whatever the answer says about the deletion.
   */
  removeRealScore: (exam: string, id: string) => Promise<void>;
  weekPlan: (exam: string) => Promise<ExamWeekPlan>;
};

/**
 * `apiPath` encodes the values put into it but not the text around them, so an id such as "a/b"
 * stays one segment.
 */
const attemptPath = (exam: string, attemptId: string) => apiPath`/v1/exams/${exam}/attempts/${attemptId}`;
/**
 * Joins two finished paths with `+`. Putting `attemptPath` inside the second template would encode
 * its slashes again.
 */
const sectionPath = (exam: string, attemptId: string, sectionKey: string) =>
  attemptPath(exam, attemptId) + apiPath`/sections/${sectionKey}`;

export function createHttpExam({ api, form }: HttpContext): ExamService {
  // Shared by the calls that wait for grading. It is fixed, so the remotely configured slow
  // timeout doesn't shorten or lengthen it.
  const graded = { timeoutMs: EXAM_GRADE_TIMEOUT_MS };

  return {
    list: () => api.get('/v1/exams', examsResponse),
    profile: async (exam) => {
      try {
        // The `await` is needed: a bare `return` would hand the promise on, and its failure would
        // pass by the `catch`.
        return await api.get(apiPath`/v1/exams/${exam}/profile`, profileResponse);
      } catch (error) {
        // Goes by the error code, not the status: a 404 with an unreadable body has another code
        // and is thrown on. Callers all get the same default object, so they must not change it.
        if (hasCode(error, 'not_found')) return DEFAULT_EXAM_PROFILE;
        throw error;
      }
    },
    // Being async, this and the methods like it turn anything thrown while the path is built into
    // a rejected promise.
    home: async (exam) => api.get(apiPath`/v1/exams/${exam}/home`, homeResponse),
    // The body goes through `goalBody`, and `orNothing` is what allows the result to be undefined.
    saveGoal: async (exam, goal) => api.put(apiPath`/v1/exams/${exam}/goal`, goalBody(goal), orNothing(goalResponse)),
    skill: async (exam, skill) => api.get(apiPath`/v1/exams/${exam}/skills/${skill}`, skillResponse),
    lesson: async (exam, itemId) => api.get(apiPath`/v1/exams/${exam}/lessons/${itemId}`, lessonResponse),

    // `|| undefined` turns false into undefined, which JSON leaves out. `{ restart: false }` and
    // no options thus send the same body, with `item_id` alone, and only true adds `restart`.
    startAttempt: async (exam, itemId, options) =>
      api.post(
        apiPath`/v1/exams/${exam}/attempts`,
        { item_id: itemId, restart: options?.restart || undefined },
        attemptResponse,
      ),
    attempt: async (exam, attemptId) => api.get(attemptPath(exam, attemptId), attemptResponse),
    // Fields that the draft doesn't have are undefined and vanish from the JSON, so only what is
    // named gets sent. Null is kept: `{ cursor: null }` sends a null cursor, which differs from
    // not mentioning it.
    saveDraft: async (exam, attemptId, sectionKey, { activeS, savedAt, answers, flagged, cursor, texts }) =>
      api.put(
        `${sectionPath(exam, attemptId, sectionKey)}/draft`,
        { answers, flagged, cursor, texts, active_s: activeS, saved_at: savedAt },
        draftSavedResponse,
      ),
    submitAnswers: async (exam, attemptId, sectionKey, answers) =>
      api.post(`${sectionPath(exam, attemptId, sectionKey)}/answers`, { answers }, attemptResponse),
    submitWriting: async (exam, attemptId, sectionKey, taskId, text) =>
      api.post(
        `${sectionPath(exam, attemptId, sectionKey)}/writing`,
        { task_id: taskId, text },
        attemptResponse,
        graded,
      ),
    // Posts to the same path as `submitWriting`; `rewrite_of` alone tells the two apart.
    rewriteWriting: async (exam, attemptId, sectionKey, taskId, text) =>
      api.post(
        `${sectionPath(exam, attemptId, sectionKey)}/writing`,
        { task_id: taskId, text, rewrite_of: attemptId },
        attemptResponse,
        graded,
      ),
    // The form is built first, and a take without a file fails there with `validation_error`
    // before any request goes out. `watch` is spread last, so it adds to the grading timeout and
    // would win over it on a shared key; when undefined it adds nothing.
    uploadSpeaking: async (exam, attemptId, sectionKey, questionId, take, watch) =>
      api.postForm(
        `${sectionPath(exam, attemptId, sectionKey)}/speaking`,
        await form({ question_id: questionId }, take),
        speakingTakeResponse,
        { ...graded, ...watch },
      ),
    gradeSpeaking: async (exam, attemptId, sectionKey) =>
      api.post(`${sectionPath(exam, attemptId, sectionKey)}/grade`, {}, attemptResponse, graded),
    saveChoice: async (exam, attemptId, sectionKey, group, pick) =>
      api.put(`${sectionPath(exam, attemptId, sectionKey)}/choice`, { group, pick }, attemptResponse),
    // `slowTimeoutMs()` is called for each request rather than once at creation, so a changed
    // remote setting applies from the next call on.
    finish: async (exam, attemptId) =>
      api.post(`${attemptPath(exam, attemptId)}/finish`, {}, attemptResponse, { timeoutMs: slowTimeoutMs() }),

    lineAudio: async (exam, attemptId, sectionKey, partId, line) =>
      api.get(sectionPath(exam, attemptId, sectionKey) + apiPath`/lines/${partId}/${line}/audio`, voiceLineResponse, {
        timeoutMs: slowTimeoutMs(),
      }),
    // A first reading sends no `replay` and may be retried. A replay sends `replay=1` with retries
    // off, so a lost one ends in an error after a single request.
    speakingAudio: async (exam, attemptId, sectionKey, questionId, replay = false) => {
      const path = sectionPath(exam, attemptId, sectionKey) + apiPath`/speaking/${questionId}/audio`;
      // A replay that got lost on the way back is spent; asking again would spend the next one.
      const options = { timeoutMs: slowTimeoutMs(), query: { replay: replay ? 1 : undefined }, retry: !replay };
      return api.get(path, voiceLineResponse, options);
    },

    readiness: async (exam) => api.get(apiPath`/v1/exams/${exam}/readiness`, readinessResponse),
    realScores: async (exam) => api.get(apiPath`/v1/exams/${exam}/real-scores`, realScoresResponse),
    // Picks the fields one by one, so anything else on the score object is not sent.
    addRealScore: async (exam, { variant, takenOn, bands, overall }) =>
      api.post(apiPath`/v1/exams/${exam}/real-scores`, { variant, taken_on: takenOn, bands, overall }, realScoreAdded),
    // With null in place of a schema the answer isn't read into a record.
    removeRealScore: async (exam, id) => api.delete(apiPath`/v1/exams/${exam}/real-scores/${id}`, null),
    weekPlan: async (exam) => api.get(apiPath`/v1/exams/${exam}/week`, weekPlanResponse),
  };
}
