import { ownMember } from '@/core/own-member';
import type { BlockResult } from '@/services/http/path/blocks.records';
import type { AnswersByKey, BlockAnswer } from '@/services/http/path/blocks-attempt.records';

const plain = (text: string | null | undefined) => (text ?? '').trim().normalize('NFC').toLowerCase();

/**
 * Whether a verdict is the one on this answer, by what it quotes: another device may have answered first. A text without
 * a mistake is quoted nowhere, and taken for another. The results of the other kinds themselves show what was graded.
 */
export function isVerdictOn({ items, feedback }: BlockResult, answer: BlockAnswer): boolean {
  if ('rewriteOf' in answer) {
    const fixes = feedback?.fixes ?? [];
    return (
      fixes.length > 0 &&
      fixes.every(({ wrong, start }) => answer.text.startsWith(wrong, start ?? answer.text.indexOf(wrong)))
    );
  }
  const entered = 'answers' in answer ? answer.answers : 'exercises' in answer ? answer.exercises : null;
  if (!entered) return true;
  const given: AnswersByKey = Object.fromEntries(items.map((item) => [item.key, item.given ?? '']));
  return Object.keys({ ...given, ...entered }).every(
    (key) => plain(ownMember(given, key)) === plain(ownMember(entered, key)),
  );
}
