import type { BlockKind } from '../../constants';
import { activeSeconds } from './path-shared';

/** Question number or exercise id → the chosen option or the typed text. */
export type AnswersByKey = Readonly<Record<string, string>>;

export type GrammarAnswer = {
  exercises: AnswersByKey;
  spoke: boolean;
  /** Null when the learner skipped the writing. */
  text: string | null;
};

export type HandwriteEntry = {
  c: string;
  level: number;
  strokes: number;
  mistakes: number;
  orderErrors: number;
  hints: number;
  skipped: boolean;
  ms: number;
};

export type TypingAnswer = {
  index: number;
  code: string | null;
  picked: string | null;
  final: string | null;
  toneOk: boolean | null;
  tries: number;
  skipped: boolean;
  ms: number;
};

/** What the screen of each kind of block hands in. */
type BlockAnswers = {
  listen: { answers: AnswersByKey };
  read: { answers: AnswersByKey };
  quiz: { answers: AnswersByKey };
  vocab: {
    words: readonly { id: string; correct: boolean }[];
    /** Only of a block that has collocation exercises. */
    collocations?: readonly { text: string; choice: string }[];
  };
  grammar: GrammarAnswer;
  /** `sort`: word → IPA of the group it was put in. */
  sound: { sort: AnswersByKey; say: readonly { index: number; score: number | null }[] };
  spell: { typed: AnswersByKey; said: readonly string[] | null };
  link: { done: true; score: number | null };
  /** `rewriteOf`: the attempt that this text replaces. */
  write: { text: string; rewriteOf: string | null };
  speak: { sessionId: string };
  handwrite: { chars: readonly HandwriteEntry[] };
  typing: { items: readonly TypingAnswer[] };
};
export type BlockAnswer<Kind extends BlockKind = BlockKind> = BlockAnswers[Kind];

/** The body that sends an attempt. A text and a conversation are told by their members, whatever block asked for them. */
export function attemptBody(kind: BlockKind, answer: BlockAnswer, seconds: number): object {
  const active_s = activeSeconds(seconds);
  if ('rewriteOf' in answer) return { text: answer.text, rewrite_of: answer.rewriteOf, active_s };
  if ('sessionId' in answer) return { session_id: answer.sessionId, active_s };
  if (kind === 'handwrite' && 'chars' in answer) {
    return {
      chars: answer.chars.map(({ orderErrors, ...step }) => ({ ...step, order_errors: orderErrors })),
      active_s,
    };
  }
  if (kind === 'typing' && 'items' in answer) {
    return { items: answer.items.map(({ toneOk, ...step }) => ({ ...step, tone_ok: toneOk })), active_s };
  }
  return { ...answer, active_s };
}
