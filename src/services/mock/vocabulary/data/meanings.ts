/*
 * Holds the texts of the sample words and adds them in the language of the app. Examples are keyed
 * by the whole id, such as "w_passport", but meanings by concept, such as "passport"; expressions
 * keep their "x_" in both uses of the table of meanings, as key and as concept. The language is
 * read at each call, so a word that already has its texts must pass through withMeaning or
 * withTexts again after a switch. An example listed here replaces one from the target pack with
 * the same id.
 */
import { i18n } from '@/core/i18n';
import { ENGLISH_EXAMPLES } from '../../account/target-packs-examples';
import type { BothTexts } from '../../account/target-packs-texts';

/** The example of each word, by its id, with its translation: the target pack's, and those of the words that it lacks. */
const EXAMPLES: Readonly<Record<string, BothTexts>> = {
  ...ENGLISH_EXAMPLES,
  w_passport: ['May I see your passport?', 'Cho tôi xem hộ chiếu của anh chị ạ.'],
  w_suitcase: ['My suitcase is too heavy.', 'Va li của tôi nặng quá.'],
  w_seat: ['Is this seat free?', 'Ghế này còn trống không ạ?'],
  w_window: ['I like to sit by the window.', 'Tôi thích ngồi cạnh cửa sổ.'],
  w_gate: ['Please go to gate twelve.', 'Mời anh chị ra cửa số mười hai.'],
  w_aisle: ['An aisle seat, please.', 'Cho tôi ghế cạnh lối đi ạ.'],
  w_flight: ['Our flight leaves at nine.', 'Chuyến bay của chúng tôi cất cánh lúc chín giờ.'],
  w_boarding_pass: ['Here is your boarding pass.', 'Thẻ lên máy bay của anh chị đây ạ.'],
  w_thank_you: ['Thank you for waiting.', 'Cảm ơn bạn đã chờ.'],
  w_house: ['My house is number eleven.', 'Nhà tôi ở số mười một.'],
  w_shop: ['The shop sells bread.', 'Cửa hàng này bán bánh mì.'],
  w_city: ['This bus goes to the city.', 'Xe buýt này vào thành phố.'],
  w_leave: ['We leave at twelve.', 'Mười hai giờ chúng tôi đi.'],
};

/** What each concept means in English and, where the app's own texts don't know it, in Vietnamese. */
const MEANINGS: Readonly<Record<string, readonly [english: string, vietnamese?: string]>> = {
  coffee: ['a hot drink made from roasted beans'],
  juice: ['a drink made from fruit'],
  water: ['what comes out of the tap'],
  bread: ['baked food, made from flour'],
  tea: ['a hot drink made with dried leaves'],
  small: ['not big'],
  id_like: ['a polite way to ask for something'],
  to_go: ['packed, so that you can take it with you'],
  check: ['the paper that says what your meal costs'],
  how_much: ['the question about a price'],
  milk: ['the white drink that comes from cows'],
  passport: ['the document for travelling abroad', 'hộ chiếu'],
  ticket: ['what you buy to get on a train or a bus'],
  suitcase: ['what you pack your clothes in for a holiday', 'va li'],
  bag: ['what you put your shopping in'],
  seat: ['a place to sit', 'chỗ ngồi'],
  window: ['the glass that you look out of', 'cửa sổ'],
  gate: ['where you get on the plane', 'cửa ra máy bay'],
  aisle: ['the passage between rows of seats', 'lối đi giữa các hàng ghế'],
  flight: ['a journey by plane', 'chuyến bay'],
  boarding_pass: ['the card that lets you on the plane', 'thẻ lên máy bay'],
  please: ['the polite word when you ask for something'],
  thank_you: ['what you say when somebody has helped you'],
  eleven: ['11'],
  twelve: ['12'],
  fifteen: ['15'],
  twenty: ['20'],
  first: ['before all the others'],
  street: ['a road in a town'],
  house: ['a building where people live'],
  shop: ['where you buy things', 'cửa hàng'],
  city: ['a large town'],
  leave: ['to go away', 'rời đi, khởi hành'],
  door: ['what you open to go into a room'],
  my_name_is: ['how you say what you are called'],
  im_from: ['how you say where your home is'],
  nice_to_meet_you: ['how you say that you are glad to know somebody'],
  x_figure_out__understand: ['to understand by thinking', 'nghĩ ra, hiểu ra'],
  x_find_out__learn: ['to learn a fact', 'tìm hiểu, phát hiện'],
  x_no_worries__its_fine: ["it's all right", 'không sao đâu'],
  x_up_for__willing: ['happy to join in', 'muốn tham gia'],
  x_catch_up_on__do_late: ['to do what you had no time for', 'làm bù'],
  x_hang_out__together: ['to spend free time together', 'đi chơi với nhau'],
  x_check_out__look_at: ['to go and have a look at', 'ghé xem thử'],
  x_play_it_by_ear__decide_later: ['to decide when the time comes', 'đến lúc đó rồi tính'],
};

/**
 * Vietnamese takes the second text and any other language the first. A missing translation gives
 * null rather than the English text: in Vietnamese "passport" gives "hộ chiếu", but "coffee",
 * which has one text only, gives null. An unknown key gives null too.
 */
const inLanguage = (texts: readonly [string, string?] | undefined) => texts?.[i18n.language === 'vi' ? 1 : 0] ?? null;

/**
 * Only the first sentence of the pair is kept, as a list, since a word holds a list of examples:
 * "w_seat" gives "Is this seat free?" alone. The translation is left to withTexts, and an id
 * without an example gives an empty list.
 */
export const exampleOf = (id: string): string[] => EXAMPLES[id]?.slice(0, 1) ?? [];

/**
 * Expects a concept, not an id: "w_passport" would find nothing and give null, where "passport"
 * finds its text.
 */
export const meaningOf = (concept: string) => inLanguage(MEANINGS[concept]);

/** The word with its meaning in the language of the app, as the gateway would send it. */
export const withMeaning = <Word extends { concept: string; meaning: string | null }>(word: Word): Word => ({
  ...word,
  meaning: meaningOf(word.concept),
});

/** The same, with the translation of its example. */
export const withTexts = <Word extends { id: string; concept: string; meaning: string | null }>(word: Word) => ({
  ...withMeaning(word),
  exampleGloss: [inLanguage(EXAMPLES[word.id])],
});
