import type { ReplySuggestion, WordLookup } from '../../http/conversation/conversation.records';
import { type ByLocale, both } from './by-locale';

type Hint = { length: ReplySuggestion['length']; text: string; gloss: ByLocale };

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

type Entry = Pick<WordLookup, 'lemma' | 'ipa' | 'pos' | 'wordId'> & { meaning: ByLocale };

const noun = (lemma: string, ipa: string, meaning: ByLocale, wordId: string | null = `w_${lemma}`): Entry => ({
  lemma,
  ipa,
  pos: 'noun',
  wordId,
  meaning,
});

export const DICTIONARY: ReadonlyMap<string, Entry> = new Map([
  ['passport', noun('passport', '/ˈpæspɔːrt/', both('the document for travelling abroad', 'hộ chiếu'))],
  ['aisle', noun('aisle', '/aɪl/', both('the passage between rows of seats', 'lối đi giữa các hàng ghế'))],
  ['seat', noun('seat', '/siːt/', both('a place to sit', 'chỗ ngồi'))],
  ['milk', noun('milk', '/mɪlk/', both('the white drink that cows give', 'sữa'))],
  ['questions', noun('question', '/ˈkwestʃən/', both('something that you ask', 'câu hỏi'), null)],
]);

export const UNKNOWN_MEANING = both('The sample dictionary lacks this word.', 'Từ điển mẫu chưa có từ này.');
export const SENTENCE_MEANING = both('A sample meaning of the whole sentence.', 'Đây là nghĩa mẫu của cả câu.');
