import type { TextProps } from 'react-native';

export type LineToFit = {
  text: string;
  fontSize: number;
  fontFamily: string;
  /** How far the text may shrink before it is cut. */
  smallest: number;
};

export type FittedSize = Pick<TextProps, 'adjustsFontSizeToFit' | 'minimumFontScale' | 'onLayout'> & {
  fontSize?: number;
};
