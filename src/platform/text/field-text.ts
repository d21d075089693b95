import { useSyncExternalStore } from 'react';
import type { UseFieldText } from './field-text.types';

/** Never `defaultValue`: Android puts that text back whenever the field's colour, opacity or font size changes. */
export const useFieldText: UseFieldText = (subscribe, read) => ({ value: useSyncExternalStore(subscribe, read) });
