/*
 * Checks how a text is cut into words, and which target words a set of texts holds.
 */
import { splitWords, usedWords } from './words';

it.each([
  ['Hello, world!', ['Hello', 'world']],
  [
    "I don't like well-known U.S. films at 12:30.",
    ['I', "don't", 'like', 'well-known', 'U.S.', 'films', 'at', '12:30'],
  ],
  ['a.m. costs 1,000.50 “today”…', ['a.m.', 'costs', '1,000.50', 'today']],
  ['Tiếng Việt của bạn', ['Tiếng', 'Việt', 'của', 'bạn']],
  ['Tiếng Việt'.normalize('NFD'), ['Tiếng'.normalize('NFD'), 'Việt'.normalize('NFD')]],
  ['我哋去飲茶，好唔好？', ['我', '哋', '去', '飲', '茶', '好', '唔', '好']],
  ['東京でカフェ latte を', ['東', '京', 'で', 'カ', 'フ', 'ェ', 'latte', 'を']],
  ['T恤 𠮷', ['T', '恤', '𠮷']],
  ['안녕하세요 여러분', ['안녕하세요', '여러분']],
  [' … — !', []],
  ['Made in the U.S.A, e.g. this', ['Made', 'in', 'the', 'U.S.A', 'e.g.', 'this']],
  ['Plan A.Then go', ['Plan', 'A', 'Then', 'go']],
  ['Great👍🏽 job ❤️ 🇻🇳 👨‍👩‍👧 1️⃣ ok\ud83d', ['Great', 'job', 'ok']],
])('cuts %s into its words', (text, words) => {
  const spans = splitWords(text);
  expect(spans.map((span) => span.text)).toEqual(words);
  // The places must cut the same words out of the untouched text. They count UTF-16 units, so '𠮷'
  // spans two.
  expect(spans.map((span) => text.slice(span.start, span.end))).toEqual(words);
});

// Only whole words match: 'steak' doesn't hold 'tea', but 'twenty-first' is split at its hyphen
// and holds 'first'. '!' has no word in it and drops out, and a match comes back as it was given,
// spaces included.
it.each([
  [
    ['coffee', "o'clock", 'tea'],
    ["I'd like a COFFEE, not steak.", 'At eight o’clock!'],
    ['coffee', "o'clock"],
  ],
  [[' Thank you ', 'first', '!'], ['Thank, you. The twenty-first.'], [' Thank you ', 'first']],
  [['咖啡', '茶'], ['我想要一杯咖啡。'], ['咖啡']],
])('finds %j in %j', (words, texts, used) => {
  expect(usedWords(words, texts)).toEqual(used);
});
