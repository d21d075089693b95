import type { TypingItem } from '@/services/http/path/blocks.records';
import type { TypingAnswer } from '@/services/http/path/blocks-attempt.records';
import type { TypingMode, TypingRecord } from '../modes';

/** A pane takes the answer to one item, and starts from what was answered before. */
export type PaneProps = {
  block: TypingRecord;
  item: TypingItem;
  mode: TypingMode;
  value: TypingAnswer;
  /** `change` is given the newest answer, which fast typing may not have drawn yet. */
  onChange: (change: (answer: TypingAnswer) => Partial<Pick<TypingAnswer, 'code' | 'picked' | 'final'>>) => void;
  /** The way on, which each pane draws itself. */
  primary: { label: string; disabled: boolean; onPress: () => void };
};
