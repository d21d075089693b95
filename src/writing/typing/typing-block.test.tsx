/*
 * Runs the whole typing block through a test host, pressing its keys and buttons and checking what
 * reaches submit and save. The tests cover grading and redo, input that comes faster than drawing,
 * drafts, when a redo is offered, and the keyboard guide. Expectations on submit match only the
 * fields named, so other fields may change freely.
 */
import { act, fireEvent, screen } from 'expo-router/testing-library';
import { Linking } from 'react-native';
import { hostKind, resultOf, tap } from '@/blocks/testing/host-kind';
import { addTexts } from '@/core/i18n';
import { ServiceError } from '@/services/errors';
import { later, pass, press } from '@/shell/testing/walk';
import { TypingBlock } from './typing-block';

/**
 * One syllable with two characters of the same sound: enough for a right pick, a wrong pick and
 * the remark on homophones.
 */
const JYUTPING = {
  method: { id: 'jyutping', kind: 'phonetic_pick', keys: [[...'nei']], tone_marks: 'digits', setup: 'ime.jyutping' },
  syllables: ['nei'],
  candidates: { nei: ['你', '尼'] },
};
/**
 * Has neither keys nor candidates, so answers are typed or tapped directly.
 */
const DIRECT = { method: { id: 'latin', kind: 'direct' } };

/**
 * Each item gets its index and the word 'w' unless it brings its own, because its fields are
 * spread last. The host argument carries extras such as a draft or the single-try flag.
 */
const openBlock = (fields: object, items: object[], host = {}) =>
  hostKind(
    TypingBlock,
    { kind: 'typing', ...fields, items: items.map((item, index) => ({ index, word: 'w', ...item })) },
    host,
  );
const button = (name: string) => screen.getByRole('button', { name });
/**
 * Lets time pass before the first key, then presses the keys one after another, so each press
 * works on what the last one left.
 */
async function type(...keys: string[]) {
  await pass(400);
  for (const key of keys) await press(key);
}

// Follows one block from first key to redo. The three items are a typed code, a pick, and a word
// from the learner's own keyboard.
it('keeps the answers through a failure, explains the wrong ones and redoes only those', async () => {
  const { submit, save } = await openBlock(JYUTPING, [{ level: 1 }, { level: 2 }, { level: 4 }]);
  expect(button('Next')).toBeDisabled();
  // An untouched block must not write a draft. Once 'n' has created one, deleting it saves null a
  // single time to clear it.
  expect(save).not.toHaveBeenCalled();
  await type('n', 'Delete');
  expect(save).toHaveBeenLastCalledWith(null);
  // The spaces don't become part of the answer: the code sent further down is plain 'nei5'.
  await type('space', ...'nei5', 'space');
  await tap('Next');
  // A new 'n' after the pick leaves a code open, which bars the way on until it is deleted. The
  // pick itself survives, as the submitted 尼 shows.
  await type(...'nei', 'Pick 尼, option 2', 'n');
  expect(button('Next')).toBeDisabled();
  await type('Delete');
  await tap('Back');
  screen.getByLabelText('Typing: nei5 ');
  await tap('Next');
  await tap('Next');
  // Skipping the last item submits the block, so this single rejection hits that call. The answers
  // must still be there for the second attempt.
  submit.mockRejectedValueOnce(new ServiceError('network'));
  await tap('Skip this item');
  screen.getByRole('alert');
  // The time of the second item sums two visits, since leaving by Back and leaving by Next each
  // book what was spent.
  expect(submit.mock.lastCall[0].items).toMatchObject([
    { index: 0, code: 'nei5', picked: null, skipped: false, toneOk: null },
    { index: 1, code: 'nei', picked: '尼', final: null, ms: 1600 },
    { index: 2, final: null, skipped: true },
  ]);

  // Holds the grade back so that the box can be changed while the answers are on their way.
  const grading = later();
  submit.mockReturnValueOnce(grading.promise);
  fireEvent.changeText(screen.getByLabelText('Typing box'), 'nei');
  await tap('Check');
  // Typed after the check, so it was never graded. The redo must send 'nei' for this item again,
  // not this text.
  fireEvent.changeText(screen.getByLabelText('Typing box'), 'too late');
  // The 'speed' row isn't keyed by an item's place, so it is left out of the count: two right of
  // three, not of four.
  const items = [
    { key: 0, correct: true, answer: 'nei5', hint: { code: 'tone_ok', params: {} } },
    { key: 1, correct: false, given: '尼', answer: '你' },
    { key: 2, correct: true },
    { key: 'speed', correct: false },
  ];
  await grading.arrive(resultOf({ items }));
  for (const text of ['2/3 items right', 'Tones right too.', 'You picked', /^Same sound/]) screen.getByText(text);
  await tap('Redo the wrong items');
  // The redo opens at the second item, the only wrong one. Space takes the first candidate, 你, and
  // only this item's tries rise to 2.
  await type(...'nei', 'space');
  await tap('Next');
  await tap('Check');
  expect(submit.mock.lastCall[0].items).toMatchObject([
    { code: 'nei5', tries: 1 },
    { picked: '你', tries: 2 },
    { final: 'nei', tries: 1, skipped: false },
  ]);
});

it('sends the last key before the check, drawn or not, and an answer that was skipped at first', async () => {
  const { submit } = await openBlock(JYUTPING, [{ level: 1 }, { level: 1 }]);
  await type(...'nei');
  // Skipping marks the first item although it holds 'nei'. Going back and on with Next must clear
  // that mark.
  for (const name of ['Skip this item', 'Back', 'Next']) await tap(name);
  await type(...'ne');
  // Both buttons are looked up first and pressed within one act, so nothing is redrawn in between.
  // The check has to send 'nei' though the screen still shows 'ne'.
  await act(async () => {
    for (const key of ['i', 'Check'].map(button)) fireEvent.press(key);
  });
  expect(submit.mock.lastCall[0].items).toMatchObject([
    { code: 'nei', skipped: false },
    { code: 'nei', skipped: false },
  ]);
});

it('resumes what fits of a draft, and sends only the field of each item', async () => {
  // Each entry tests a limit: 21 tries restart at 1 while 20 are kept, a number is no valid text,
  // and the third answer has no item. The stray code 'x' is sent as null, because a tiles item
  // answers with its final text.
  const answers = [{ final: 'se', code: 'x', tries: 21 }, { final: 4, tries: 20 }, { final: 'gone' }];
  const { submit } = await openBlock(DIRECT, [{ level: 1, letters: [...'ese'] }, { level: 2 }], {
    initial: { answers },
  });
  expect(button('Next')).toBeDisabled();
  // Two tiles bear an e. The draft 'se' took places 1 and 0, so asking for the enabled one finds
  // the tile at place 2 and completes 'see'.
  fireEvent.press(screen.getByRole('button', { name: 'Add letter e', disabled: false }));
  await tap('Next');
  screen.getByText('Listen, then type the whole word');
  await tap('Skip this item');
  expect(submit.mock.lastCall[0].items).toMatchObject([
    { final: 'see', code: null, tries: 1 },
    { final: null, tries: 20, skipped: true },
  ]);
});

// Two separate reasons for having no redo: the host allows a single try, or the wrong verdict has
// key 7 in a block of one item. That verdict still counts in the title, hence 0/1 in both cases.
it.each([
  ['in a check', 0, true],
  ['for a verdict on no item of the block', 7, false],
])('offers no redo %s', async (_, key, isSingleTry) => {
  const { submit } = await openBlock({}, [{ level: 1 }], { isSingleTry });
  screen.getByText(/no simulated keyboard/);
  submit.mockResolvedValue(resultOf({ items: [{ key, correct: false }] }));
  await tap('Skip this item');
  screen.getByText('0/1 items right');
  expect(screen.queryByText('Redo the wrong items')).toBeNull();
});

it('shows how to install the keyboard, leads to the list of keyboards, and notices when it is there', async () => {
  const sendIntent = jest.spyOn(Linking, 'sendIntent').mockResolvedValue();
  const step = (n: number) => `content.ime.en.jyutping.android.${n}`;
  // Step 3 is left out on purpose: the list must end at the gap and not show step 4. Step 2 exists
  // in Vietnamese only and must appear all the same.
  addTexts('en', { [step(1)]: 'First', [step(4)]: 'After a gap' });
  addTexts('vi', { [step(2)]: 'Thứ hai' });
  await openBlock(JYUTPING, [{ level: 4 }]);
  fireEvent.changeText(screen.getByLabelText('Typing box'), 'nei5');
  await tap('No keyboard yet? See how to install it');
  expect(['First', 'Thứ hai', 'After a gap'].filter((text) => screen.queryByText(text))).toEqual(['First', 'Thứ hai']);
  await tap('Open Settings');
  expect(sendIntent).toHaveBeenCalledWith('android.settings.INPUT_METHOD_SETTINGS');
  await press('iPhone', 'tab');
  screen.getByText('No guide for this kind of phone yet.');
  await tap('I installed it: try it');
  // The first entry was Latin text; a Chinese character is what makes the notice about the
  // keyboard appear.
  fireEvent.changeText(screen.getByLabelText('Typing box'), '你');
  screen.getByText('This keyboard is set up on your phone.');
});
