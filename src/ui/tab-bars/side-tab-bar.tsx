/*
 * Draws the navigation that stands at the side of a window, either as a wide sidebar with labels
 * beside the icons or as a narrow rail with labels below them. The parent owns both the selected
 * tab and the variant; presses are only reported through `onChange` and `toggle`. `widthOfSideBar`
 * is exported so that a layout around the bar can reckon with the same width that the bar gives
 * itself.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon } from '../icon';
import { FittedText } from '../inside/fitted-text';
import { Text } from '../text';
import { touch, usePalette } from '../theme';
import { type LabelledTab, MAX_TAB_FONT_SCALE } from './tabs';

type SideTabBarProps = {
  items: readonly LabelledTab[];
  /** The key of the selected tab. */
  active: string;
  /**
   * Receives the key of the pressed tab, even if that tab is already active.
   */
  onChange: (key: string) => void;
  variant: 'sidebar' | 'rail';
  /**
   * Shown in the sidebar only; the rail leaves it out.
   */
  title?: string;
  /**
   * Without it the bar has no button at its foot. The label is the button's only name, since it
   * shows nothing but an arrow.
   */
  toggle?: { label: string; onPress: () => void };
  /** `start` is the inset of the edge on which the bar stands. */
  insets: { top: number; bottom: number; start: number };
};

/** `start` is the inset of the edge on which the bar stands. */
export const widthOfSideBar = (variant: SideTabBarProps['variant'], start: number) =>
  (variant === 'sidebar' ? 244 : 88) + start;

/**
 * Derives sizes and paddings from the variant and the insets, then lays out title, tabs, spacer
 * and toggle from top to bottom.
 */
export function SideTabBar({ items, active, onChange, variant, title, toggle, insets }: SideTabBarProps) {
  const { colors } = usePalette();
  const isWide = variant === 'sidebar';
  const side = isWide ? 14 : 8;
  const bar = {
    width: widthOfSideBar(variant, insets.start),
    backgroundColor: colors.surface,
    borderEndColor: colors.line,
  };
  // The start inset is part of the bar's width and is added again here as padding, so it takes no
  // room from the tabs. A sidebar with an inset of 44 is 288 wide; paddings of 58 and 14 leave
  // 216, the same as 244 less 14 on each side without an inset.
  const content = {
    gap: isWide ? 4 : 8,
    paddingStart: insets.start + side,
    paddingEnd: side,
    paddingTop: insets.top + 16,
    paddingBottom: insets.bottom + 16,
  };

  return (
    // Scrolls for the sake of low windows: half of a tablet, or a browser on a phone that lies on its side.
    <ScrollView
      accessibilityRole="tablist"
      showsVerticalScrollIndicator={false}
      style={[styles.bar, bar]}
      contentContainerStyle={[styles.content, content]}
    >
      {isWide && title ? <AppTitle title={title} /> : null}
      {items.map((item) => (
        <SideTab
          key={item.key}
          item={item}
          isWide={isWide}
          isActive={item.key === active}
          onPress={() => onChange(item.key)}
        />
      ))}
      <View style={styles.spacer} />
      {toggle && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={toggle.label}
          hitSlop={6}
          onPress={() => toggle.onPress()}
          style={[styles.toggle, { alignItems: isWide ? 'flex-start' : 'center' }]}
        >
          <Icon name={isWide ? 'chevronLeft' : 'chevronRight'} size={20} color={colors.muted} />
        </Pressable>
      )}
    </ScrollView>
  );
}

/**
 * The title is held to one line and takes the width that the badge leaves.
 */
function AppTitle({ title }: { title: string }) {
  const { colors } = usePalette();
  return (
    <View style={styles.title}>
      <View style={[styles.badge, { backgroundColor: colors.primary }]}>
        <Icon name="wave" size={18} color={colors.onPrimary} />
      </View>
      <Text weight="bold" numberOfLines={1} style={styles.titleText}>
        {title}
      </Text>
    </View>
  );
}

type SideTabProps = { item: LabelledTab; isWide: boolean; isActive: boolean; onPress: () => void };

/**
 * Draws one tab for either variant. The accessible name is set on the tab itself, so it stays
 * whole even where the sidebar cuts a long label to one line.
 */
function SideTab({ item, isWide, isActive, onPress }: SideTabProps) {
  const { colors } = usePalette();
  // Icon and label share this colour, and the label's weight changes too, so the active tab
  // doesn't stand out by colour alone.
  const color = isActive ? colors.primaryInk : colors.muted;
  const weight = isActive ? 'bold' : 'medium';
  return (
    <Pressable
      accessibilityRole="tab"
      accessibilityLabel={item.label}
      accessibilityState={{ selected: isActive }}
      onPress={() => onPress()}
      style={[
        styles.tab,
        isWide ? styles.wideTab : styles.railTab,
        { backgroundColor: isActive ? colors.primarySoft : 'transparent' },
      ]}
    >
      <Icon name={item.icon} size={isWide ? 22 : 24} color={color} />
      {isWide ? (
        <Text
          variant="small"
          weight={weight}
          numberOfLines={1}
          maxFontSizeMultiplier={MAX_TAB_FONT_SCALE}
          style={[styles.wideLabel, { color }]}
        >
          {item.label}
        </Text>
      ) : (
        <FittedText
          text={item.label}
          variant="micro"
          weight={weight}
          maxFontSizeMultiplier={MAX_TAB_FONT_SCALE}
          style={[styles.railLabel, { color }]}
        />
      )}
    </Pressable>
  );
}

/**
 * A ScrollView grows and shrinks by default, which `bar` turns off to hold the computed width in a
 * row. `content` grows to at least the height of the window, and `spacer` takes what is left over,
 * which puts the toggle at the bottom. In a low window nothing is left over, and the toggle
 * follows the tabs and scrolls with them.
 */
const styles = StyleSheet.create({
  bar: { flexGrow: 0, flexShrink: 0, borderEndWidth: 1 },
  content: { flexGrow: 1 },
  spacer: { flex: 1 },
  toggle: { minHeight: touch.min, justifyContent: 'center', paddingHorizontal: 12, borderRadius: 12 },
  title: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 10, paddingBottom: 14 },
  badge: { width: 30, height: 30, borderRadius: 9, alignItems: 'center', justifyContent: 'center' },
  titleText: { flex: 1 },
  tab: { alignItems: 'center', borderRadius: 14 },
  wideTab: { flexDirection: 'row', minHeight: 48, gap: 12, paddingHorizontal: 12 },
  railTab: { justifyContent: 'center', minHeight: 60, gap: 3, paddingHorizontal: 4 },
  wideLabel: { flexShrink: 1 },
  railLabel: { alignSelf: 'stretch', textAlign: 'center' },
});
