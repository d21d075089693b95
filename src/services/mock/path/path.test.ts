/*
 * Checks that the sample data holds together and that the mock services grade and count as
 * expected. The first test parses the samples with the gateway's schemas and follows ids from the
 * overview down to single blocks; the rest send answers to blocks, grammar, answer keys and
 * spelling. Most results are compared in part, so a row names just the fields it is about.
 */
import * as v from 'valibot';
import { i18n } from '@/core/i18n';
import { libraryItemResponse, libraryListResponse } from '../../http/home/library.records';
import { skillMapResponse } from '../../http/home/micro-skills.records';
import { goalResponse, overviewResponse, todayResponse } from '../../http/path/path.records';
import { practiceSetResponse } from '../../http/path/practice-gen.records';
import { createMockPath } from '.';
import { createMockBlocks } from './blocks';
import { createMockGrammar } from './grammar';
import { gradeWithKeys } from './keys';
import { pathSample } from './sample';
import { createMockSpell } from './spell';

const AT_ONCE = { latencyMs: 0 };

// The language is global and the first test changes it, so each test begins again in English.
beforeEach(() => i18n.changeLanguage('en'));

// French stands for a language without samples of its own, which gets the English ones.
it.each([
  ['en', 'At the market'],
  ['vi', 'Đi chợ'],
  ['fr', 'At the market'],
])('holds only what a gateway could send, for %s', async (language, title) => {
  await i18n.changeLanguage(language);
  const sample = pathSample();
  expect(sample.blocks['num_11_20/listen']?.title).toBe(title);
  v.parse(todayResponse, sample.today);
  v.parse(goalResponse, sample.goal);
  v.parse(skillMapResponse, sample.skill_map);
  for (const set of Object.values(sample.practice_sets)) {
    expect(v.parse(practiceSetResponse, set).exercises.length).toBeGreaterThan(2);
  }
  expect(v.parse(libraryListResponse, sample.library_list).map(({ words }) => words)).toEqual([38, 36]);
  for (const item of Object.values(sample.library)) expect(v.parse(libraryItemResponse, item).newWords).toHaveLength(6);
  const grammar = createMockGrammar(AT_ONCE);
  // Each point in the list must have a page; point rejects if one is missing.
  for (const { id } of await grammar.points()) await grammar.point(id);

  const units = v.parse(overviewResponse, sample.overview).topics.flatMap((topic) => topic.units);
  for (const { id, state, blocksTotal } of units) {
    const unit = createMockPath(AT_ONCE).unit(id);
    // A locked unit is listed but can't be opened, so there are no blocks to follow.
    if (state === 'locked') {
      await expect(unit).rejects.toMatchObject({ code: 'not_found' });
      continue;
    }
    const { blocks } = await unit;
    // The count in the overview and the blocks on the unit's page are separate data and must
    // agree.
    expect(blocks).toHaveLength(blocksTotal);
    for (const block of blocks) await createMockBlocks(AT_ONCE).get(id, block.id);
  }
});

// These rows mark the edges of the comparison: case, spaces and closing marks are forgiven and
// "1st" is an accepted form, but a space before the full stop isn't forgiven.
it.each([
  [' THE  first?! ', true],
  ['1st', true],
  ['first .', false],
  ['', false],
  [null, false],
])('grades %j against "first" as %s', (given, correct) => {
  // Answer 2 is right in each row. There is no key 9, so that answer adds no item.
  const { items, micro_skills, score } = gradeWithKeys('ordinals_1/listen', { 2: '3rd', 4: given, 9: 'x' });
  // Whole-number keys are listed in ascending order, so key 4 is at index 3.
  expect(items[3]).toMatchObject({ key: '4', given, correct });
  // The same in all rows, so the answer under test doesn't count towards this skill.
  expect(micro_skills[1]).toEqual({ id: 'L.numbers_dates', correct: 1, total: 2 });
  // Four keys in all: one right gives 0.25, two give 0.5.
  expect(score).toBe(correct ? 0.5 : 0.25);
});

it('calls a unit done when each of its blocks was submitted, however often', async () => {
  const blocks = createMockBlocks(AT_ONCE);
  const submit = (unit: string, block: string) => blocks.submit(unit, block, 'link', { done: true, score: 0 }, 0);
  // This takes the unit's first block, despite the name, and sets the rest aside to be submitted
  // one by one.
  const [last, ...others] = (await createMockPath(AT_ONCE).unit('num_11_20')).blocks.map(({ id }) => id);
  if (last === undefined) throw new Error('The unit has no blocks.');
  await submit('num_11_20', last);
  // The repeat must not count, nor must the block of another unit below. That is why the first of
  // the others brings the count to 2.
  await submit('num_11_20', last);
  await submit('ordinals_1', 'read');
  await expect(submit('num_11_20', 'nothing')).rejects.toMatchObject({ code: 'not_found' });
  const progress = [];
  for (const block of others) progress.push((await submit('num_11_20', block)).unit);
  expect(progress.map(({ blocksDone }) => blocksDone)).toEqual(others.map((_, index) => index + 2));
  // The unit turns done with the final block and not before.
  expect(progress.map(({ done }) => done)).toEqual(others.map((_, index) => index === others.length - 1));
  // A link passes on being done, even with a score of 0, and a repeat leaves the unit done.
  expect(await submit('num_11_20', last)).toMatchObject({ score: 0, passed: true, unit: { done: true } });
});

it.each([
  ['quiz', 'quiz', { answers: { 1: 'C', 2: 'a', 3: 'the 1st' } }, { score: 0.6, passed: true }],
  ['grammar', 'grammar', { exercises: { e1: 'second', e2: 'x' }, spoke: true, text: null }, { passed: false }],
  ['words', 'vocab', { words: [] }, { score: 1, passed: true }],
  [
    'words',
    'vocab',
    { words: [], collocations: [{ text: 'have a party', choice: 'have' }] },
    { passed: false, items: [{ given: null, answer: 'first' }, { correct: true }, { correct: false }] },
  ],
  [
    'write',
    'write',
    { text: '“Đây is it”', rewriteOf: null },
    { score: 0.67, feedback: { rewrite: true, fixes: [{ wrong: 'Đây', start: 1, end: 4 }] } },
  ],
  ['write', 'write', { text: '?!', rewriteOf: null }, { feedback: { rewrite: false, fixes: [] } }],
  ['write', 'write', { text: 'It', rewriteOf: 'a' }, { score: 0.92, feedback: { previousScore: 0.67, fixes: [] } }],
  ['speak', 'speak', { sessionId: 's' }, { score: 0.75, feedback: { targetWords: { used: ['first'] } } }],
  [
    'sound',
    'sound',
    { sort: { third: 'θ', sixth: 't' }, say: [49.6, null, 50].map((score, index) => ({ index, score })) },
    { score: 0.2, microSkills: [{ correct: 2, total: 10 }] },
  ],
  [
    'spell',
    'spell',
    { typed: { 0: ' baker ', 1: 'Gill', 2: ' ', 3: 'mai@mail.tent' }, said: null },
    {
      items: [
        { correct: true, given: ' baker ', wrong: [] },
        { wrong: [0], hint: { code: 'confusable', params: { given: 'G', expected: 'J' } } },
        { given: null, wrong: [0, 1, 2, 3], hint: null },
        { wrong: [11], hint: null },
        { correct: false },
      ],
    },
  ],
] as const)('grades the block "%s" as %s: %j', async (block, kind, answer, result) => {
  expect(await createMockBlocks(AT_ONCE).submit('ordinals_1', block, kind, answer, 0)).toMatchObject(result);
});

it('checks a grammar exercise alone, and hears a sentence in three ways in turn', async () => {
  const grammar = createMockGrammar(AT_ONCE);
  // Just the exercise that was sent comes back, so one right answer is a full score.
  expect(await grammar.check('plural_s', { e2: 'I have twelve apples' })).toMatchObject({ score: 1, items: [{}] });
  // No keys means no items, which for grammar scores 0, not 1.
  expect(await grammar.check('unknown', { e2: 'x' })).toEqual({ score: 0, items: [] });
  // The refused frame uses no turn, so the four takes below still begin with 'ok'.
  await expect(grammar.speak('plural_s', 1, null)).rejects.toMatchObject({ code: 'not_found' });
  // Sent together, the takes are still heard in call order, and the fourth starts the round again.
  const heard = await Promise.all([0, 0, 0, 0].map((frame) => grammar.speak('plural_s', frame, null)));
  expect(heard.map(({ structure, transcript }) => `${structure}: ${transcript}`)).toEqual([
    'ok: I have twelve books.',
    'near: I have twelve book.',
    'off: I',
    'ok: I have twelve books.',
  ]);
});

// With no expected word there is nothing to match, so matched is null. The space in "Li A" isn't
// spelled: three letters are compared, and the second is misheard as A. The exact mode hears "Li"
// without a slip.
it.each([
  [undefined, false, 'ABC', null],
  ['Tom', false, 'TOM', [true, true, true]],
  ['Li A', false, 'LAA', [true, false, true]],
  ['Li', true, 'LI', [true, true]],
])('hears %s spelled (exactly: %s) as %s', async (expected, exact, letters, matched) => {
  expect(await createMockSpell({ ...AT_ONCE, exact }).hear(null, expected)).toEqual({ letters: [...letters], matched });
});
