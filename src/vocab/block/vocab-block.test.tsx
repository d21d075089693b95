/*
 * Plays vocabulary blocks through their screens, from the first card to the summary, and checks
 * three things: what is submitted, what draft is saved and which reviews reach the gateway. Most
 * tests mount a block in a host with a mocked submit and save, and pause it by leaving, unmounting
 * and passing the last saved draft to a new host. The central rule is that a word is reviewed
 * once, however often its block is left, retried or covered by another lesson.
 */
import { router } from 'expo-router';
import { act, screen } from 'expo-router/testing-library';
import * as v from 'valibot';
import { BlockRunnerScreen } from '@/blocks/runner/block-runner-screen';
import { holdMicrophone, hostKind, resultOf, tap } from '@/blocks/testing/host-kind';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { blockResponse } from '@/services/http/path/blocks.records';
import { useTextParams } from '@/shell/navigation/route-params';
import { reviewSender } from '@/shell/sender/review-sender';
import { newLearner } from '@/shell/sender/testing';
import { dropSession } from '@/shell/session-end';
import { Empty, madeUp, open, pass } from '@/shell/testing/walk';
import { leaveLesson } from '../lesson/lesson-sending';
import { SayScreen } from '../lesson/steps/say-screen';
import { WordCardScreen } from '../lesson/steps/word-card-screen';
import { spoken, wordOf } from '../lesson/testing';
import { readVocabDraft } from './draft';
import { VocabBlock } from './vocab-block';

/**
 * The block leads to these screens or is covered by them, so they are mounted for real and share
 * the lesson store with it.
 */
const routes = {
  'vocab/say': () => <SayScreen practiceId={useTextParams().word} />,
  'vocab/card': () => <WordCardScreen {...useTextParams()} />,
};
/**
 * "tea" is listed twice by default, yet the tests expect it to be asked and submitted once.
 */
const openBlock = (fields: object = {}, initial: unknown = null) =>
  hostKind(VocabBlock, { kind: 'vocab', words: ['tea', 'milk', 'tea'], ...fields }, { initial, routes });

async function go(move: () => void) {
  act(move);
  await pass(1000);
}
/**
 * Goes from the word's card to its pictures and taps the meanings in turn. The last one has to be
 * right for the block to go on: pick('RICE', 'MILK') is a miss and then a hit for milk.
 */
async function pick(...meanings: string[]) {
  await tap('Continue');
  for (const meaning of meanings) await tap(meaning, 'radio');
}

let gateway: ReturnType<typeof newLearner>;
// A new learner for each test, so that gateway.taken starts without reviews. Every word brings
// rice in its pool, which gives the tests a wrong option to tap.
beforeEach(() => {
  gateway = newLearner();
  jest.spyOn(services.vocab, 'word').mockImplementation(async (id) => ({ word: wordOf(id), pool: [wordOf('rice')] }));
  jest.spyOn(services.vocab, 'say').mockResolvedValue(spoken('good'));
});

it('plays words and word partners, and sends the reviews once the answer is accepted', async () => {
  // The second phrase has no blank and no choices, so it is listed but not practised, and only
  // "make tea" is submitted.
  const collocations = [
    { text: 'make tea', blank: '___ tea', choices: ['do', 'make'] },
    { text: 'cold milk', blank: null, choices: [] },
  ];
  const { submit } = await openBlock({ collocations });
  await pick('TEA');
  // Closing the say screen leaves the block its lesson.
  await tap('Try saying it');
  await tap('Leave lesson');
  await tap('Try saying it');
  await holdMicrophone();
  await tap('Next');
  await tap('Next word');
  await pick('RICE', 'MILK');
  await tap('See the word partners');
  await tap('Practise choosing the right word');
  await tap('do');
  screen.getByText('Not quite. The phrase uses “make”.');

  // The phrase is graded right here so that the title proves it isn't counted: w0 right and w1
  // wrong make 1 of 2, where counting the phrase would give 2 of 3.
  const items = [true, false, true].map((correct, n) => ({ key: n < 2 ? `w${n}` : 'colloc:0', correct }));
  submit.mockResolvedValue(resultOf({ items }));
  await tap('Finish words');
  screen.getByText('1 of 2 words chosen right first time');
  expect(submit).toHaveBeenLastCalledWith({
    words: [
      { id: 'tea', correct: true },
      { id: 'milk', correct: false },
    ],
    collocations: [{ text: 'make tea', choice: 'do' }],
  });
  await go(router.back);
  // Saying the word well lifted tea to "good". Milk was picked but not said, and a pick by itself
  // is reviewed as "hard".
  expect(gateway.taken).toEqual(['tea good say', 'milk hard pick']);
});

it.each([
  ['the app is closed', dropSession],
  ['the block is left', router.back],
])('reviews what was picked, though its answer got lost, when %s', async (_what, end) => {
  const { submit } = await openBlock({ words: ['tea'] });
  submit.mockRejectedValue(new ServiceError('network'));
  await pick('TEA');
  // Both attempts to submit fail, and neither may send the review. It goes out when the lesson
  // ends, whichever way that happens.
  await tap('Finish words');
  await tap('Finish words');
  expect(gateway.taken).toEqual([]);
  act(end);
  await reviewSender.flush();
  expect(gateway.taken).toEqual(['tea hard pick']);
});

it('reviews each word once, though the block is left twice without a connection', async () => {
  gateway.post.mockRejectedValue(new ServiceError('network'));
  const first = await openBlock();
  // Opening a block saves nothing by itself; the first draft comes from a step that the learner
  // takes.
  expect(first.save).not.toHaveBeenCalled();
  await pick('TEA');
  await go(router.back);
  screen.unmount();

  // The draft brings back tea as already picked, so "Next word" is there at once. A word with a
  // result in the draft also counts as reviewed, which keeps this visit from queueing tea again.
  const second = await openBlock({}, first.save.mock.lastCall[0]);
  await tap('Next word');
  await go(router.back);
  screen.unmount();

  await openBlock({}, second.save.mock.lastCall[0]);
  await pick('MILK');
  await tap('Finish words');
  await go(router.back);
  // Until now every post has failed. Once the gateway accepts them, the reviews held back by all
  // three visits go out together, and each word must be among them just once.
  gateway.post.mockImplementation(gateway.take);
  await leaveLesson();
  expect(gateway.taken).toEqual(['tea hard pick', 'milk hard pick']);
});

it('speaks of loading, not of an answer, when a word does not load', async () => {
  // Only the first request fails, but the words are loaded together, so one failure is enough to
  // keep the block from starting.
  jest.spyOn(services.vocab, 'word').mockRejectedValueOnce(new ServiceError('server_error'));
  await openBlock();
  screen.getByText('Could not load this block. Try again later.');
});

it('goes on after another lesson was played above it', async () => {
  const { submit } = await openBlock({ words: ['tea'] });
  await pick('TEA');
  // The card of another word starts a lesson of its own and takes the place of the block's in the
  // store. On return the block starts its lesson again with the results it had, so tea is still
  // right and isn't reviewed twice.
  await go(() => router.push('/vocab/card?word=fish'));
  await go(router.back);
  await tap('Finish words');
  expect(submit).toHaveBeenCalledWith({ words: [{ id: 'tea', correct: true }] });
  expect(gateway.taken).toEqual(['tea hard pick']);
});

it('reviews a word once, though its block is opened a second time above itself', async () => {
  const block = { kind: 'vocab', words: ['tea', 'milk'], id: 'b', unit: 'u', minutes: 1, skill: null };
  // The block passes through the real response schema, so the runner gets it in the shape that the
  // service would deliver.
  jest
    .spyOn(services.blocks, 'get')
    .mockResolvedValue(v.parse(blockResponse, { ...block, grading: 'machine', layer: null }));
  await open({ index: Empty, block: () => <BlockRunnerScreen unitId="u" blockId="b" />, ...routes }, '/block');
  await pick('TEA');
  await tap('Next word');
  // As a film's link to the words of its unit does.
  await go(() => router.push(madeUp('/block?again=1')));
  await tap('Continue');
  await pick('MILK');
  await go(router.back);
  // The visit below goes on from there.
  await tap('Continue');
  await tap('Finish words');
  await go(router.back);
  expect(gateway.taken).toEqual(['tea hard pick', 'milk hard pick']);
});

it('offers another try to those who didn’t pass, and reviews no word for it', async () => {
  const { submit, onDone } = await openBlock({ words: ['tea'] });
  // Only the first answer fails to pass. The second is accepted, so the offer of another try has
  // to be gone afterwards.
  submit.mockResolvedValueOnce(resultOf({ passed: false }));
  await pick('RICE', 'TEA');
  await tap('Finish words');
  await tap('Try again');
  await pick('TEA');
  await tap('Finish words');
  // The new try is judged by itself: RICE was tapped first in the earlier one, but here TEA comes
  // first and counts as correct.
  expect(submit).toHaveBeenLastCalledWith({ words: [{ id: 'tea', correct: true }] });
  expect(screen.queryByText('Try again')).toBeNull();
  await tap('Continue');
  expect(onDone).toHaveBeenCalledTimes(1);
  expect(gateway.taken).toEqual(['tea hard pick']);
});

it('asks every word of another try, also after a pause or another lesson, and reviews none again', async () => {
  const first = await openBlock();
  first.submit.mockResolvedValueOnce(resultOf({ passed: false }));
  await pick('RICE', 'TEA');
  await tap('Next word');
  await pick('MILK');
  await tap('Finish words');
  await tap('Try again');
  // The other lesson interrupts the second try before it has any result, so the block must come
  // back to that try and not to the answers of the first.
  await go(() => router.push('/vocab/card?word=fish'));
  await go(router.back);
  await pick('TEA');
  await tap('Next word');
  await tap('Continue');
  await go(router.back);
  screen.unmount();

  const second = await openBlock({}, first.save.mock.lastCall[0]);
  // Milk was picked in the first try but not yet in this one, so the block can't be finished
  // before it is picked again.
  expect(screen.queryByText('Finish words')).toBeNull();
  await tap('RICE', 'radio');
  await tap('MILK', 'radio');
  await tap('Finish words');
  // The reverse of the first try, in which tea was missed and milk was right. This shows that
  // nothing of the earlier answers is submitted.
  expect(second.submit).toHaveBeenCalledWith({
    words: [
      { id: 'tea', correct: true },
      { id: 'milk', correct: false },
    ],
  });
  await go(router.back);
  expect(gateway.taken).toEqual(['tea hard pick', 'milk hard pick']);
});

it('counts in a check the first answer, also after a pause', async () => {
  const check = { words: ['tea'], collocations: [{ text: 'make tea', blank: '___ tea', choices: ['do', 'make'] }] };
  // Leaves a visit and returns the options for the next one. As it is awaited among the arguments
  // of hostKind, the old block is unmounted before the new one is mounted.
  const leave = async ({ save }: { save: jest.Mock }) => {
    await go(router.back);
    screen.unmount();
    return { isSingleTry: true, initial: save.mock.lastCall[0] };
  };
  const first = await hostKind(VocabBlock, { kind: 'vocab', ...check }, { isSingleTry: true, routes });
  await pick('RICE');
  const second = await hostKind(VocabBlock, { kind: 'vocab', ...check }, await leave(first));
  // TEA is right, but the draft remembers the miss on RICE from the visit before, so the word is
  // submitted as wrong.
  await tap('TEA', 'radio');
  await tap('See the word partners');
  await tap('Practise choosing the right word');
  await tap('do');
  const { submit } = await hostKind(VocabBlock, { kind: 'vocab', ...check }, await leave(second));
  await tap('See the word partners');
  await tap('Practise choosing the right word');
  // The phrase isn't asked again: "do" came back with the draft, so the block can be finished at
  // once.
  await tap('Finish words');
  expect(submit).toHaveBeenCalledWith({
    words: [{ id: 'tea', correct: false }],
    collocations: [{ text: 'make tea', choice: 'do' }],
  });
});

it('takes what is usable of a draft', () => {
  const tea = { pickTries: 1, sayLevel: null, frameOk: null, frameFailed: false };
  const none = { sent: [], missed: 0, chosen: {} };
  const read = (stored: unknown) => readVocabDraft(stored, [{ id: 'tea' }, { id: 'milk' }]);
  // "gone" is no word of this block and "x" is no result, so both are dropped while tea is kept.
  expect(read({ i: 1, kind: 'pick', results: { tea, gone: tea, milk: 'x' } })).toEqual({
    i: 1,
    kind: 'pick',
    results: { tea },
    ...none,
  });
  // Place 5 lies outside the two words, so the block begins at its first card and the stored
  // "pick" is dropped with the place. A bad field inside a result falls back alone: pickTries
  // becomes 0 and tea stays.
  expect(read({ i: 5, kind: 'pick', results: { tea: { pickTries: 'x' } } })).toMatchObject({
    i: 0,
    kind: 'card',
    results: { tea: { pickTries: 0 } },
  });
  expect(read('nonsense')).toEqual({ i: 0, kind: 'card', results: {}, ...none });
});
