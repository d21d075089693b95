/*
 * Plays a learner's way through the sample services and checks that what is handed in to one
 * service shows in the answers of the others. The tests go through the public services only and
 * never look into the record of work. Each test gets fresh samples, so the order of the steps
 * inside a test matters, but not that of the tests. The helpers at the top stand for a passed
 * block and for a conversation with one spoken turn.
 */
import { i18n } from '@/core/i18n';
import { setTarget } from '@/core/target';
import type { Take } from '@/sound/device.types';
import type { DataServices } from '../../../registry.types';
import { createSampleServices } from '../../../sample-services';

// Jest lifts this call above the imports, so the samples are already loaded with a delay that
// doesn't wait.
jest.mock('../../delay', () => ({ delay: async () => {} }));

const AT = '2026-01-01T00:00:00.000Z';

/**
 * The helpers read this variable when they are called, so they work on the samples that
 * `beforeEach` has just made.
 */
let samples: DataServices;
/**
 * Sends a "link" answer with a full score for blocks of other kinds too, which spares the tests
 * the right answers of each block.
 */
const pass = (block: string, unit = 'num_11_20') =>
  samples.blocks.submit(unit, block, 'link', { done: true, score: 1 }, 1);
/**
 * The turn is what makes the talk count: `withProgress` notes only conversations with turns of the
 * learner's own.
 */
async function talkAbout(scenario: string) {
  const { sessionId } = await samples.conversation.start(scenario);
  await samples.conversation.submitTurn(sessionId, {} as Take);
  await samples.conversation.end(sessionId);
}
/**
 * The states come in the order of the day: review, unit, speak, wrapup.
 */
const steps = async () => (await samples.path.today()).steps.map(({ state }) => state).join(' ');

beforeEach(async () => {
  // The sample course is picked by the language of the app, so it is set before the first reading.
  await i18n.changeLanguage('en');
  samples = createSampleServices();
});

it('follows the day from its review to its summary', async () => {
  const { reviewWords, grammarReviews } = await samples.vocab.today();
  const due = [...reviewWords, ...grammarReviews];
  await samples.vocab.submitReviews(due.map(({ id }) => ({ wordId: id, rating: 'good', mode: 'say', at: AT })));
  const { counts, cards } = await samples.reviewQueue.queue();
  // No words are left, yet the review step is still to do, because the other cards of the queue
  // count towards it as well.
  expect([counts.words, await steps()]).toEqual([0, 'todo todo todo todo']);
  await samples.reviewQueue.answer(cards.map(({ id, kind }) => ({ cardId: id, kind, correct: true, at: AT })));
  expect(await steps()).toBe('done todo todo todo');

  // These are the three blocks that the unit step of the day names; the unit has more.
  for (const block of ['words', 'grammar', 'listen']) await pass(block);
  const { sessionId } = await samples.conversation.start('cafe_order');
  // Ended without a turn, so the speaking step stays as it was.
  await samples.conversation.end(sessionId);
  expect(await steps()).toBe('done done todo todo');

  await talkAbout('cafe_order');
  expect(await steps()).toBe('done done done done');
  expect((await samples.path.today()).summary).toMatchObject({ blocksDone: 3, wordsReviewed: due.length });
  const { skills, microSkills } = await samples.microSkills.map();
  // 18 minutes come with the sample skill map; the other 4 are those of the passed blocks whose
  // skill is listening.
  expect(skills[0]).toMatchObject({ id: 'listening', minutesWeek: 18 + 4 });
  // The sample starts this skill as "new" with 0 attempts. One graded block that touches it makes
  // one attempt.
  expect(microSkills.find(({ id }) => id === 'G.plural_s')).toMatchObject({ status: 'learning', attempts: 1 });
});

it('moves on to the next unit when every block is passed, not when one was only tried', async () => {
  // Gives the state and the number of finished blocks for the units that aren't locked, for
  // instance "open 0".
  const playable = async () =>
    (await samples.path.overview()).topics[0]?.units.flatMap(({ state, blocksDone }) =>
      state === 'locked' ? [] : `${state} ${blocksDone}`,
    );
  const blocks = async () => (await samples.path.unit('num_11_20')).blocks;
  const others = (await blocks()).filter(({ id }) => id !== 'quiz');
  for (const { id } of others) await pass(id);
  // One answer is enough for a score of 0.2 but not for a pass. The score is shown, while the
  // block stays to do and isn't counted in the unit.
  await samples.blocks.submit('num_11_20', 'quiz', 'quiz', { answers: { 1: 'C' } }, 1);
  expect((await blocks()).find(({ id }) => id === 'quiz')).toMatchObject({ state: 'todo', score: 0.2 });
  expect(await playable()).toEqual([`current ${others.length}`, 'open 0']);
  // A later pass lifts the earlier try, since `noteBlock` keeps the higher score and a pass once
  // given. With it the unit is done and the next one goes from open to current.
  await pass('quiz');
  expect(await playable()).toEqual([`done ${others.length + 1}`, 'current 0']);
  expect((await samples.path.stage('foundation')).topics).toMatchObject([{ unitsDone: 1 }]);
  const [film] = await samples.vocab.scenes('film');
  expect((await samples.vocab.scene(film?.id ?? '')).units.map(({ done }) => done)).toEqual([false, true]);
});

it('lists on its stages only what the sample exam can open', async () => {
  const [core, goal] = await Promise.all([samples.path.stage('core'), samples.path.stage('goal')]);
  for (const { id, skill } of [...core.examLessons, ...goal.lessons]) {
    expect(await samples.exam.lesson('ielts', id)).toMatchObject({ skill });
  }
  const start = () => samples.exam.startAttempt('ielts', goal.mocks[0]?.itemId ?? '');
  // Starting the same test twice gives the attempt that is already open, not a second one.
  expect((await start()).id).toBe((await start()).id);
});

it('marks what was done in the exam on the stages that list it', async () => {
  const finish = async (itemId: string) =>
    samples.exam.finish('ielts', (await samples.exam.startAttempt('ielts', itemId)).id);
  await finish('w.01');
  await finish('mock.r.02');
  const [core, goal] = await Promise.all([samples.path.stage('core'), samples.path.stage('goal')]);
  // Two finished items show up in both lists, the first and third entries of each.
  expect(core.examLessons.map(({ state }) => state)).toEqual(['done', 'todo', 'done', 'todo']);
  expect(goal.lessons.map(({ state }) => state)).toEqual(['done', 'todo', 'done']);
});

it('counts for the skill map what was answered outside the units', async () => {
  const attempts = async (skill: string) =>
    (await samples.microSkills.map()).microSkills.find(({ id }) => id === skill)?.attempts ?? 0;
  const before = await attempts('G.plural_s');
  await samples.practiceGen.submit('sample_g_plural_s_choose', { x1: 'chairs' }, 1);
  await samples.reviewQueue.relearn('plural_s', { exercises: {}, spoke: false, text: null }, 1);
  // One attempt from the practice set and one from relearning. The latter is sent empty and counts
  // all the same, because `noteScores` asks whether something was graded, not whether it was
  // right.
  expect(await attempts('G.plural_s')).toBe(before + 2);
});

it('keeps nothing of one learner for the next', async () => {
  await samples.scenarios.deleteCustom('c1');
  expect(await samples.scenarios.listCustom()).toEqual([]);
  expect(await createSampleServices().scenarios.listCustom()).toHaveLength(1);
});

it('reviews the sentence that a speaking result has added, until it is answered', async () => {
  // The sentence is found by a word in it, as its id isn't known before the grading.
  const due = async () => (await samples.vocab.today()).grammarReviews.filter(({ said }) => said.includes('shop'));
  const { mocks } = await samples.path.stage('goal');
  const { id, sections } = await samples.exam.startAttempt('ielts', mocks[0]?.itemId ?? '');
  expect(await due()).toEqual([]);
  await samples.exam.gradeSpeaking('ielts', id, sections.find(({ skill }) => skill === 'speaking')?.key ?? '');
  const wordId = (await due())[0]?.id ?? '';
  expect(await samples.vocab.say(wordId, 'frame', {} as Take)).toMatchObject({ text: 'there are plenty of shops' });
  await samples.vocab.submitReviews([{ wordId, rating: 'good', mode: 'say', at: AT }]);
  // The card leaves the review by its id, which `submitReviews` has put among the reviewed words.
  expect(await due()).toEqual([]);
});

it('proposes on the today tab what is still to do', async () => {
  const next = async () => (await samples.today.today()).steps?.find(({ status }) => status === 'current');
  const { newWords, reviewWords, grammarReviews } = await samples.vocab.today();
  const answer = (cards: { id: string }[]) =>
    samples.vocab.submitReviews(cards.map(({ id }) => ({ wordId: id, rating: 'good', mode: 'say', at: AT })));
  const due = [...reviewWords, ...grammarReviews];
  expect(await next()).toMatchObject({ kind: 'review', count: due.length });
  await answer(due);
  // A finished step keeps the number that was done and doesn't fall to 0 with the reviews due.
  expect((await samples.today.today()).steps?.[0]).toMatchObject({ status: 'done', count: due.length });
  expect(await next()).toMatchObject({ kind: 'vocab', words: newWords.length });
  await answer(newWords);
  expect(await next()).toMatchObject({ kind: 'listening' });
  // Talking about another scenario moves nothing: listening is still current here, and the
  // conversation about the airport is still asked for afterwards.
  await talkAbout('free_hobbies');
  expect(await next()).toMatchObject({ kind: 'listening' });
  const { listening } = await samples.content.load();
  // Asking for the sound of a text is what marks it as heard; the step is finished after the texts
  // of the listening part were asked for.
  for (const { text } of listening.items) await samples.tts.sampleUrl(text);
  expect(await next()).toMatchObject({ kind: 'conversation', scenarioId: 'airport' });
  await talkAbout('airport');
  expect(await next()).toBeUndefined();
});

it('calls a topic finished once all that it can play is done, and keeps a check open that was begun', async () => {
  const state = async () => (await samples.checks.next()).topics[0]?.state;
  expect(await state()).toBe('todo');
  // A check that was begun is due even though the units of its topic aren't done; finishing it
  // takes that away again.
  const { id } = await samples.checks.start('topic', 'numbers');
  expect(await state()).toBe('due');
  await samples.checks.finish(id);
  for (const unit of ['num_11_20', 'ordinals_1']) {
    // Checked before each of the two units, so one finished unit alone must not make the check
    // due.
    expect(await state()).toBe('todo');
    for (const block of (await samples.path.unit(unit)).blocks) await pass(block.id, unit);
  }
  expect(await state()).toBe('due');
});

it('names the same language everywhere, also one that only the device remembers', async () => {
  // The samples were already made in `beforeEach`, so the target has to be read at each call and
  // not when they are built.
  setTarget('es');
  expect((await samples.today.today()).target).toBe('es');
  expect((await samples.enrollment.list()).items.map(({ target }) => target)).toEqual(['en', 'es']);
  // The target is kept outside the samples and `beforeEach` doesn't reset it, so it is put back
  // here.
  setTarget('en');
});
