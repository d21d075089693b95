/*
 * Draws the answer area of one writing task: a control for putting tokens in order when the task
 * asks for it and has tokens, otherwise a multiline text field, with a count against the task's
 * minimum below. The text lives in the section's draft under the task's id. Both inputs send their
 * changes through `write`, and the count reads the text back through `textOf`, so the two stay in
 * step without passing anything to one another.
 */
import { useSyncExternalStore } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { ownMember } from '@/core/own-member';
import { useFieldText } from '@/platform/text/field-text';
import type { WritingTask } from '@/services/http/exam/exam-writing.records';
import { Text, TextField } from '@/ui';
import { usePalette } from '@/ui/theme';
import { lengthOf, minUnitsOf } from '../../kit/question/attempt-answers';
import { useDrafted } from '../drafts/draft-sync';
import type { SectionDraft } from '../drafts/exam-drafts';
import type { SectionExchange } from '../exchange/section-exchange';
import { OrderTokens } from './order-tokens';

const EDITOR_HEIGHT = 220;
/**
 * The larger of the two sizes wins: a window 800 high gives an editor of 288, and below a height
 * of about 611 the fixed 220 takes over.
 */
const EDITOR_SHARE = 0.36;

/**
 * A task with no entry in the draft reads as an empty string, so callers can trim or measure the
 * result without a null check.
 */
export const textOf = ({ id }: WritingTask, { texts }: SectionDraft) => ownMember(texts, id) ?? '';

type AnswerProps = { task: WritingTask; draft: SectionExchange; isLocked: boolean };
/** `isTooShort`: the gateway has refused to grade so little. */
type TaskProps = AnswerProps & { isTooShort: boolean };

/** Each part reads the draft for itself, so that a keystroke redraws no more than the field and the count. */
export function TaskAnswer({ task, draft, isLocked, isTooShort }: TaskProps) {
  // Used as the editor's key: a new value makes React mount a new field, which starts from the
  // draft's text. Something that changed on every keystroke would cost the learner the focus here.
  const takenAt = useSyncExternalStore(draft.subscribe, () => ownMember(draft.getState().takenAt, task.id));
  return (
    <View style={styles.answer}>
      {task.ui === 'order' && task.tokens ? (
        <Ordering task={task} draft={draft} isLocked={isLocked} />
      ) : (
        // A browser's field doesn't follow a text that comes from elsewhere.
        <Editor key={takenAt} task={task} draft={draft} isLocked={isLocked} />
      )}
      <Count task={task} draft={draft} isTooShort={isTooShort} />
    </View>
  );
}

/**
 * Spreads the texts as they are at the moment of the call and replaces this task's alone. Without
 * the spread, an edit to one task would send a record that lacks the answers to the others.
 */
const write = (draft: SectionExchange, task: WritingTask, text: string) =>
  draft.saveTyped({ texts: { ...draft.latest().texts, [task.id]: text } });

function Ordering({ task, draft, isLocked }: AnswerProps) {
  const value = useDrafted(draft, (work) => textOf(task, work));
  return (
    <OrderTokens
      tokens={task.tokens ?? []}
      value={value}
      disabled={isLocked}
      onChange={(text) => write(draft, task, text)}
    />
  );
}

function Editor({ task, draft, isLocked }: AnswerProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const { height } = useWindowDimensions();
  const text = useFieldText(draft.subscribe, () => textOf(task, draft.latest()));
  return (
    <TextField
      multiline
      {...text}
      onChangeText={(typed) => write(draft, task, typed)}
      editable={!isLocked}
      autoCorrect={false}
      spellCheck={false}
      autoComplete="off"
      accessibilityLabel={t('exam.writing.editor')}
      placeholder={t('exam.writing.placeholder')}
      placeholderTextColor={colors.muted}
      style={[styles.editor, { height: Math.max(EDITOR_HEIGHT, EDITOR_SHARE * height) }, isLocked && styles.locked]}
    />
  );
}

function Count({ task, draft, isTooShort }: Omit<TaskProps, 'isLocked'>) {
  const { t } = useTranslation();
  const length = useDrafted(draft, (work) => lengthOf(textOf(task, work), task.countUnit));
  const min = minUnitsOf(task);
  // With a minimum of 150 and 120 words written the shortfall is 30, and the hint below names it.
  // At 0 or less the count changes its tone and the hint goes.
  const shortfall = min - length;
  const inCharacters = task.countUnit === 'characters';
  return (
    <>
      <Text variant="small" weight="semibold" tone={shortfall > 0 ? 'soft' : 'ok'}>
        {t(inCharacters ? 'exam.writing.chars' : 'exam.writing.words', { words: length, min })}
      </Text>
      {/* Of words it says that fewer can be submitted, too. */}
      {shortfall > 0 && (inCharacters || !isTooShort) && (
        <Text variant="caption" tone="muted">
          {t(inCharacters ? 'exam.writing.leftChars' : 'exam.writing.left', { count: shortfall, min })}
        </Text>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  answer: { gap: 6 },
  editor: { padding: 12, fontSize: 15, lineHeight: 22, textAlignVertical: 'top' },
  locked: { opacity: 0.6 },
});
