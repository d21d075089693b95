/*
 * Checks the pure speaking rules: what is asked, how a take changes the list, and how long the
 * next take may be. Sections go through `attemptOf`, which turns fields such as `talk_s` into the
 * `talkS` the rules read.
 */
import type { SpeakingSection } from '@/services/http/exam/exam-speaking.records';
import { attemptOf } from '../testing/attempts';
import { flattenSpeaking, takeLimit, withNextQuestion } from './speaking-rules';

const sectionOf = (...parts: object[]) => attemptOf([{ skill: 'speaking', parts }]).sections[0] as SpeakingSection;
const asked = (section: SpeakingSection) => flattenSpeaking(section).map(({ question }) => question.id);
/**
 * Only the id 'said' counts as answered.
 */
const questions = (...ids: string[]) => ids.map((id) => ({ id, talk_s: 40, transcript: id === 'said' ? 'yes' : null }));

it('asks neither a locked part, nor an open choice, nor the questions that were not chosen', () => {
  const section = sectionOf(
    { id: '1', locked: true, questions: questions('a') },
    { id: '2', choice: { pick: 1, of: 2 }, questions: questions('b', 'c') },
    { id: '3', choice: { pick: 1, of: 2, chosen: 'e' }, questions: questions('d', 'e') },
  );
  expect(asked(section)).toEqual(['e']);
});

const next = (id: string) => ({ id, text: 'Why?', generated: true });

// Undefined leaves the list alone, null ends the asking, and a question replaces the unanswered
// ones after 'a'.
it.each([
  ['fixed', ['b'], next('x'), ['a', 'b']],
  ['follow_up', ['b'], undefined, ['a', 'b']],
  ['follow_up', ['b'], null, ['a']],
  ['follow_up', ['b', 'said'], null, ['a', 'b', 'said']],
  ['follow_up', ['b', 'said'], next('x'), ['a', 'x', 'said']],
  ['follow_up', ['said'], next('said'), ['a', 'said']],
])('in a %s part with %j to come, an answer with %j leaves %j', (mode, later, nextQuestion, ids) => {
  const before = sectionOf({ id: '1', mode, questions: questions('a', ...later) });
  const after = withNextQuestion(before, 'a', { transcript: 'Hi', seconds: 3, nextQuestion });
  expect(asked(after)).toEqual(ids);
  // The new follow-up brings no talking time and has to inherit the 40.
  expect(flattenSpeaking(after).every(({ question }) => question.talkS === 40)).toBe(true);
});

// Zero seconds mean no total limit; 45 less 50 is held at 0.
it.each([
  [0, 500, 29],
  [120, 91, 29],
  [45, 40, 5],
  [45, 50, 0],
])('of %i seconds with %i talked allows a take of %i', (talkS, talked, limit) => {
  expect(takeLimit({ talkS }, talked)).toBe(limit);
});
