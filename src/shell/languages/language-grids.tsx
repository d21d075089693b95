/*
 * Turns the languages on offer into grids of tiles, one for the first language and one for the
 * target. Neither grid holds the choice: it comes in as `selected`, and a tap goes out through
 * `onSelect` with the code. A language that isn't open yet is still listed, but its tile can't be
 * pressed.
 */
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import { textOr } from '@/core/i18n/lookup';
import type { L1Option, TargetOption } from '@/services/http/account/enrollment.records';
import { subName, useCurrentLocale } from './language-names';
import { Grid, LanguageTile } from './language-tile';

type L1GridProps = { options: readonly L1Option[]; selected: string; onSelect: (code: string) => void };

export function L1Grid({ options, selected, onSelect }: L1GridProps) {
  const { t } = useTranslation();
  const locale = useCurrentLocale();
  return (
    <Grid>
      {options.map(({ l1, name, flag, status }) => (
        <LanguageTile
          key={l1}
          code={l1}
          name={name}
          sub={subName(t, locale, l1, name)}
          flag={flag}
          soon={status === 'soon'}
          selected={l1 === selected}
          onPress={() => onSelect(l1)}
        />
      ))}
    </Grid>
  );
}

/** The name in the interface language and the accent that is taught, as far as they are known. */
export function targetSub(t: TFunction, locale: string, { target, name, accent }: TargetOption): string {
  // Empty when the translation equals the language's own name; a `null` name equals no
  // translation.
  const translated = subName(t, locale, target, name);
  // An accent without a text of its own becomes empty and is left out, so its raw code is never
  // shown.
  const accentText = accent ? textOr(t, `targetPick.accent.${accent}`, '') : '';
  // In English, `es` with `latam` gives "Spanish · Latin America". `en` named "English" with `us`
  // leaves only "American accent", and with neither part the result is empty.
  if (translated && accentText) return t('targetPick.optionSub', { name: translated, accent: accentText });
  return translated || accentText;
}

/**
 * `selected` is `null` as long as no target has been chosen.
 */
type TargetPickerProps = {
  options: readonly TargetOption[];
  selected: string | null;
  onSelect: (code: string) => void;
};

/**
 * A target that isn't open shows neither its subtitle nor a selection, even when its code equals
 * `selected`.
 */
export function TargetPicker({ options, selected, onSelect }: TargetPickerProps) {
  const { t } = useTranslation();
  const locale = useCurrentLocale();
  const isOpen = (option: TargetOption) => option.status === 'open';
  // Open targets come first, and each group keeps the order it came in: open A, closed B, open C
  // become A, C, B. The filters build new arrays, so the caller's list isn't touched.
  const ordered = [...options.filter(isOpen), ...options.filter((option) => !isOpen(option))];
  return (
    <Grid>
      {ordered.map((option) => (
        <LanguageTile
          key={option.target}
          code={option.target}
          name={option.name}
          sub={isOpen(option) ? targetSub(t, locale, option) : ''}
          flag={option.flag}
          soon={!isOpen(option)}
          selected={isOpen(option) && option.target === selected}
          onPress={() => onSelect(option.target)}
        />
      ))}
    </Grid>
  );
}
