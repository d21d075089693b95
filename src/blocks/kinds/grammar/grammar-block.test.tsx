/*
 * Walks through the grammar block as a learner does, by tapping and typing, and checks what it
 * submits and what it saves as a draft. `show` mocks the loading of a point and mounts the block
 * in a test host, whose `submit`, `save` and `onDone` the tests inspect. Where timing matters, a
 * promise from `later` holds a reply back until the test lets it arrive. The last test calls
 * `restoreDraft` directly, without a screen.
 */
import { fireEvent, screen } from 'expo-router/testing-library';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { GrammarCheck, GrammarPoint, SpokenFrame } from '@/services/http/path/grammar.records';
import { later } from '@/shell/testing/walk';
import { holdMicrophone, hostKind, resultOf, tap } from '../../testing/host-kind';
import { GrammarBlock } from './grammar-block';
import { restoreDraft } from './grammar-steps';

/**
 * The least that a point can hold. With nothing to practise, say or write, the block has two
 * steps; each test adds only the parts it needs.
 */
const BARE: GrammarPoint = {
  id: 'p',
  title: 'To be',
  explain: 'Like so.',
  l1Note: null,
  examples: [{ text: 'She is here.', mark: 'is' }],
  exercises: [],
  speak: [],
  write: null,
};
/**
 * The reorder exercise has no options: its chips are the parts of the prompt between the slashes,
 * so 'a teacher' is one chip.
 */
const exercises: GrammarPoint['exercises'] = [
  { id: 'e1', kind: 'choose', prompt: 'I ___', options: ['am', 'is'] },
  { id: 'e2', kind: 'reorder', prompt: 'is / She / a teacher', options: [] },
];
const frame = { frame: 'I am ___', say: 'I am Lan.', audioUrl: null };

/**
 * `initial` is the draft to resume. The mock must stand before the block mounts and asks for its
 * point.
 */
function show(point: Partial<GrammarPoint>, initial: unknown = null, isSingleTry = false) {
  jest.spyOn(services.grammar, 'point').mockResolvedValue({ ...BARE, ...point });
  return hostKind(GrammarBlock, { kind: 'grammar', point: 'p' }, { initial, isSingleTry });
}

it('sends once from the last step that the point has, and again after a failure', async () => {
  const { submit, save, onDone } = await show({});
  // Nothing has been answered yet, so there is no draft to keep.
  expect(save).toHaveBeenLastCalledWith(null);
  await tap('Next');
  screen.getByText('Step 2 of 2 · Understand it');
  submit.mockRejectedValueOnce(new ServiceError('lane_busy'));
  await tap('Next');
  screen.getByText(/The grader is busy/);

  const answer = later();
  submit.mockReturnValue(answer.promise);
  await tap('Try again');
  // The second sending is still under way here, so this tap must not send a third answer.
  await tap('Next');
  await answer.arrive(resultOf());
  // Two calls in all: the one that failed and the retry, with the same answer.
  expect(submit.mock.calls).toEqual(Array(2).fill([{ exercises: {}, spoke: false, text: null }]));
  screen.getByText('Step 2 of 2 · Result');
  await tap('Continue');
  expect(onDone).toHaveBeenCalledWith(resultOf());
});

it('resumes at the first open exercise, holds its answer while it is checked, and keeps it when that fails', async () => {
  const { submit, save } = await show({ exercises }, { step: 'practice', answers: { e1: 'am' } });
  // A second tap on a chip takes it out again: 'is', 'is She', 'She', 'She is', 'She is a
  // teacher'.
  for (const chip of ['is', 'She', 'is', 'is', 'a teacher']) await tap(chip);
  const verdict = later<GrammarCheck>();
  // The value that arrives is dropped; its arrival only sets off the rejection, so the test
  // decides when the check fails.
  jest.spyOn(services.grammar, 'check').mockReturnValue(verdict.promise.then(() => Promise.reject(new Error('lost'))));
  await tap('Check');
  const answers = { e1: 'am', e2: 'She is a teacher' };
  expect(save).toHaveBeenLastCalledWith(expect.objectContaining({ answers }));
  // While the check is under way the chips are held: this tap would otherwise take 'She' out.
  await tap('She');
  screen.getByText('She is a teacher');
  await verdict.arrive({ score: 0, items: [] });
  screen.getByText(/Couldn't check right now/);
  await tap('Next');
  expect(submit).toHaveBeenCalledWith({ exercises: answers, spoke: false, text: null });
});

it('keeps an answer that isn’t checked yet, and goes on with it', async () => {
  // The draft holds a half-built order under `unchecked`, apart from the answers that were already
  // handed in for checking.
  const { save } = await show({ exercises }, { step: 'practice', answers: { e1: 'am' }, unchecked: { e2: 'She is' } });
  await tap('a teacher');
  screen.getByText('She is a teacher');
  const kept = { answers: { e1: 'am' }, unchecked: { e2: 'She is a teacher' } };
  // Without a press on 'Check', e2 stays under `unchecked` even when its order is complete.
  expect(save).toHaveBeenLastCalledWith(expect.objectContaining(kept));
});

it.each([
  ['opens the last exercise once more', false, 'She is a teacher'],
  ['keeps every answer in a check', true, 'a teacher is She'],
])('%s for a learner who comes back after all of them', async (_what, isSingleTry, last) => {
  jest.spyOn(services.grammar, 'check').mockRejectedValue(new ServiceError('network'));
  // Both exercises are answered, e2 in a wrong order, so no open one is left to resume at.
  const draft = { step: 'practice', answers: { e1: 'am', e2: 'a teacher is She' } };
  const { submit } = await show({ exercises }, draft, isSingleTry);
  // Outside a check these taps build a new order from nothing. In a check they must change
  // nothing, and the order from the draft is sent.
  for (const chip of ['She', 'is', 'a teacher']) await tap(chip);
  if (!isSingleTry) await tap('Check');
  await tap('Next');
  expect(submit).toHaveBeenCalledWith({ exercises: { e1: 'am', e2: last }, spoke: false, text: null });
});

it('waits for the verdict on a take, and tells that the learner spoke', async () => {
  const { submit, save } = await show({ speak: [frame, frame] }, { step: 'speak' });
  const verdict = later<SpokenFrame>();
  jest.spyOn(services.grammar, 'speak').mockReturnValue(verdict.promise);
  await holdMicrophone();
  // Skipping now would leave the step before the verdict is in.
  expect(screen.getByRole('button', { name: 'Skip speaking' })).toBeDisabled();
  // The score of 74.6 is shown rounded to 75, and the 'near' structure with a fix asks for the
  // corrected sentence.
  await verdict.arrive({ transcript: 'I Lan', pron: { score: 74.6 }, structure: 'near', fix: 'I am', hintCode: null });
  expect(save).toHaveBeenLastCalledWith(expect.objectContaining({ step: 'speak', spoke: true }));
  screen.getByText('75 · mostly clear');
  screen.getByText('Hold to say the corrected sentence');
  await tap('Next');
  // The second frame starts without the transcript of the first.
  expect(screen.queryByText('You said')).toBeNull();
  await tap('Skip speaking');
  // One take is enough for `spoke`: skipping the second frame doesn't take it back.
  expect(submit).toHaveBeenCalledWith({ exercises: {}, spoke: true, text: null });
});

// Spaces cut 'I am 20 .' into four pieces, yet it falls short of four words and isn't sent. The
// Chinese sentence passes without spaces, and is sent trimmed.
it.each([
  ['I am 20 .', []],
  [' 我是学生 ', ['我是学生']],
])('with four words to write, sends %p as %j', async (text, sent) => {
  const { submit } = await show({ write: { prompt: 'Who?', minWords: 4 } }, { step: 'write' });
  fireEvent.changeText(screen.getByLabelText('Your sentences'), text);
  await tap('Submit');
  expect(submit.mock.calls.map(([answer]) => answer.text)).toEqual(sent);
});

// None of these steps can be resumed: this point has nothing to write, a result isn't restored,
// and 7 is no step. The block then starts at 'see'.
it.each(['write', 'result', 7])('takes from a draft at step %p only what it can use', (step) => {
  // Only e1 survives: 3 isn't text and 'gone' is no exercise of this point. A `spoke` that isn't a
  // boolean becomes false, and a null text becomes ''.
  const saved = { step, answers: { e1: 'am', e2: 3, gone: 'are' }, spoke: 'yes', text: null };
  const restored = { step: 'see', answers: { e1: 'am' }, spoke: false, text: '' };
  expect(restoreDraft(saved, { ...BARE, exercises })).toEqual(restored);
});
