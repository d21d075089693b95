import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useFittedSize } from '@/platform/text/fitted-size';
import { Text, type TextTone, type TextVariant, type TextWeight, typeScale } from '../text';
import { fonts } from '../theme';

type FittedTextProps = {
  text: string;
  variant: TextVariant;
  weight: TextWeight;
  tone?: TextTone;
  /** How far the text may shrink before it is cut. */
  smallest?: number;
  maxFontSizeMultiplier?: number;
  /** Of a box that is as wide as its place, not as the text: stretched, or with a width. */
  style?: StyleProp<TextStyle>;
};

/** One line that shrinks until it fits its place. */
export function FittedText({ text, variant, weight, smallest = 0.7, style, ...rest }: FittedTextProps) {
  const size = StyleSheet.flatten(style)?.fontSize ?? typeScale[variant].fontSize;
  const { fontSize = size, ...fit } = useFittedSize({ text, fontSize: size, fontFamily: fonts[weight], smallest });
  return (
    <Text variant={variant} weight={weight} numberOfLines={1} {...fit} {...rest} style={[style, { fontSize }]}>
      {text}
    </Text>
  );
}
