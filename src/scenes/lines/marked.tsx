import { useTarget } from '@/core/target';
import { Text } from '@/ui';
import type { TextProps } from '@/ui/text';
import { usePalette } from '@/ui/theme';
import { markWords } from './mark-words';

type MarkedProps = Pick<TextProps, 'variant' | 'weight' | 'style'> & {
  text: string;
  phrases: readonly string[];
  markColor?: string;
};

/** A line of a scene with the words to learn in bold. */
export function Marked({ text, phrases, markColor, variant = 'body', ...look }: MarkedProps) {
  const { colors } = usePalette();
  const [target] = useTarget();
  return (
    <Text variant={variant} language={target} {...look}>
      {markWords(text, phrases).map((piece, place) =>
        piece.hit ? (
          // biome-ignore lint/suspicious/noArrayIndexKey: a piece is known only by its place in the line.
          <Text key={place} variant={variant} weight="bold" style={{ color: markColor ?? colors.primary }}>
            {piece.text}
          </Text>
        ) : (
          piece.text
        ),
      )}
    </Text>
  );
}
