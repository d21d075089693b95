/*
 * Draws one large radio option with an icon, a title and an optional second line. It keeps no
 * selection itself: the caller passes the selected state in and changes it when onPress is called.
 * That state sets the frame, the icon tile, the subtitle tone and the check mark together.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon, type IconName } from '../icon';
import { spoken } from '../spoken';
import { Text } from '../text';
import { radii, touch, usePalette } from '../theme';
import { choiceFrame } from './choice-frame';

type ChoiceCardProps = {
  icon: IconName;
  title: string;
  /**
   * Given to the spoken label along with the title, since the label stands for the whole card. An
   * empty one draws no line.
   */
  subtitle?: string;
  selected: boolean;
  /**
   * Called without the press event, so a handler with an optional parameter doesn't receive the
   * event by mistake. Pressing a card that is already selected calls it too.
   */
  onPress: () => void;
};

export function ChoiceCard({ icon, title, subtitle, selected, onPress }: ChoiceCardProps) {
  const { colors } = usePalette();
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={spoken(title, subtitle)}
      accessibilityState={{ selected }}
      onPress={() => onPress()}
      style={styles.card}
    >
      {({ pressed }) => (
        <View style={[styles.box, choiceFrame(selected, colors), { opacity: pressed ? 0.85 : 1 }]}>
          <View style={[styles.tile, { backgroundColor: selected ? colors.primary : colors.chip }]}>
            <Icon name={icon} color={selected ? colors.onPrimary : colors.inkSoft} />
          </View>
          <View style={styles.texts}>
            <Text variant="lead" weight="bold">
              {title}
            </Text>
            {subtitle ? (
              <Text variant="small" tone={selected ? 'soft' : 'muted'}>
                {subtitle}
              </Text>
            ) : null}
          </View>
          {selected && <Icon name="check" color={colors.primary} strokeWidth={2.5} />}
        </View>
      )}
    </Pressable>
  );
}

/**
 * The pressable and the box inside it carry the same radius, so that the outlines of both match;
 * the dimming while pressed applies to the inner box.
 */
const styles = StyleSheet.create({
  card: { borderRadius: radii.xl },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    minHeight: touch.min,
    padding: 16,
    borderRadius: radii.xl,
  },
  tile: { width: 44, height: 44, borderRadius: radii.md, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
});
