import type { MeasuredView } from './focused-field.types';

/** Always none: a browser itself scrolls the field with the focus into view. */
export const focusedField = (): MeasuredView | null => null;
