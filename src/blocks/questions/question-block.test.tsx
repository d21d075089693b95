/*
 * Tests the quiz, reading and listening blocks, and through them the question form they share:
 * checking, drafts, failures, second tries and playing sound. `hostKind` renders a block with
 * mocked callbacks and, where given, a stored draft. `pass` lets time go by for the views and the
 * fake sound, so its place between the steps matters.
 */
import { fireEvent, screen } from 'expo-router/testing-library';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { BlockResult } from '@/services/http/path/blocks.records';
import { later, pass, press } from '@/shell/testing/walk';
import { ListenBlock } from '../kinds/listen/listen-block';
import { QuizBlock } from '../kinds/quiz/quiz-block';
import { ReadBlock } from '../kinds/read/read-block';
import { hostKind, resultOf } from '../testing/host-kind';

/**
 * Gives id A to tea and B to milk.
 */
const options = ['tea', 'milk'].map((text, index) => ({ id: 'AB'[index], text }));
/**
 * One choice and two gaps. The third question has no stem, so its field is labeled with the
 * question number instead.
 */
const questions = [
  { n: 1, type: 'choice', ui: 'options', stem: 'Drink?', options },
  { n: 2, type: 'gap', ui: 'gap', stem: 'Place?', word_limit: 1 },
  { n: 3, type: 'gap', ui: 'gap' },
];
const QUIZ = { kind: 'quiz', questions } as const;
/**
 * Finds the field by its placeholder, so it needs a block with exactly one open gap.
 */
const type = (text: string) => fireEvent.changeText(screen.getByPlaceholderText('Type your answer'), text);
const hasButton = (name: string) => screen.queryByRole('button', { name }) !== null;

// Some tests spy on the shared `services.audio`; without this their fake sound would stay for the
// next test.
afterEach(() => jest.restoreAllMocks());

it('checks part of the answers once, holds them still meanwhile, and explains each', async () => {
  const { submit, save } = await hostKind(QuizBlock, QUIZ);
  const field = screen.getByLabelText('Place?');
  // Spaces don't count as an answer: nothing can be checked and no draft is saved.
  fireEvent.changeText(field, '  ');
  expect(screen.getByRole('button', { name: 'Check' })).toBeDisabled();
  expect(save).not.toHaveBeenCalled();
  fireEvent.changeText(field, 'cafe');
  await press('A. tea', 'radio');
  screen.getByText('1 question left unanswered');

  // Keeps the grading open, so that the steps below run while the answers are on their way.
  const graded = later<BlockResult>();
  submit.mockReturnValue(graded.promise);
  await press('Check');
  // This second press, the other option and the new text must all come to nothing: the one call
  // holds what was shown at the first press.
  await press('Check');
  await press('B. milk', 'radio');
  fireEvent.changeText(field, 'school');
  expect(submit.mock.calls).toEqual([[{ answers: { 1: 'A', 2: 'cafe' } }]]);
  expect(save).toHaveBeenLastCalledWith({ answers: { 1: 'A', 2: 'cafe' } });

  // A wrong choice, a gap that lacks an accent, a gap left blank, and an item that belongs to no
  // question but still counts in "1 of 4 correct".
  const items = [
    { key: 1, correct: false, given: 'A', answer: 'B' },
    { key: 2, correct: false, given: 'cafe', answer: 'café', hint: { code: 'marks_missing' } },
    { key: 3, correct: false, answer: 'noon', explain: 'She says so.' },
    { key: 'extra', correct: true },
  ];
  await graded.arrive(resultOf({ passed: false, items }));
  // The choice has no such line, as its right option is marked in the list itself.
  expect(screen.getAllByText(/^Answer: /).map(({ props }) => props.children)).toEqual(['Answer: café', 'Answer: noon']);
  for (const line of [/a mark \(accent\)/, /left this one blank/, 'She says so.', '1 of 4 correct', /^Not passed/]) {
    screen.getByText(line);
  }
  // A was chosen and is wrong, B is the answer; the hints come in the order of the options.
  expect(screen.getAllByRole('radio').map(({ props }) => props.accessibilityHint)).toEqual(['Not quite', 'Correct']);
});

it('keeps the answers through a failure, and goes on with the result of the newest try', async () => {
  const block = { kind: 'quiz', questions: [questions[0], questions[1]] } as const;
  // The block offers just A and B, so restoring drops this answer and keeps the one for the gap.
  const choiceThatIsGone = 'C';
  const initial = { answers: { 1: choiceThatIsGone, 2: 'park' } };
  const { submit, onDone } = await hostKind(QuizBlock, block, { initial });
  submit.mockRejectedValueOnce(new ServiceError('network'));
  await press('Check');
  screen.getByText(/^No connection/);
  await press('Check');
  expect(submit).toHaveBeenLastCalledWith({ answers: { 2: 'park' } });
  expect(screen.queryByText(/^No connection/)).toBeNull();
  await pass(500);
  await press('Try again');
  // A second try starts with empty fields, not with the answers of the first.
  expect(screen.queryByDisplayValue('park')).toBeNull();
  await pass(500);
  type('zoo');
  // This id lets the last line tell the newest result from the first one.
  submit.mockResolvedValue(resultOf({ attempt_id: 'a2' }));
  await press('Check');
  await pass(500);
  await press('Continue');
  expect(onDone.mock.lastCall[0].attemptId).toBe('a2');
});

it('offers no second try where one counts, and reads an unknown format as an article', async () => {
  const layer = { exam: 'ielts', chosen: true };
  const block = { kind: 'read', format: 'poster', paragraphs: [{ text: 'Open.' }], questions, layer } as const;
  // The stored answer to question 1 is enough to enable the check.
  await hostKind(ReadBlock, block, { isSingleTry: true, initial: { answers: { 1: 'A' } } });
  screen.getByText('Article');
  screen.getByText('IELTS question types');
  await press('Check');
  expect([hasButton('Continue'), hasButton('Try again')]).toEqual([true, false]);
});

it('plays a conversation line by line until it is stopped or checked, and shows its text only afterwards', async () => {
  // Each sample takes a second and then ends by itself.
  const playSample = jest
    .spyOn(services.audio, 'playSample')
    .mockImplementation(() => new Promise((resolve) => setTimeout(() => resolve('ended'), 1000)));
  const lines = [{ text: 'One', audio_url: 'https://a.test/1' }, { text: 'Two' }, { text: 'Three' }];
  await hostKind(ListenBlock, { kind: 'listen', lines, questions }, { initial: { answers: { 1: 'A' } } });
  await press('Listen');
  // By now the first line has ended and the second is playing, so the stop falls in the middle of
  // the conversation.
  await pass(1500);
  await press('Stop');
  await press('Listen again');
  screen.getByText('Played 2 times');
  expect(hasButton('Show transcript')).toBe(false);
  await press('Check');
  // Long enough for the remaining lines to be played, had the check not stopped the sound.
  await pass(5000);
  // Listening again starts over at the first line, and the third is reached neither time. A line
  // without a URL passes undefined.
  expect(playSample.mock.calls.map(([text, given]) => [text, given?.url])).toEqual([
    ['One', 'https://a.test/1'],
    ['Two', undefined],
    ['One', 'https://a.test/1'],
  ]);
  await press('Show transcript');
  screen.getByText('Three');
  await press('Try again');
  // The transcript belongs to a graded block, so it goes when the result does.
  expect(screen.queryByText('Three')).toBeNull();
});

// The last column is the number of lines played: `stopped` breaks the run off after the first,
// `failed` goes on to the second.
it.each([
  ['doesn’t play the next line into a call that stopped one', 'stopped', 1],
  ['plays the rest after a line that couldn’t be heard', 'failed', 2],
] as const)('%s', async (_what, end, played) => {
  const playSample = jest.spyOn(services.audio, 'playSample').mockResolvedValueOnce(end).mockResolvedValue('ended');
  await hostKind(ListenBlock, { kind: 'listen', lines: [{ text: 'One' }, { text: 'Two' }], questions });
  await press('Listen');
  await pass(500);
  expect(playSample).toHaveBeenCalledTimes(played);
});

it('takes no answers to a conversation that couldn’t be played, until some of it was heard', async () => {
  // Every sample fails, so the stored answer alone must not enable the check.
  const playSample = jest.spyOn(services.audio, 'playSample').mockResolvedValue('failed');
  await hostKind(
    ListenBlock,
    { kind: 'listen', lines: [{ text: 'One' }], questions },
    { initial: { answers: { 1: 'A' } } },
  );
  await press('Listen');
  await pass(500);
  screen.getByText(/^The words could not be played/);
  expect(screen.getByRole('button', { name: 'Check' })).toBeDisabled();
  // From here on samples end normally, and one heard line is enough to open the check.
  playSample.mockResolvedValue('ended');
  await press('Listen again');
  await pass(500);
  expect(screen.getByRole('button', { name: 'Check' })).toBeEnabled();
});
