/*
 * Checks which texts get room above their first line, and how it adds to the spacing they have. At
 * size 20 the room is ceil(20 × 0.3) = 6, so a margin of 8 becomes 2 and a top padding of 2
 * becomes 8.
 */
import { toneMarkRoom } from './tone-mark-room';

it.each([
  ['a capital with two marks', 'Ấn giữ để nói', {}, { marginTop: -6, paddingTop: 6 }],
  ['small letters with two marks', 'ấn giữ để nói', {}, undefined],
  [
    'small letters that are drawn as capitals',
    'vấn đề',
    { textTransform: 'uppercase' },
    { marginTop: -6, paddingTop: 6 },
  ],
  [
    'a text with a margin and padding of its own',
    'SỐ',
    { margin: 8, paddingVertical: 2 },
    { marginTop: 2, paddingTop: 8 },
  ],
] as const)('makes room above %s where it is needed', (_case, text, style, room) => {
  expect(toneMarkRoom(['1. ', text], [{ fontSize: 20 }, style])).toEqual(room);
});
