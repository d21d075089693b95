/*
 * Draws the navigation along the bottom of a window as a row of equal tabs, each with an icon
 * above its label. The parent owns the selection: a press reports the tab's key, and the look
 * changes when `active` does.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon } from '../icon';
import { FittedText } from '../inside/fitted-text';
import { usePalette } from '../theme';
import { type LabelledTab, MAX_TAB_FONT_SCALE } from './tabs';

type TabBarProps = {
  items: readonly LabelledTab[];
  /** The key of the selected tab. */
  active: string;
  /**
   * Pressing the active tab calls this too, so the parent decides what a repeat means.
   */
  onChange: (key: string) => void;
  /**
   * Becomes the padding below the tabs. The default applies only when it is left out; a 0 is kept
   * and puts the tabs at the very edge.
   */
  bottomInset?: number;
};

export function TabBar({ items, active, onChange, bottomInset = 24 }: TabBarProps) {
  const { colors } = usePalette();
  return (
    <View
      accessibilityRole="tablist"
      style={[styles.bar, { paddingBottom: bottomInset, backgroundColor: colors.surface, borderTopColor: colors.line }]}
    >
      {items.map(({ key, icon, label }) => {
        // Keys must be unique, or two tabs would appear active at once. If `active` matches none,
        // no tab is marked.
        const isActive = key === active;
        const color = isActive ? colors.primaryInk : colors.muted;
        return (
          <Pressable
            key={key}
            accessibilityRole="tab"
            accessibilityLabel={label}
            accessibilityState={{ selected: isActive }}
            onPress={() => onChange(key)}
            style={styles.tab}
          >
            <Icon name={icon} color={color} />
            <FittedText
              text={label}
              variant="micro"
              weight={isActive ? 'bold' : 'medium'}
              maxFontSizeMultiplier={MAX_TAB_FONT_SCALE}
              style={[styles.label, { color }]}
            />
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * `minWidth: 0` lets a tab become narrower than its label, so one long word can't take width from
 * the others. The tab centres its children, which would leave a label only as wide as its text;
 * stretching gives it the full width of the tab.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', borderTopWidth: 1, paddingTop: 8, paddingHorizontal: 12 },
  tab: {
    flex: 1,
    minWidth: 0,
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    paddingHorizontal: 2,
  },
  label: { alignSelf: 'stretch', textAlign: 'center' },
});
