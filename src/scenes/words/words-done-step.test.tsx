/*
 * Checks that the step after the words leads to the lessons that teach them, both when the path is
 * known and while it is still loading. Each test replaces `services.path.overview` before it opens
 * the step, as the step may ask for it right away.
 */
import { screen } from 'expo-router/testing-library';
import { services } from '@/services';
import { FILM_DETAIL } from '@/services/mock/vocabulary/scenes/train';
import { Empty, here, open, pass, press } from '@/shell/testing/walk';
import { WordsDoneStep } from './words-done-step';

const ROUTES = {
  index: Empty,
  words: () => <WordsDoneStep scene={FILM_DETAIL} nextLabel="" onNext={() => {}} />,
  'path/unit/[unit]': Empty,
};

it('offers the lessons of the words, but none that is still closed', async () => {
  const { topics, ...path } = await services.path.overview();
  const units = topics.flatMap((topic) => topic.units);
  // Closing just this unit puts a closed and an open lesson side by side in the same list.
  for (const unit of units) if (unit.id === 'ordinals_1') unit.lock = { reason: 'stage', params: {} };
  jest.spyOn(services.path, 'overview').mockResolvedValue({ ...path, topics });
  await open(ROUTES, '/words');
  await pass(1000);
  expect(screen.getByRole('button', { name: /^First, second, third/ })).toBeDisabled();
  screen.getByText('This lesson is not open yet');
  await press("Numbers 11 to 20. 2 of the lesson's 4 words are in the episode");
  expect(here()).toBe('/path/unit/num_11_20');
});

it('offers the lessons of the words also while nobody knows which are closed', async () => {
  // A promise that never settles keeps the step waiting for the path, and the lesson must open all
  // the same.
  jest.spyOn(services.path, 'overview').mockReturnValue(new Promise(() => {}));
  await open(ROUTES, '/words');
  await press("Numbers 11 to 20. 2 of the lesson's 4 words are in the episode");
  expect(here()).toBe('/path/unit/num_11_20');
});
