/*
 * Connects the simulated keyboard to one answer field, for the modes `code` and `text`. A key, a
 * space or a backspace becomes a function from old text to new, which `edit` applies to the field
 * that the mode uses. The keyboard shows the result as composing text, with nothing committed.
 */
import { useTranslation } from 'react-i18next';
import { withoutLast, withSpace } from '../../keyboard/edit-code';
import { composeText } from '../../keyboard/ime-syllables';
import { SimKeyboard, TONE_DIGITS } from '../../keyboard/sim-keyboard';
import type { PaneProps } from './pane';
import { SyllableStatus } from './syllable-status';

/** The keys write the answer as it is: a word's reading, or the word in a script that has keys of its own. */
export function CodePane({ block: { method, syllables }, mode, value, onChange, primary }: PaneProps) {
  const { t } = useTranslation();
  const isCode = mode === 'code';
  const typed = (isCode ? value.code : value.picked) ?? '';
  const toneMarks = isCode && method ? method.toneMarks : 'none';

  // The change works on the answer handed in, not on `typed`, which may lag behind quick keys.
  // Outside `code` the text is passed through `composeText` after each change, including a
  // backspace.
  const edit = (change: (text: string) => string) =>
    onChange(({ code, picked }) =>
      isCode ? { code: change(code ?? '') } : { picked: composeText(method?.kind, change(picked ?? '')) },
    );

  return (
    <SimKeyboard
      keys={method?.keys ?? []}
      toneDigits={toneMarks === 'digits' ? TONE_DIGITS : undefined}
      committed=""
      composing={typed}
      status={isCode && syllables.length > 0 && <SyllableStatus typed={typed} syllables={syllables} />}
      tip={
        toneMarks === 'none' ? undefined : t(method?.tonesRequired ? 'typing.tonesRequired' : 'typing.tonesOptional')
      }
      onKey={(label) => edit((text) => text + label)}
      onBackspace={() => edit(withoutLast)}
      onSpace={() => edit(withSpace)}
      onCheck={primary.onPress}
      checkLabel={primary.label}
      checkDisabled={primary.disabled}
    />
  );
}
