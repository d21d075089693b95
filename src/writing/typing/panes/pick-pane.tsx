/*
 * Lets the learner type codes and pick words from candidates. The input state lives in `useIme`,
 * and an effect copies its committed text and codes into the answer. Checking is blocked while
 * something is still being composed.
 */
import { useEffect, useEffectEvent } from 'react';
import { useTranslation } from 'react-i18next';
import { SimKeyboard, TONE_DIGITS } from '../../keyboard/sim-keyboard';
import { useIme } from '../../keyboard/use-ime';
import { levelOf } from '../modes';
import type { PaneProps } from './pane';

export function PickPane({ block, item, value, onChange, primary }: PaneProps) {
  const { t } = useTranslation();
  // An earlier answer comes back as a single pick, however many it was made of, with the joined
  // codes as its code.
  const ime = useIme(block, value.picked ? [{ text: value.picked, code: value.code ?? '' }] : []);
  const { committed, composing } = ime;
  const codes = ime.picks.map(({ code }) => code).join(' ');

  // As an effect event it calls the latest `onChange` without being a dependency, so a new
  // callback doesn't set off another report.
  const report = useEffectEvent((picked: string, code: string) =>
    onChange(() => ({ picked: picked || null, code: code || null })),
  );
  useEffect(() => report(committed, codes), [committed, codes]);

  return (
    <SimKeyboard
      keys={block.method?.keys ?? []}
      toneDigits={block.method?.toneMarks === 'digits' ? TONE_DIGITS : undefined}
      committed={committed}
      composing={composing}
      tip={t(levelOf(item) === 3 ? 'typing.phraseHint' : 'typing.pickHint')}
      showCandidates
      candidates={ime.candidates.map(({ text }) => text)}
      onPick={ime.pick}
      onKey={ime.key}
      onBackspace={ime.backspace}
      onSpace={ime.space}
      onCheck={primary.onPress}
      checkLabel={primary.label}
      checkDisabled={primary.disabled || composing.trim() !== ''}
    />
  );
}
