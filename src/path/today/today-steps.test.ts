/*
 * Pins down where steps lead, how the minutes are counted and how titles, captions and reasons
 * read in English. Steps are built by planOf from a few wire fields, so they pass through the
 * response schema first. The expected texts are the real translations, so a change of wording
 * there has to be made here too.
 */
import { i18n } from '@/core/i18n';
import type { PathTodayStep } from '@/services/http/path/path.records';
import { planOf } from '../testing/records';
import { reasonText, stepCaption, stepTitle } from './step-texts';
import { firstTodo, minutesLeft, nextStep, progressOf, stepHref } from './today-steps';

const { t } = i18n;
const unit = { id: 'u1', title: 'Tens', topic: '' };
const stepOf = (fields: { kind: string; [name: string]: unknown }) => planOf([fields]).steps[0] as PathTodayStep;

// t belongs to the shared i18n instance. The promise is returned so that the runner waits for the
// language before each test.
beforeEach(() => i18n.changeLanguage('en'));

it('leaves the wrap-up to the path’s card, and never counts below nothing', () => {
  const plan = planOf([{ kind: 'review', state: 'done' }, { kind: 'wrapup' }]);
  // With only the wrap-up to do, the two part ways: nextStep passes it over, firstTodo returns it.
  expect([nextStep(plan), firstTodo(plan)?.kind]).toEqual([null, 'wrapup']);
  // 20 - 12.5 is 7.5 and rounds to 8, 0.4 rounds to 0, and -5 is raised to 0.
  expect([12.5, 19.6, 25].map((doneMinutes) => minutesLeft({ minutes: 20, doneMinutes }))).toEqual([8, 0, 0]);
  expect(progressOf({ minutes: 20, doneMinutes: 25 })).toBe(1);
});

// A lesson opens its unit even when it names blocks; only extra practice goes to its first block.
// Spaces and the & in "G&s" check that ids and refs are encoded.
it.each([
  [{ kind: 'unit', id: 'practice', unit, blocks: ['b 2', 'c'] }, '/path/block/u1/b%202', 'Extra practice'],
  [
    { kind: 'unit', id: 'practice', unit, reason: { code: 'x', params: { title: 'Links' } } },
    '/path/unit/u1',
    'Extra practice: Links',
  ],
  [{ kind: 'unit', unit, blocks: ['a'] }, '/path/unit/u1', 'Lesson: Tens'],
  [{ kind: 'unit' }, '/path', 'Topic lesson'],
  [{ kind: 'speak', ref: 'cafe order' }, '/conversation/cafe%20order', 'Speak: use the new words'],
  [{ kind: 'speak', ref: '' }, '/conversation', 'Speak: use the new words'],
  [{ kind: 'practice', id: 'more', ref: 'G&s' }, '/path/practice?skill=G%26s', 'Extra practice'],
  [{ kind: 'library' }, '/library', 'Library: one reading or listening'],
  [{ kind: 'wrapup' }, null, 'Session summary'],
])('leads %j to %s', (fields, href, title) => {
  expect([stepHref(stepOf(fields)), stepTitle(stepOf(fields), t)]).toEqual([href, title]);
});

it('names the blocks of the lesson once they are known', () => {
  const step = stepOf({ kind: 'unit', unit, reason: { code: 'goal_match' } });
  // In turn: known kinds with a repeat, a kind without a text, and no kinds at all, which brings
  // back the reason.
  const captions = [['listen', 'listen', 'read'], ['unknown'], []].map((kinds) => stepCaption(step, t, kinds));
  expect(captions).toEqual(['Listening · Listening · Reading', '', 'Fits your goal']);
});

// Many params are wrong on purpose: the count '4' is a string and reads as 0, and the title 7 is
// no title. 'weak_any' is a text others fall back to, not a code, so it gives ''.
it.each([
  ['due_reviews', { count: '4' }, '0 cards due'],
  ['continue_unit', { done: null, total: 5 }, 'In progress: 0/5 parts'],
  ['continue_topic', { topic_title: 'Numbers' }, 'Continue Numbers (1/1)'],
  ['continue_topic', { topic_title: '' }, 'Next lesson on your path'],
  ['weak_skill', { title: 7 }, 'A skill worth practising'],
  ['practice_recent', { title: 'Links' }, 'Extra practice: Links'],
  ['practice_fallback', { title: 'Links', via: 'unit' }, 'Weakest skill: Links · an unfinished part'],
  ['fill_gap', { unit_title: 'Tens', title: 'Links' }, 'Worth doing before Tens'],
  ['fill_gap', { title: 'Links' }, 'Fill a gap: Links'],
  ['library_topic', {}, 'Reading or listening at your level'],
  ['weak_any', {}, ''],
])('words the reason %s %j', (code, params, text) => {
  expect(reasonText({ code, params }, t)).toBe(text);
});
