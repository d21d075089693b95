/*
 * Shows options as a grid of cards, with pictures or with labels, from which one can be picked.
 * The parent owns the choice: a tap only reports the option's `concept`, and the card changes when
 * a new `selected` comes back. Once `correct` is set, cards can also carry a mark, which overrides
 * the selection in the border's colour. What a card needs is worked out per option in the grid,
 * and the card itself only draws it.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { ConceptImage } from '../concept-image';
import { Icon } from '../icon';
import { Text } from '../text';
import { type PaletteColors, radii, usePalette } from '../theme';

/**
 * `concept` is the React key and is compared with `selected` and `correct`, so it must be unique
 * among the options.
 */
type PictureOption = { concept: string; label: string; uri?: string | null };
type Mark = 'right' | 'wrong' | null;

type PictureChoiceProps = {
  options: readonly PictureOption[];
  selected?: string | null;
  onSelect: (concept: string) => void;
  /** The right answer, once it may be shown. */
  correct?: string | null;
  disabled?: boolean;
};

export function PictureChoice({ options, selected, onSelect, correct = null, disabled = false }: PictureChoiceProps) {
  // One option without a `uri` turns the whole grid to labels, so the two looks never mix. `every`
  // is true of an empty list, hence the check of the length.
  const hasPictures = options.length > 0 && options.every((option) => option.uri);
  // With `correct` 'cat' and `selected` 'dog', cat gets 'right', dog gets 'wrong' and the others
  // get null. If cat was selected, it is the only card with a mark.
  const markOf = (concept: string): Mark => {
    if (correct === null) return null;
    if (concept === correct) return 'right';
    return concept === selected ? 'wrong' : null;
  };
  return (
    <View accessibilityRole="radiogroup" style={styles.grid}>
      {options.map((option) => (
        <OptionCard
          key={option.concept}
          option={option}
          hasPicture={hasPictures}
          selected={option.concept === selected}
          mark={markOf(option.concept)}
          disabled={disabled}
          onPress={() => onSelect(option.concept)}
        />
      ))}
    </View>
  );
}

type OptionCardProps = {
  option: PictureOption;
  /**
   * Decided for the whole grid, so it can be false although this option has a `uri`.
   */
  hasPicture: boolean;
  selected: boolean;
  mark: Mark;
  disabled: boolean;
  onPress: () => void;
};

/**
 * With a picture the label isn't drawn, but it still names the card for screen readers.
 */
function OptionCard({ option, hasPicture, selected, mark, disabled, onPress }: OptionCardProps) {
  const { colors } = usePalette();
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={option.label}
      accessibilityState={{ selected }}
      disabled={disabled}
      onPress={onPress}
      style={styles.option}
    >
      {({ pressed }) => (
        <View
          style={[
            styles.card,
            hasPicture ? styles.pictureCard : styles.labelCard,
            {
              backgroundColor: colors.surface,
              borderColor: borderColor(mark, selected, colors),
              borderWidth: selected || mark ? 2 : 1.5,
              opacity: pressed ? 0.85 : 1,
            },
          ]}
        >
          {hasPicture ? (
            <ConceptImage concept={option.concept} uri={option.uri} />
          ) : (
            <Text weight="semibold" style={styles.label}>
              {option.label}
            </Text>
          )}
          {mark && (
            <View style={[styles.mark, { backgroundColor: colors.surface }]}>
              <Icon
                name={mark === 'right' ? 'check' : 'close'}
                size={20}
                color={mark === 'right' ? colors.ok : colors.danger}
              />
            </View>
          )}
        </View>
      )}
    </Pressable>
  );
}

/**
 * The mark is asked first: a selected card that is wrong gets `danger`, not `primary`, and the
 * right card gets `ok` even if nobody selected it.
 */
function borderColor(mark: Mark, selected: boolean, colors: PaletteColors) {
  if (mark) return mark === 'right' ? colors.ok : colors.danger;
  return selected ? colors.primary : colors.line;
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  option: { flexBasis: '47%', flexGrow: 1, borderRadius: radii.xl },
  card: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 6, borderRadius: radii.xl },
  pictureCard: { padding: 8 },
  labelCard: { padding: 14, minHeight: 88 },
  label: { textAlign: 'center' },
  // Filled, because on a phone it reaches over the picture.
  mark: { position: 'absolute', top: 6, end: 6, borderRadius: 10 },
});
