/*
 * Checks which model answer suits a learner, by goal first and by band otherwise.
 */
import { pickModelAnswer } from './pick-model-answer';

const items = [
  { questionId: 'q', score: 7.5, text: 'good' },
  { questionId: 'q', score: 6, text: 'plain' },
  { questionId: 'q', score: 9, text: '  ' },
  { questionId: 'q', score: 7.5, text: 'as good' },
];

// Goal 6.75 is 0.75 away from both 6 and 7.5, and the higher wins. Band 6 needs more than 6, so
// 7.5. The blank 9 is never picked, and of two equal scores the first or last is taken, depending
// on the path.
it.each([
  [{ goal: 6.5, band: 8 }, 'plain'],
  [{ goal: 6.75 }, 'as good'],
  [{ band: 5 }, 'plain'],
  [{ band: 6 }, 'good'],
  [{ band: 8 }, 'as good'],
  [{}, 'as good'],
])('shows a learner with %j the answer "%s"', (learner, text) => {
  expect(pickModelAnswer(items, learner)?.text).toBe(text);
});
