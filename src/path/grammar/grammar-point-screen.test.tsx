/*
 * Walks through a grammar point, leaves after the first step, comes back and finishes it, then
 * checks what reaches the review queue and where the learner ends up.
 */
import { router } from 'expo-router';
import { act, screen } from 'expo-router/testing-library';
import { resultOf, tap } from '@/blocks/testing/host-kind';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { createMockGrammar } from '@/services/mock/path/grammar';
import { Empty, here, madeUp, open } from '@/shell/testing/walk';
import { GrammarPointScreen } from './grammar-point-screen';

it('goes on where it was left, hands the point in to the review queue, and goes back', async () => {
  await i18n.changeLanguage('en');
  const point = await createMockGrammar({ latencyMs: 0 }).point('plural_s');
  // With exercises, speaking and writing emptied, nothing asks for an answer, so the one expected
  // below is empty too.
  jest.spyOn(services.grammar, 'point').mockResolvedValue({ ...point, exercises: [], speak: [], write: null });
  const relearn = jest.spyOn(services.reviewQueue, 'relearn').mockResolvedValue(resultOf());
  await open({ index: Empty, point: () => <GrammarPointScreen point="a/an" name="A or an" /> }, '/point');
  await tap(i18n.t('grammar.next'));
  act(() => router.back());
  act(() => router.push(madeUp('/point')));
  screen.getByText(/partway through “A or an”/);
  await tap(i18n.t('blocks.resume.continue'));
  await tap(i18n.t('grammar.next'));
  // The third argument is the number of seconds that the attempt passes to `send`. By default
  // `closeTo` compares to two decimals, so float rounding doesn't matter.
  expect(relearn).toHaveBeenCalledWith('a/an', { exercises: {}, spoke: false, text: null }, expect.closeTo(0.4));
  await tap(i18n.t('grammar.continue'));
  expect(here()).toBe('/');
});
