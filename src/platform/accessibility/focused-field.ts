/*
 * Hands out the text input that has the focus, or null when none has.
 */
import { TextInput } from 'react-native';
import type { MeasuredView } from './focused-field.types';

export const focusedField = (): MeasuredView | null => TextInput.State.currentlyFocusedInput() ?? null;
