import type { Ref } from 'react';
import { KeyboardAvoidingView, StyleSheet, View, type ViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Pressable } from '@/platform/pressable';
import { usePalette } from '../theme';
import { KeyboardScrollView } from './keyboard-scroll-view';
import { COLUMN_MAX } from './window-class';

type SheetPanelProps = ViewProps & {
  /** The panel itself. */
  ref?: Ref<View>;
  onClose: () => void;
  /** Names the dimmed area, which closes the sheet. */
  closeLabel: string;
};

/** What a sheet draws in a window of its own: a panel at the bottom, above a dimmed area. */
export function SheetPanel({ onClose, closeLabel, children, ...panel }: SheetPanelProps) {
  const { colors } = usePalette();
  const insets = useSafeAreaInsets();
  return (
    <KeyboardAvoidingView behavior="padding" style={[styles.window, { paddingTop: insets.top + 24 }]}>
      <View {...panel} style={[styles.panel, { backgroundColor: colors.surface }]}>
        <KeyboardScrollView
          bounces={false}
          contentContainerStyle={[styles.content, { paddingBottom: 24 + Math.max(insets.bottom, 16) }]}
        >
          <View style={[styles.handle, { backgroundColor: colors.lineStrong }]} />
          {children}
        </KeyboardScrollView>
      </View>
      {/* After the panel, so that a keyboard or a screen reader meets the sheet's own controls first. */}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={closeLabel}
        onPress={() => onClose()}
        // Draws a keyboard's focus inside the window, which the scrim fills to its edges.
        style={[styles.scrim, { backgroundColor: colors.scrim, outlineOffset: -6 }]}
      />
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, justifyContent: 'flex-end' },
  scrim: { ...StyleSheet.absoluteFill, zIndex: 0 },
  panel: {
    zIndex: 1,
    flexShrink: 1,
    width: '100%',
    maxWidth: COLUMN_MAX,
    alignSelf: 'center',
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    overflow: 'hidden',
    outlineWidth: 0,
  },
  content: { paddingHorizontal: 20, paddingTop: 10, gap: 12 },
  handle: { width: 44, height: 5, borderRadius: 3, alignSelf: 'center' },
});
