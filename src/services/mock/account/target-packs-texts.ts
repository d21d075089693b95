/** One text in both languages of the app. */
export type BothTexts = readonly [english: string, vietnamese: string];

/** By the keys under which a target pack brings its texts. */
export const ENGLISH_TEXTS: Readonly<Record<string, BothTexts>> = {
  name: ['English', 'tiếng Anh'],
  'accent.us': ['American accent', 'giọng Mỹ'],
  'gloss.bit': ['a small piece', 'một chút, một mẩu'],
  'gloss.beat': ['to win against somebody', 'đánh bại'],
  'gloss.full': ['with no space left', 'đầy, no'],
  'gloss.fool': ['a silly person', 'kẻ ngốc'],
  'gloss.think': ['to use your mind', 'nghĩ, suy nghĩ'],
  'gloss.sink': ['to go down in water', 'chìm'],
  'gloss.then': ['after that', 'rồi, sau đó'],
  'gloss.zen': ['calm and relaxed', 'thư thái, an nhiên'],
  'gloss.three': ['the number 3', 'số ba'],
  'gloss.tree': ['a tall plant with a trunk', 'cái cây'],
  'gloss.bad': ['not good', 'xấu, tệ'],
  'gloss.bed': ['what you sleep in', 'cái giường'],
  'gloss.live': ['to have your home somewhere', 'sống, ở'],
  'gloss.leave': ['to go away', 'rời đi'],
  'gloss.sheet': ['a flat piece of paper', 'tờ giấy'],
  'gloss.seat': ['a place to sit', 'chỗ ngồi'],
  'gloss.third': ['number 3 in a row', 'thứ ba, đứng sau thứ hai'],
  'hints.linkingAndA': [
    'In fast speech "and a" runs together and sounds like "anna".',
    'Khi nói nhanh, "and a" dính vào nhau, nghe gần như "ần-nờ".',
  ],
  'tips.vi.TH': [
    'Put the tip of your tongue between your teeth and blow gently. It isn\'t the Vietnamese "th" or "x".',
    'Đặt đầu lưỡi giữa hai hàm răng rồi thổi nhẹ hơi ra. Đây không phải âm "th" hay "x" của tiếng Việt.',
  ],
  'tips.vi.DH': [
    'Put the tip of your tongue between your teeth and let your throat buzz. It isn\'t the Vietnamese "đ" or "d".',
    'Đặt đầu lưỡi giữa hai hàm răng và để cổ họng rung lên. Đây không phải âm "đ" hay "d" của tiếng Việt.',
  ],
  'tips.vi.finalStop': [
    'Finish the word: say the /{{ipa}}/ at the end and let out a little air, so that people can hear it.',
    'Đọc trọn từ: đừng nuốt âm /{{ipa}}/ ở cuối, hãy bật nhẹ hơi ra để người nghe nhận ra.',
  ],
};

/**
 * Holds just a name and an accent, without the glosses, hints and tips that English has. The part
 * after `accent.` has to match the accent that the language catalog gives for `es`, which is
 * `latam`. In each pair English stands first and Vietnamese second; both are plain strings, so the
 * type checker wouldn't notice a swap. When the target pack is built, the pair under `name` is
 * split: "Spanish" goes to the English table and "tiếng Tây Ban Nha" to the Vietnamese one, both
 * under the key `name`.
 */
export const SPANISH_TEXTS: Readonly<Record<string, BothTexts>> = {
  name: ['Spanish', 'tiếng Tây Ban Nha'],
  'accent.latam': ['Latin America', 'Mỹ Latinh'],
};
