import { i18n } from '@/core/i18n';

/** English and Vietnamese, for the concepts that the app's own texts don't know, or only repeat in English. */
const MEANINGS: ReadonlyMap<string, readonly [string, string]> = new Map([
  ['passport', ['the document for travelling abroad', 'hộ chiếu']],
  ['suitcase', ['a large case for your clothes', 'va li']],
  ['seat', ['a place to sit', 'chỗ ngồi']],
  ['window', ['the glass that you look out of', 'cửa sổ']],
  ['gate', ['where you get on the plane', 'cửa ra máy bay']],
  ['aisle', ['the passage between rows of seats', 'lối đi giữa các hàng ghế']],
  ['flight', ['a journey by plane', 'chuyến bay']],
  ['boarding_pass', ['the card that lets you on the plane', 'thẻ lên máy bay']],
  ['shop', ['where you buy things', 'cửa hàng']],
  ['leave', ['to go away', 'rời đi, khởi hành']],
  ['my_name_is', ['how you say what you are called', 'tôi tên là …']],
  ['im_from', ['how you say which country is yours', 'tôi đến từ …']],
  ['nice_to_meet_you', ['what you say to somebody new', 'rất vui được gặp bạn']],
  ['x_figure_out__understand', ['to understand by thinking', 'nghĩ ra, hiểu ra']],
  ['x_find_out__learn', ['to learn a fact', 'tìm hiểu, phát hiện']],
  ['x_no_worries__its_fine', ["it's all right", 'không sao đâu']],
]);

/** The word with its meaning in the language of the app, as the gateway would send it. */
export function withMeaning<Word extends { concept: string; meaning: string | null }>(word: Word): Word {
  const meaning = MEANINGS.get(word.concept)?.[i18n.language === 'vi' ? 1 : 0];
  return meaning ? { ...word, meaning } : word;
}
