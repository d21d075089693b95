/*
 * Holds fixed texts that help a learner through a sample conversation: replies to choose from,
 * word meanings and translations of the partner's lines. Hints and meanings pair English with
 * Vietnamese, so one set serves both interface languages. SCAFFOLD_HINTS goes by position, and its
 * four rows match the four answers of the café script. DICTIONARY and SENTENCES go by exact text,
 * so a partner's line that changes in a script must change as a key of SENTENCES too, or a lookup
 * by that line finds nothing.
 */
import type { ReplySuggestion, WordLookup } from '../../http/conversation/conversation.records';
import { type ByLocale, both } from './by-locale';

/**
 * The length borrows its type from ReplySuggestion, so a value that the record does not know fails
 * to compile.
 */
type Hint = { length: ReplySuggestion['length']; text: string; gloss: ByLocale };

/**
 * The two glosses do different work: the English one names the aim, the Vietnamese one translates.
 * 'A coffee, please.' thus has 'Ask for a coffee.' beside 'Cho tôi một cà phê.'
 */
const hint = (length: Hint['length'], text: string, en: string, vi: string): Hint => ({
  length,
  text,
  gloss: both(en, vi),
});

/** For each line of a scaffolded script. */
export const SCAFFOLD_HINTS: readonly (readonly Hint[])[] = [
  [
    hint('short', 'A coffee, please.', 'Ask for a coffee.', 'Cho tôi một cà phê.'),
    hint('medium', 'I would like a tea.', 'Ask for a tea.', 'Tôi muốn một tách trà.'),
    hint('long', 'Can I have some water, please?', 'Ask for water.', 'Cho tôi xin ít nước được không?'),
  ],
  [
    hint('short', 'Small, please.', 'Choose the small one.', 'Cho tôi cỡ nhỏ.'),
    hint('medium', 'A large one, please.', 'Choose the large one.', 'Cho tôi một ly lớn.'),
  ],
  [
    hint('short', 'No, thank you.', 'Take it without milk.', 'Không, cảm ơn.'),
    hint('medium', 'Yes, with milk, please.', 'Take it with milk.', 'Có, cho tôi thêm sữa.'),
  ],
  [
    hint('short', 'Thank you!', 'Say thanks.', 'Cảm ơn!'),
    hint('medium', 'Thank you. Goodbye!', 'Say thanks and leave.', 'Cảm ơn. Tạm biệt!'),
  ],
];

/**
 * These replies name no topic, so they fit a partner's line from any of the scripts. There is one
 * of each length, from short to long.
 */
export const DEFAULT_HINTS: readonly Hint[] = [
  hint('short', 'Yes, please.', 'Agree politely.', 'Vâng, làm ơn.'),
  hint('medium', 'Could you say that again, please?', 'Ask to hear it again.', 'Bạn nói lại giúp tôi được không?'),
  hint(
    'long',
    'I am not sure I understand. Could you speak more slowly?',
    'Ask for slower speech.',
    'Tôi chưa hiểu lắm. Bạn nói chậm hơn được không?',
  ),
];

/**
 * The meaning stays a pair here, unlike the other fields, which are the same in either language.
 */
type Entry = Pick<WordLookup, 'lemma' | 'ipa' | 'pos' | 'wordId'> & { meaning: ByLocale };

/**
 * Leaving out wordId derives it from the lemma: 'seat' gives 'w_seat', the same id that word() in
 * the scripts gives its target word. An explicit null does not trigger the default, so 'question'
 * keeps null and has no id.
 */
const noun = (lemma: string, ipa: string, meaning: ByLocale, wordId: string | null = `w_${lemma}`): Entry => ({
  lemma,
  ipa,
  pos: 'noun',
  wordId,
  meaning,
});

/**
 * Keys are lower-case words as they stand in a line, not lemmas: 'questions' leads to the lemma
 * 'question', while 'question' itself is no key. Another inflected form needs its own entry.
 */
export const DICTIONARY: ReadonlyMap<string, Entry> = new Map([
  ['passport', noun('passport', '/ˈpæspɔːrt/', both('the document for travelling abroad', 'hộ chiếu'))],
  ['aisle', noun('aisle', '/aɪl/', both('the passage between rows of seats', 'lối đi giữa các hàng ghế'))],
  ['seat', noun('seat', '/siːt/', both('a place to sit', 'chỗ ngồi'))],
  ['milk', noun('milk', '/mɪlk/', both('the white drink that cows give', 'sữa'))],
  ['questions', noun('question', '/ˈkwestʃən/', both('something that you ask', 'câu hỏi'), null)],
]);

/**
 * A pair like the meaning of an entry, so it can take the place of one where DICTIONARY has no
 * match.
 */
export const UNKNOWN_MEANING = both('The sample dictionary lacks this word.', 'Từ điển mẫu chưa có từ này.');

/** What the partners say, in Vietnamese. In English it needs no translation. */
export const SENTENCES: ReadonlyMap<string, string> = new Map([
  [
    'Good morning! Where are you flying today? May I see your passport?',
    'Chào buổi sáng! Hôm nay bạn bay đi đâu? Cho tôi xem hộ chiếu nhé.',
  ],
  ['Thank you. How many bags are you checking in?', 'Cảm ơn bạn. Bạn ký gửi mấy kiện hành lý?'],
  [
    'No problem. Would you like a window seat or an aisle seat?',
    'Không sao. Bạn muốn ngồi cạnh cửa sổ hay cạnh lối đi?',
  ],
  ['Here is your boarding pass. Do you have any questions?', 'Thẻ lên máy bay của bạn đây. Bạn cần hỏi gì thêm không?'],
  [
    'It is on your left, just past security. Have a good flight!',
    'Ở bên tay trái, ngay sau cửa an ninh. Chúc bạn bay vui vẻ!',
  ],
  ['Hello! What would you like?', 'Xin chào! Bạn dùng gì?'],
  ['Small or large?', 'Cỡ nhỏ hay cỡ lớn?'],
  ['Do you want milk?', 'Bạn có muốn thêm sữa không?'],
  ['Here you are. Enjoy!', 'Của bạn đây. Chúc bạn ngon miệng!'],
  ['Hi, nice to meet you! How is your day going?', 'Chào bạn, rất vui được gặp bạn! Hôm nay của bạn thế nào?'],
  ['Glad to hear it. What are your plans for the evening?', 'Vậy thì vui quá. Tối nay bạn định làm gì?'],
  ['That sounds lovely. It was nice talking to you!', 'Nghe hay đấy. Nói chuyện với bạn thật vui!'],
  ['Hello, how can I help you today?', 'Xin chào, tôi có thể giúp gì cho bạn?'],
  ['I see. When did that happen?', 'Tôi hiểu rồi. Chuyện đó xảy ra khi nào?'],
  [
    'That is a little late, I am afraid. What would you like me to do?',
    'Tiếc là hơi muộn rồi. Bạn muốn tôi giải quyết thế nào?',
  ],
  ['All right, I think we can do that. Is there anything else?', 'Được, tôi nghĩ là làm được. Bạn cần gì nữa không?'],
  ['You are welcome. Have a nice day!', 'Không có gì. Chúc bạn một ngày tốt lành!'],
  [
    'Thanks for coming in. Could you tell me a little about yourself?',
    'Cảm ơn bạn đã đến. Bạn giới thiệu đôi chút về mình được không?',
  ],
  ['Why are you interested in this position?', 'Vì sao bạn quan tâm đến vị trí này?'],
  [
    'Tell me about a difficult situation at work. What did you do?',
    'Hãy kể về một tình huống khó trong công việc. Bạn đã làm gì?',
  ],
  ['Do you have any questions for us?', 'Bạn có câu hỏi nào cho chúng tôi không?'],
  [
    'We will be in touch next week. Thank you for your time.',
    'Tuần sau chúng tôi sẽ liên hệ. Cảm ơn bạn đã dành thời gian.',
  ],
]);
