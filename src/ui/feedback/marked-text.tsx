import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useTarget } from '@/core/target';
import { WORD_BUTTON_ROLE } from '@/platform/accessibility/text-link';
import { Text } from '../text';
import { usePalette } from '../theme';
import { type Mark, splitMarked } from './marks';

type MarkedTextProps = {
  /** Exactly as it was graded: the errors' offsets count in it. */
  text: string;
  wrongs: readonly (Mark | string)[];
  selected?: number | null;
  onSelect?: (position: number) => void;
};

/** A learner's text with its errors marked and numbered in place. */
export function MarkedText({ text, wrongs, selected = null, onSelect }: MarkedTextProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const [target] = useTarget();

  return (
    <Text language={target}>
      {splitMarked(text, wrongs).map(({ text: words, mark }) =>
        mark === null ? (
          words
        ) : (
          <Text key={mark}>
            <Text
              weight="bold"
              tone="danger"
              style={[styles.wrong, { backgroundColor: mark === selected ? colors.warnBg : colors.dangerBg }]}
              {...(onSelect && {
                accessibilityRole: WORD_BUTTON_ROLE,
                accessibilityLabel: t('blockWrite.markA11y', { n: mark + 1, text: words }),
                onPress: () => onSelect(mark),
              })}
            >
              {words}
            </Text>
            <Text variant="micro" weight="bold" tone="danger" style={styles.number}>{` ${mark + 1}`}</Text>
          </Text>
        ),
      )}
    </Text>
  );
}

const styles = StyleSheet.create({
  // A browser draws this as a button, which would centre words that run over two lines.
  wrong: { textDecorationLine: 'underline', textAlign: 'left' },
  // Android gives the whole line the height that its last run names.
  number: { lineHeight: 24 },
});
