/*
 * Tests the writing block from typing to result: word counts and drafts, one rewrite with a
 * failure on the way, a rewrite taken up from a draft, and the wording when the service finds a
 * text too short. `hostKind` renders the block and returns its mocked callbacks. A reply has to be
 * queued on `submit` before the press that uses it.
 */
import { fireEvent, screen } from 'expo-router/testing-library';
import { ServiceError } from '@/services/errors';
import { pass, press } from '@/shell/testing/walk';
import { hostKind, resultOf } from '../../testing/host-kind';
import { WriteBlock } from './write-block';

/**
 * Small limits, so that a few letters are enough to pass either end.
 */
const BLOCK = { kind: 'write', prompt: 'Your day?', format: 'sentences', min_words: 3, max_words: 5 } as const;
const feedback = (criteria: object[]) => ({
  summary: '',
  rewrite: true,
  fixes: [{ wrong: 'goes', right: 'go', why: 'No -s after I.' }],
  criteria,
});
/**
 * `rewrite: true` in this feedback is what lets the block offer a second try.
 */
const FIRST = resultOf({
  attempt_id: 'a1',
  score: 0.6,
  feedback: feedback([
    { id: 'task', score: 0.5 },
    { id: 'grammar', score: 0.5 },
  ]),
});
const type = (text: string) => fireEvent.changeText(screen.getByLabelText('Writing box'), text);

// Each row holds the typed text, the line shown under the box, whether it can be sent, and the
// draft saved. Blank text is saved as null; other text keeps its spaces.
it.each([
  ['  ', '0 words (at least 3)', false, null],
  ['I go ', '2 words (at least 3)', false, { text: 'I go ' }],
  ['我去學校', '4 words (at least 3)', true, { text: '我去學校' }],
  ['a b c d e f', '6 words, longer than the 5 the task asks for', true, { text: 'a b c d e f' }],
])('counts and keeps "%s"', async (text, line, canSend, draft) => {
  // A draft whose text isn't a string is read as empty, so the block opens with a blank box.
  const { submit, save } = await hostKind(WriteBlock, BLOCK, { initial: { text: 7 } });
  type(text);
  screen.getByText(line);
  expect(save).toHaveBeenLastCalledWith(draft);
  await press('Send');
  expect(submit).toHaveBeenCalledTimes(canSend ? 1 : 0);
});

it('takes one rewrite, keeps it through a failure, and compares it with the first try', async () => {
  const { submit, onDone, save } = await hostKind(WriteBlock, BLOCK, { initial: { text: ' I goes home ' } });
  submit.mockResolvedValueOnce(FIRST);
  await press('Send');
  await pass(500);
  await press('Write it again');
  await pass(500);
  // The spaces around the draft were cut when it was sent, and the rewrite starts from the sent
  // text.
  screen.getByDisplayValue('I goes home');
  screen.getByText('1. goes → go');
  type('I go home');
  const before = { attemptId: 'a1', score: 0.6, fixes: [{ wrong: 'goes', right: 'go' }] };
  expect(save).toHaveBeenLastCalledWith({ text: 'I go home', before: expect.objectContaining(before) });
  // The service may ask for more than the block does: 3 words are enough for the button, but fall
  // short of the 40 in this error.
  submit.mockRejectedValueOnce(new ServiceError('too_short', '', { min_words: 40 }));
  await press('Send the rewrite');
  screen.getByText('Write at least 40 words.');

  const criteria = [
    { id: 'task', score: 0.75 },
    { id: 'style', score: 1 },
  ];
  const second = resultOf({ attempt_id: 'a2', score: 0.8, feedback: feedback(criteria) });
  submit.mockResolvedValueOnce(second);
  await press('Send the rewrite');
  await pass(500);
  // The failed rewrite and its repeat carry the same `rewriteOf`, so a failure doesn't turn the
  // text back into a first try.
  expect(submit.mock.calls.map(([answer]) => answer)).toEqual([
    { text: 'I goes home', rewriteOf: null },
    { text: 'I go home', rewriteOf: 'a1' },
    { text: 'I go home', rewriteOf: 'a1' },
  ]);
  // The task criterion is in both tries and shows two scores, style has just the new one, and
  // grammar, which the second result lacks, has no row.
  screen.getByLabelText(/^Does the task.*50%.*75%/);
  screen.getByLabelText(/^style\D*100%$/);
  expect(screen.queryByText('Grammar')).toBeNull();
  expect(screen.queryByText('Write it again')).toBeNull();
  await press('Continue');
  expect(onDone).toHaveBeenCalledWith(second);
});

it('takes up a rewrite that was left', async () => {
  // The draft counts as a rewrite because `before` fits the schema, for which an empty `criteria`
  // is enough.
  const before = { attemptId: 'a1', score: 0.6, fixes: [{ wrong: 'goes', right: 'go' }], criteria: [] };
  const { submit } = await hostKind(WriteBlock, BLOCK, { initial: { text: 'I go home', before } });
  screen.getByText('1. goes → go');
  await press('Send the rewrite');
  expect(submit).toHaveBeenCalledWith({ text: 'I go home', rewriteOf: 'a1' });
  screen.getByText('Your rewrite');
});

it('asks for more where the gateway counts fewer words than are shown', async () => {
  const { submit } = await hostKind(WriteBlock, BLOCK, { initial: { text: '我去學校' } });
  // The text is shown as 4 words, over this minimum of 3, so the plain "at least 3" would make no
  // sense to the learner.
  submit.mockRejectedValueOnce(new ServiceError('too_short', '', { min_words: 3 }));
  await press('Send');
  screen.getByText(/Write a little more/);
});

it('offers no rewrite where one try counts', async () => {
  // The feedback in `FIRST` asks for a rewrite, and `isSingleTry` has to outweigh it.
  const { submit } = await hostKind(WriteBlock, BLOCK, { isSingleTry: true, initial: { text: 'I goes home' } });
  submit.mockResolvedValueOnce(FIRST);
  await press('Send');
  screen.getByText('No -s after I.');
  expect(screen.queryByText('Write it again')).toBeNull();
});
