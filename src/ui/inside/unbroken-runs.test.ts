/*
 * Joins each run and sets a bar between runs, so every bar in the expected text is a place where a
 * line may break.
 */
import { alignRuby } from '../align-ruby';
import { unbrokenRuns } from './unbroken-runs';

it.each([
  ['佢話：「好！」', 'keoi5 waa6 hou2', '佢|話：|「好！」'],
  ['（好）嗎？', 'hou2 maa3', '（好）|嗎？'],
  ['買iPhone 15啦', 'maai5 laa1', '買|iPhone| |15|啦'],
  ['お茶をどうぞ。', 'cha', 'お|茶|を|ど|う|ぞ。'],
])('lets %s break only where a line may', (text, reading, expected) => {
  const runs = unbrokenRuns(alignRuby(text, reading) ?? []);
  expect(runs.map((run) => run.map(({ char }) => char).join('')).join('|')).toBe(expected);
});
