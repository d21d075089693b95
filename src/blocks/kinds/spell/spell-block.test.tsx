/*
 * Runs the whole spell block in a test host, from typing to the result. The tests cover a restored
 * draft and a second try, the comparison of spoken letters, and when the microphone starts by
 * itself. They find things by their visible texts and labels, so a change of wording can break
 * them.
 */
import { fireEvent, screen, within } from 'expo-router/testing-library';
import { applyRemoteConfig } from '@/core/remote-config';
import { services } from '@/services';
import type { SpellHearing } from '@/services/http/path/spell.records';
import { later, pass } from '@/shell/testing/walk';
import { holdMicrophone, hostKind, resultOf, tap } from '../../testing/host-kind';
import { SpellBlock } from './spell-block';

/**
 * Written with audio_url, where the components read audioUrl: blocks enter the host in the form of
 * the service.
 */
const item = { kind: 'word', line: 'C, A, T', length: 3, audio_url: null };
const hear = jest.spyOn(services.spell, 'hear');
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);

it('resumes what fits, shows the verdicts, and leaves the draft out of the second try', async () => {
  // Of these, 1 is not a string and 5 has no item, so just the entry for 0 is restored and saved
  // again.
  const initial = { typed: { 0: 'kat', 1: 4, 5: 'gone' } };
  const { submit, save } = await hostKind(SpellBlock, { kind: 'spell', items: [item, item] }, { initial });
  expect(save).toHaveBeenLastCalledWith({ typed: { 0: 'kat' } });
  // The verdict with the key "said" belongs to no typed item, which is why the title counts 0 of 2
  // and not 1 of 3.
  const items = [
    { key: 0, correct: false, given: 'kat', answer: 'cat' },
    { key: 1, correct: false, answer: 'cat' },
    { key: 'said', correct: true },
  ];
  submit.mockResolvedValue(resultOf({ items }));
  await tap('Next item');
  await tap('Check');
  expect(submit).toHaveBeenCalledWith({ typed: { 0: 'kat' }, said: null });
  for (const text of ['0 of 2 items right', 'You typed K; it is C.', 'You left this item empty.'])
    screen.getByText(text);
  await tap('Try again');
  await tap('Next item');
  // The draft still holds "kat", but a second try starts empty, and without any answer there is
  // nothing to check.
  expect(screen.getByRole('button', { name: 'Check' })).toBeDisabled();
});

it('compares the letters heard with what was meant when they were spoken, and keeps them', async () => {
  const { submit } = await hostKind(SpellBlock, { kind: 'spell', items: [item], can_say: true });
  type('Type the word', 'cat');
  await tap('Next: spell aloud');
  type('What you will spell', ' An ');
  // The answer is held back, so that the test can look at the view and change the word while the
  // take is being graded.
  const hearing = later<SpellHearing>();
  hear.mockReturnValue(hearing.promise);
  await holdMicrophone('Hold to spell');
  expect(hear).toHaveBeenCalledWith(null, 'An');
  expect(screen.getByRole('button', { name: 'Check' })).toBeDisabled();
  // Typed after the take was sent. The comparison below must still be with "An": A was missed and
  // N was heard.
  type('What you will spell', 'Bo');
  await hearing.arrive({ letters: ['E', 'N'], matched: [false, true] });
  // The label names the letters heard, while the boxes inside it show the word meant.
  within(screen.getByLabelText('We heard: E N')).getByText('A');
  screen.getByText(/^1 letter does not match/);

  // A take without letters brings its own message, and the comparison from the first take stays.
  hear.mockResolvedValue({ letters: [], matched: null });
  await holdMicrophone('Hold to spell');
  screen.getByText(/did not hear any letters/);
  screen.getByText(/^1 letter does not match/);
  // Going back and forth builds the speaking view anew, so E and N can reach the submit only
  // through the parent.
  await tap('Back');
  await tap('Next: spell aloud');
  await tap('Check');
  expect(submit).toHaveBeenCalledWith({ typed: { 0: 'cat' }, said: ['E', 'N'] });
});

it('listens by itself only once the word has been typed', async () => {
  applyRemoteConfig({ voice: { auto_listen: true } });
  await hostKind(SpellBlock, { kind: 'spell', items: [item], can_say: true });
  type('Type the word', 'cat');
  await tap('Next: spell aloud');
  // Time enough to start listening, but with no word typed the microphone has to wait.
  await pass(1000);
  const field = screen.getByLabelText('What you will spell');
  fireEvent(field, 'focus');
  type('What you will spell', 'An');
  await pass(1000);
  // A word is there by now, yet the focus in the field still holds the microphone back. The blur
  // below releases it.
  screen.getByRole('button', { name: 'Tap to speak' });
  fireEvent(field, 'blur');
  await pass(400);
  screen.getByRole('button', { name: 'Speak now' });
  // The remote config is shared by the tests, so it is put back to empty.
  applyRemoteConfig({});
});
