import { router } from 'expo-router';
import { act, screen } from 'expo-router/testing-library';
import { holdMicrophone, hostKind, resultOf, tap } from '@/blocks/testing/host-kind';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { useTextParams } from '@/shell/navigation/route-params';
import { newLearner } from '@/shell/sender/testing';
import { pass } from '@/shell/testing/walk';
import { leaveLesson } from '../lesson/lesson-sending';
import { SayScreen } from '../lesson/steps/say-screen';
import { WordCardScreen } from '../lesson/steps/word-card-screen';
import { spoken, wordOf } from '../lesson/testing';
import { readVocabDraft } from './draft';
import { VocabBlock } from './vocab-block';

const routes = {
  'vocab/say': () => <SayScreen practiceId={useTextParams().word} />,
  'vocab/card': () => <WordCardScreen {...useTextParams()} />,
};
const openBlock = (fields: object = {}, initial: unknown = null) =>
  hostKind(VocabBlock, { kind: 'vocab', words: ['tea', 'milk', 'tea'], ...fields }, { initial, routes });

async function go(move: () => void) {
  act(move);
  await pass(1000);
}
async function pick(...meanings: string[]) {
  await tap('Continue');
  for (const meaning of meanings) await tap(meaning, 'radio');
}

let gateway: ReturnType<typeof newLearner>;
beforeEach(() => {
  gateway = newLearner();
  jest.spyOn(services.vocab, 'word').mockImplementation(async (id) => ({ word: wordOf(id), pool: [wordOf('rice')] }));
  jest.spyOn(services.vocab, 'say').mockResolvedValue(spoken('good'));
});

it('plays words and word partners, and sends the reviews once the answer is accepted', async () => {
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

  const items = [true, false, true].map((correct, n) => ({ key: n < 2 ? `w${n}` : 'colloc:0', correct }));
  submit.mockRejectedValueOnce(new ServiceError('network')).mockResolvedValue(resultOf({ items }));
  await tap('Finish words');
  expect(gateway.taken).toEqual([]);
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
  expect(gateway.taken).toEqual(['tea good say', 'milk hard pick']);
});

it('reports each word once, though the block is left twice without a connection', async () => {
  gateway.post.mockRejectedValue(new ServiceError('network'));
  const first = await openBlock();
  expect(first.save).not.toHaveBeenCalled();
  await pick('TEA');
  await go(router.back);
  screen.unmount();

  const second = await openBlock({}, first.save.mock.lastCall[0]);
  await tap('Next word');
  await go(router.back);
  screen.unmount();

  await openBlock({}, second.save.mock.lastCall[0]);
  await pick('MILK');
  await tap('Finish words');
  await go(router.back);
  gateway.post.mockImplementation(gateway.take);
  await leaveLesson();
  expect(gateway.taken).toEqual(['tea hard pick', 'milk hard pick']);
});

it('speaks of loading, not of an answer, when a word does not load', async () => {
  jest.spyOn(services.vocab, 'word').mockRejectedValueOnce(new ServiceError('server_error'));
  await openBlock();
  screen.getByText('Could not load this block. Try again later.');
});

it('goes on after another lesson was played above it', async () => {
  const { submit } = await openBlock({ words: ['tea'] });
  await pick('TEA');
  await go(() => router.push('/vocab/card?word=fish'));
  await go(router.back);
  await tap('Finish words');
  expect(submit).toHaveBeenCalledWith({ words: [{ id: 'tea', correct: true }] });
  expect(gateway.taken).toEqual(['tea hard pick']);
});

it.each([
  [
    { i: 5, kind: 'pick', results: { a: { pickTries: 1 } }, sent: ['a', 3] },
    { i: 0, kind: 'card', tries: undefined, sent: ['a'] },
  ],
  [
    { i: 0, kind: 'pick', results: { a: { pickTries: 'x' } }, sent: 'a' },
    { i: 0, kind: 'pick', tries: 0, sent: [] },
  ],
  ['nonsense', { i: 0, kind: 'card', tries: undefined, sent: [] }],
])('takes what is usable of the draft %j', (stored, wanted) => {
  const { results, ...rest } = readVocabDraft(stored, ['a']);
  expect({ ...rest, tries: results.a?.pickTries }).toEqual(wanted);
});
