/*
 * Checks the sentences for changes and reasons against the real translations.
 */
import { i18n } from '@/core/i18n';
import { changeText, reasonText } from './week-texts';

const { t } = i18n;

beforeEach(() => i18n.changeLanguage('en'));

// The number 6 is written as 6.0, but the string '6' stays as it is. The last row uses the name of
// a translation key, which is not a code, and so gets null.
it.each([
  ['band_changed', { skill: 'listening', from: 5.5, to: 6 }, 'Listening up to 6.0 (was 5.5)'],
  ['band_changed', { skill: 'grammar', from: 6, to: '6' }, 'grammar down to 6 (was 6.0)'],
  ['mock_result', { title: 'Test 1', band: 6.25 }, 'You took "Test 1": estimated 6.3'],
  ['mock_result', { title: 'Test 1' }, 'You took "Test 1"'],
  ['band_up', {}, null],
])('words the change %s %j', (code, params, text) => {
  expect(changeText({ code, params }, t, 'en')).toBe(text);
});

it('writes the scores of a reason with the language’s own decimal sign', () => {
  const params = { skill: 'writing', band: 5, floor: 5.5 };
  expect(reasonText({ code: 'below_floor', params }, t, 'vi')).toBe('Writing is at 5,0, below your floor of 5,5');
  expect(reasonText({ code: 'new', params }, t, 'en')).toBeNull();
});
