/*
 * Wraps the sample services so that they share one `Work` record. The submitting methods let the
 * sample answer first, then note the result in `work`; the reading methods take the sample's
 * answer and pass it with `work` through one of the `...After` functions. The samples themselves
 * are left as they are, so a reading is worked out anew at each call. Where two services tell of
 * the same thing, such as the words due or the checks, one is asked for the other's number so that
 * they agree.
 */
import { sum } from '@/core/numbers';
import type { BlockResult } from '../../../http/path/blocks.records';
import type { DataServices } from '../../../registry.types';
import { isUnitDone, overviewAfter, skillMapAfter, stageAfter, topicCheckAfter, unitAfter } from './course-after';
import { dayAfter } from './day-after';
import { planAfter, weeklyGoalAfter } from './home-after';
import { noteBlock, noteScores, type Work } from './work';

/** Lets the samples move on: what is handed in to one of them shows in what the others answer. */
export function withProgress(samples: DataServices, work: Work): DataServices {
  // These are the unwrapped services. The overrides below call them through these names; going
  // through the returned object instead would make a method call itself.
  const { path, blocks, checks, library, practiceGen, reviewQueue, microSkills } = samples;
  const { vocab, conversation, exam, today, profile, tts } = samples;

  // Takes the count of words from `vocab.today()`, so the queue and the vocabulary page can't
  // differ. `path.today` below uses this same function.
  async function queue() {
    const [queue, { reviewsDue }] = await Promise.all([reviewQueue.queue(), vocab.today()]);
    return { ...queue, counts: { ...queue.counts, words: reviewsDue } };
  }

  /** What is graded counts for the skill map, wherever it was answered. */
  const scored =
    <Args extends unknown[]>(submit: (...args: Args) => Promise<BlockResult>) =>
    async (...args: Args) => {
      // Noting comes after the await: a submit that rejects leaves `work` untouched.
      const result = await submit(...args);
      noteScores(work, result);
      return result;
    };

  async function checksDue() {
    const { topics, ...due } = await checks.next();
    return { ...due, topics: topics.map((check) => topicCheckAfter(work, check)) };
  }

  // Methods that aren't overridden pass through by the spreads. `tts` and `microSkills` are
  // written out without one, so a method added to them has to be added here too.
  return {
    ...samples,
    blocks: {
      ...blocks,
      async submit(unitId, blockId, ...answer) {
        const result = await blocks.submit(unitId, blockId, ...answer);
        // The reference must have the form that `hasPassed` looks up, such as "num_11_20/quiz".
        noteBlock(work, `${unitId}/${blockId}`, result);
        noteScores(work, result);
        return result;
      },
    },
    checks: { ...checks, next: checksDue, submit: scored(checks.submit) },
    library: { ...library, submit: scored(library.submit) },
    practiceGen: { ...practiceGen, submit: scored(practiceGen.submit) },
    vocab: {
      ...vocab,
      async scene(sceneId) {
        const scene = await vocab.scene(sceneId);
        return { ...scene, units: scene.units.map((link) => ({ ...link, done: isUnitDone(work, link.unit) })) };
      },
      async submitReviews(reviews, options) {
        const result = await vocab.submitReviews(reviews, options);
        // A set, so a word that is reviewed twice counts once.
        for (const { wordId } of reviews) work.words.add(wordId);
        return result;
      },
    },
    conversation: {
      ...conversation,
      async end(sessionId, uiLocale) {
        const summary = await conversation.end(sessionId, uiLocale);
        const { scenarioId, speakingSeconds: seconds } = summary;
        // A conversation without a turn of the learner's own isn't noted. The session is the key,
        // so ending it again replaces the entry and doesn't add its seconds twice.
        if (summary.ownTurns) work.talks.set(sessionId, { scenarioId, seconds });
        return summary;
      },
    },
    exam: {
      ...exam,
      async gradeSpeaking(...section) {
        const attempt = await exam.gradeSpeaking(...section);
        // Another skill, a missing score or a missing correction all fall through to an empty
        // list, which `flatMap` drops.
        const added = attempt.sections.flatMap((done) => (done.skill === 'speaking' && done.score?.reviewAdded) || []);
        for (const correction of added) work.corrections.set(correction.said, correction);
        return attempt;
      },
      async finish(examId, attemptId) {
        const attempt = await exam.finish(examId, attemptId);
        // The entry itself marks the item as finished; a band of null only says that there was
        // none to give.
        work.examBands.set(attempt.itemId, attempt.result?.overall.band ?? null);
        return attempt;
      },
    },
    reviewQueue: {
      ...reviewQueue,
      relearn: scored(reviewQueue.relearn),
      queue,
    },
    path: {
      ...path,
      async overview() {
        const [overview, { topics, stage }] = await Promise.all([path.overview(), checksDue()]);
        return overviewAfter(work, { ...overview, checks: { ...overview.checks, topics, stage } });
      },
      async today() {
        const [plan, { counts }] = await Promise.all([path.today(), queue()]);
        // The sum covers every kind of card in the queue, with the words already corrected by
        // `queue()`.
        return dayAfter(work, sum(Object.values(counts)), plan);
      },
      unit: async (unitId) => unitAfter(work, await path.unit(unitId)),
      stage: async (stageId) => stageAfter(work, await path.stage(stageId)),
    },
    today: {
      ...today,
      async today() {
        const [plan, { reviewsDue }] = await Promise.all([today.today(), vocab.today()]);
        return planAfter(work, reviewsDue, plan);
      },
    },
    tts: {
      sampleUrl(text) {
        work.heard.add(text);
        return tts.sampleUrl(text);
      },
    },
    profile: {
      ...profile,
      weeklyGoal: async () => weeklyGoalAfter(work, await profile.weeklyGoal()),
      setWeeklyGoal: async (minutes) => weeklyGoalAfter(work, await profile.setWeeklyGoal(minutes)),
    },
    microSkills: { map: async () => skillMapAfter(work, await microSkills.map()) },
  };
}
