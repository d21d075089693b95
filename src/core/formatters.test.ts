/*
 * Checks how times, numbers and dates are written for a language, including input that can't be
 * read. Durations take their words from the catalogue, so those cases switch the interface
 * language first; the other functions get the locale as an argument.
 */
import { formatClock, formatDate, formatDecimal, formatDuration, formatInteger, formatShortDate } from './formatters';
import { setLocale } from './i18n';

// The clock rounds down and never goes below zero; minutes run on past 59.
it.each([
  [-5, '0:00'],
  [59.9, '0:59'],
  [600, '10:00'],
  [3600, '60:00'],
])('%s seconds on the clock', (seconds, text) => {
  expect(formatClock(seconds)).toBe(text);
});

// Words round to the nearest second, so 59.5 becomes 60 and reads as one minute. 3725 is 62 × 60 +
// 5.
it.each([
  [0, '0 seconds', '0 giây'],
  [1, '1 second', '1 giây'],
  [59.5, '1 minute', '1 phút'],
  [3725, '62 minutes 5 seconds', '62 phút 5 giây'],
])('%s seconds in words', async (seconds, english, vietnamese) => {
  await setLocale('en');
  expect(formatDuration(seconds)).toBe(english);
  await setLocale('vi');
  expect(formatDuration(seconds)).toBe(vietnamese);
});

it('writes numbers as the language does', () => {
  expect([formatInteger(12345.6, 'en'), formatInteger(12345, 'vi-VN')]).toEqual(['12,346', '12.345']);
  expect([formatDecimal(0.75, 'pt-BR'), formatDecimal('2.50', 'en'), formatDecimal(0.75, '')]).toEqual([
    '0,75',
    '2.50',
    '0.75',
  ]);
});

// The suite runs in a time zone west of Greenwich, where midnight UTC is still the day before.
it('shows a date without a time as the day that it names', () => {
  expect(new Date('2026-03-15').getDate()).toBe(14);
  expect(formatDate('2026-03-15', 'en')).toBe('March 15, 2026');
  expect([formatShortDate('2026-03-15', 'en'), formatShortDate('2026-03-15', 'vi')]).toEqual([
    '03/15',
    expect.stringMatching(/^15.03$/),
  ]);
  expect([formatDate('2026-02-31', 'en'), formatDate('soon', 'en')]).toEqual(['', '']);
});

// "x" is no valid language tag, so `Intl` throws and the plain form is used. At 23:00 here it is
// already the 16th in UTC, yet the 15th must be shown.
it("shows the learner's own day even where the engine knows no such language", () => {
  const lateAtNight = new Date(2026, 2, 15, 23);
  expect([formatDate(lateAtNight, 'x'), formatShortDate(lateAtNight, 'x')]).toEqual(['2026-03-15', '03-15']);
});
