/*
 * Checks which entries are offered for a given availability: first with nothing available, then
 * with one source switched on at a time.
 */
import { visibleEntries } from './explore-entries';

const NOTHING = {
  listening: false,
  pairs: false,
  prosody: false,
  tones: false,
  native: false,
  scenes: false,
  examId: null,
};
/**
 * 'pairs' belongs here although a flag has the same name: that flag lets 'game' in, not this
 * entry.
 */
const ALWAYS = ['sentences', 'pairs', 'map', 'ownSentence', 'vocabProgress', 'weeklyGoal'];

it('offers what needs no content before anything is known', () =>
  expect(visibleEntries(NOTHING).map(({ id }) => id)).toEqual(ALWAYS));

it.each([
  [{ pairs: true }, '/games/catch-sound'],
  [{ listening: true }, '/listening/dictation'],
  [{ scenes: true }, '/vocab/scenes'],
  [{ examId: 'b' }, { pathname: '/exam', params: { exam: 'b' } }],
])('adds one entry for %j', (available, to) => {
  const added = visibleEntries({ ...NOTHING, ...available }).filter(({ id }) => !ALWAYS.includes(id));
  expect(added.map((entry) => entry.to)).toEqual([to]);
});
