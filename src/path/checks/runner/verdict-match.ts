import { ownMember } from '@/core/own-member';
import { plainQuotes } from '@/core/words';
import type { BlockResult } from '@/services/http/path/blocks.records';
import type { AnswersByKey, BlockAnswer } from '@/services/http/path/blocks-attempt.records';

const plain = (text: string | null | undefined) =>
  plainQuotes(text ?? '')
    .trim()
    .normalize('NFC')
    .toLowerCase();

/**
 * Whether a verdict is the one on this answer, by what it quotes: another device may have answered first. A text without
 * a mistake is quoted nowhere, and taken for another where it is all there is. The results of the other kinds themselves
 * show what was graded.
 */
export function isVerdictOn({ items, feedback }: BlockResult, answer: BlockAnswer): boolean {
  if ('text' in answer) {
    const [text, fixes] = [answer.text ?? '', feedback?.fixes ?? []];
    if (!fixes.every(({ wrong, start }) => text.startsWith(wrong, start ?? text.indexOf(wrong)))) return false;
    if ('rewriteOf' in answer) return fixes.length > 0;
  }
  const entered = 'answers' in answer ? answer.answers : 'exercises' in answer ? answer.exercises : null;
  if (!entered) return true;
  const given: AnswersByKey = Object.fromEntries(items.map((item) => [item.key, item.given ?? '']));
  return Object.keys({ ...given, ...entered }).every(
    (key) => plain(ownMember(given, key)) === plain(ownMember(entered, key)),
  );
}
