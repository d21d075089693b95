import type { StyleProp, TextStyle } from 'react-native';
import type { TextVariant, TextWeight } from '../text';

export type FittedTextProps = {
  text: string;
  variant: TextVariant;
  weight: TextWeight;
  /** How far the text may shrink before it is cut. */
  smallest?: number;
  maxFontSizeMultiplier?: number;
  /** Of a box that is as wide as its place, not as the text: stretched, or with a width. */
  style?: StyleProp<TextStyle>;
};
