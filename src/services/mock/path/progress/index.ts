import type { DataServices } from '../../../registry.types';
import { overviewAfter, skillMapAfter, stageAfter, unitAfter } from './course-after';
import { dayAfter } from './day-after';
import { planAfter, weeklyGoalAfter } from './home-after';
import { noteBlock, type Work } from './work';

/** Lets the samples move on: what is handed in to one of them shows in what the others answer. */
export function withProgress(samples: DataServices, work: Work): DataServices {
  const { path, blocks, checks, microSkills, vocab, reviewQueue, conversation, exam, today, profile } = samples;
  return {
    ...samples,
    blocks: {
      ...blocks,
      async submit(unitId, blockId, ...answer) {
        const result = await blocks.submit(unitId, blockId, ...answer);
        noteBlock(work, `${unitId}/${blockId}`, result);
        return result;
      },
    },
    vocab: {
      ...vocab,
      async submitReviews(reviews, options) {
        const result = await vocab.submitReviews(reviews, options);
        for (const { wordId } of reviews) work.words.add(wordId);
        work.wordsDue = result.dueToday;
        return result;
      },
    },
    conversation: {
      ...conversation,
      async end(sessionId, uiLocale) {
        const summary = await conversation.end(sessionId, uiLocale);
        if (summary.ownTurns) work.talks.set(sessionId, summary.speakingSeconds);
        return summary;
      },
    },
    exam: {
      ...exam,
      async gradeSpeaking(...section) {
        const attempt = await exam.gradeSpeaking(...section);
        const added = attempt.sections.flatMap((done) => (done.skill === 'speaking' && done.score?.reviewAdded) || []);
        for (const correction of added) work.corrections.set(correction.said, correction);
        return attempt;
      },
    },
    reviewQueue: {
      ...reviewQueue,
      async queue() {
        const queue = await reviewQueue.queue();
        return { ...queue, counts: { ...queue.counts, words: work.wordsDue ?? queue.counts.words } };
      },
      async answer(items, options) {
        const result = await reviewQueue.answer(items, options);
        work.hasAnsweredCards = true;
        return result;
      },
    },
    path: {
      ...path,
      async overview() {
        const [overview, { topics, stage }] = await Promise.all([path.overview(), checks.next()]);
        return overviewAfter(work, { ...overview, checks: { ...overview.checks, topics, stage } });
      },
      today: async () => dayAfter(work, await path.today()),
      unit: async (unitId) => unitAfter(work, await path.unit(unitId)),
      stage: async (stageId) => stageAfter(work, await path.stage(stageId)),
    },
    today: { ...today, today: async () => planAfter(work, await today.today()) },
    profile: {
      ...profile,
      weeklyGoal: async () => weeklyGoalAfter(work, await profile.weeklyGoal()),
      setWeeklyGoal: async (minutes) => weeklyGoalAfter(work, await profile.setWeeklyGoal(minutes)),
    },
    microSkills: { map: async () => skillMapAfter(work, await microSkills.map()) },
  };
}
