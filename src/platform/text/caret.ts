/*
 * Puts the caret at one place by selecting an empty range there.
 */
import type { TextInput } from 'react-native';

export const placeCaret = (field: TextInput, place: number) => field.setSelection(place, place);
