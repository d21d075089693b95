import type { TextStyle } from 'react-native';

/** A browser's field of several lines keeps its height unless it is told to grow. */
export const GROWS_WITH_TEXT = { fieldSizing: 'content' } as TextStyle;
