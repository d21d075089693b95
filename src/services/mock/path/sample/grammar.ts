/*
 * Writes out two grammar points with their exercises, and apart from them the keys to mark the
 * answers. The points hold no solutions, so they can be shown as they are. A point, its line in
 * the list and its key belong together by the point's id, and an exercise and its solution by "e1"
 * to "e3".
 */
import { key, type Say } from './pieces';

/**
 * The ids follow the order of the arguments, and the keys below rely on it: e1 is the choice, e2
 * the reordering, e3 the transformation. Only the choice has options.
 */
const exercises = (choose: string, options: string[], reorder: string, transform: string) => [
  { id: 'e1', kind: 'choose', prompt: choose, options },
  { id: 'e2', kind: 'reorder', prompt: reorder, options: [] },
  { id: 'e3', kind: 'transform', prompt: transform, options: [] },
];

export function grammarSample(say: Say) {
  // The id comes back as the name under `points`, in the key "grammar/plural_s" and in the
  // micro-skill "G.plural_s".
  const plural = {
    id: 'plural_s',
    title: say('Plural nouns with -s', 'Danh từ số nhiều với -s'),
    explain: say(
      'For two or more things, add -s to the noun: one book, two books. After -s, -x, -ch and -sh, add -es.',
      'Khi nói về hai vật trở lên, thêm -s vào danh từ: one book, two books. Sau -s, -x, -ch và -sh thì thêm -es.',
    ),
    l1_note: say(
      'A Vietnamese noun stays the same after a number, so the -s is easy to forget. Write it, and say it too.',
      'Trong tiếng Việt, danh từ không đổi sau số đếm nên ta rất dễ quên -s. Hãy nhớ viết và đọc cả âm cuối này.',
    ),
    examples: [
      { text: 'I have twelve eggs.', mark: 'eggs' },
      { text: 'There are fifteen boxes here.', mark: 'boxes' },
    ],
    exercises: exercises(
      'She has eleven ___.',
      ['pen', 'pens', 'pen’s'],
      'apples / I / twelve / have',
      'I see one cat. → I see two …',
    ),
    speak: [{ frame: 'I have ___ ___.', say: 'I have twelve books.', audio_url: null }],
    write: {
      prompt: say('Write a sentence about things in your bag.', 'Viết một câu về những thứ có trong túi của bạn.'),
      min_words: 4,
    },
  };
  // Built like the point above, but without a note on the learner's first language: `l1_note` is
  // null here.
  const dates = {
    id: 'ordinal_dates',
    title: say('Dates with ordinal numbers', 'Nói ngày bằng số thứ tự'),
    explain: say(
      'A date is “the”, an ordinal number, “of” and the month. Put “on” before it to say when something happens.',
      'Ngày tháng gồm “the”, số thứ tự, “of” rồi đến tên tháng. Thêm “on” ở trước để nói việc gì diễn ra vào ngày đó.',
    ),
    l1_note: null,
    examples: [
      { text: 'Today is the third of May.', mark: 'the third of May' },
      { text: 'The party is on the first of June.', mark: 'on the first of June' },
    ],
    exercises: exercises(
      'Today is the ___ of March.',
      ['two', 'twice', 'second'],
      'the fifth / It / of April / is',
      'Today is 1 July. → Today is the …',
    ),
    speak: [
      { frame: 'My birthday is on the ___ of ___.', say: 'My birthday is on the third of May.', audio_url: null },
    ],
    write: {
      prompt: say('Write a sentence about a date that matters to you.', 'Viết một câu về một ngày quan trọng với bạn.'),
      min_words: 6,
    },
  };
  // Makes the micro-skill from the id, so "plural_s" becomes "G.plural_s". The keys below spell
  // that name out by hand and must match it.
  const listed = ({ id, title }: { id: string; title: string }, status: string, errors: number, unit: string) => ({
    id,
    title,
    stage: 'foundation',
    micro_skill: `G.${id}`,
    status,
    errors,
    units: [unit],
  });
  // Said once because two exercises of the point explain their answer with it, e1 and e3.
  const addS = say('More than one: add -s.', 'Từ hai trở lên thì thêm -s vào danh từ.');
  const dateOrder = say('First the day, then “of” and the month.', 'Nói ngày trước, rồi đến “of” và tên tháng.');

  return {
    list: { points: [listed(plural, 'learning', 2, 'num_11_20'), listed(dates, 'new', 0, 'ordinals_1')] },
    points: { plural_s: plural, ordinal_dates: dates },
    keys: {
      'grammar/plural_s': {
        e1: key('G.plural_s', ['pens'], addS),
        e2: key(
          'G.plural_s',
          ['I have twelve apples.'],
          say('The number stands before the noun.', 'Số đếm đứng trước danh từ.'),
        ),
        e3: key('G.plural_s', ['I see two cats.'], addS),
      },
      'grammar/ordinal_dates': {
        e1: key('G.ordinal_dates', ['second'], say('A date takes an ordinal number.', 'Nói ngày thì dùng số thứ tự.')),
        e2: key('G.ordinal_dates', ['It is the fifth of April.'], dateOrder),
        e3: key('G.ordinal_dates', ['Today is the first of July.'], dateOrder),
      },
    },
  };
}
