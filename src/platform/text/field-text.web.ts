import { useState } from 'react';
import type { UseFieldText } from './field-text.types';

/** A browser's field keeps its text. Handing it back at every keystroke would double what a keystroke costs. */
export const useFieldText: UseFieldText = (_subscribe, read) => {
  const [defaultValue] = useState(read);
  return { defaultValue };
};
