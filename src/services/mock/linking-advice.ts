import { plainQuotes, splitWords } from '@/core/words';
import { say } from './say';

const LINK = 'First';

/** The samples can't read. This advice suits any text, so that there is something marked and to rewrite. */
export function linkingAdvice(text: string) {
  return splitWords(text)
    .slice(0, 1)
    .filter((word) => word.text !== LINK)
    .map(({ text: wrong, start, end }) => {
      const isI = /^I($|')/.test(plainQuotes(wrong));
      return {
        wrong,
        right: `${LINK}, ${isI ? wrong : wrong.charAt(0).toLowerCase() + wrong.slice(1)}`,
        why: say(
          'Sample feedback: a linking word at the beginning helps the reader follow you.',
          'Nhận xét mẫu: mở đầu bằng một từ nối thì người đọc dễ theo dõi hơn.',
        ),
        start,
        end,
      };
    });
}
