import { Text } from '../text';
import type { FittedTextProps } from './fitted-text.types';

/** One line that shrinks until it fits its place. */
export function FittedText({ text, smallest = 0.7, ...rest }: FittedTextProps) {
  return (
    <Text numberOfLines={1} adjustsFontSizeToFit minimumFontScale={smallest} {...rest}>
      {text}
    </Text>
  );
}
