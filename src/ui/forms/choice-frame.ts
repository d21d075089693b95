import type { PaletteColors } from '../theme';

/** The box of one option among others. */
export const choiceFrame = (selected: boolean, colors: PaletteColors, idleBorder = 1.5) =>
  selected
    ? { backgroundColor: colors.primarySoft, borderColor: colors.primary, borderWidth: 2 }
    : { backgroundColor: colors.surface, borderColor: colors.line, borderWidth: idleBorder };
