/*
 * Shows a panel with a title and the caller's content at the bottom of a modal window, above a
 * scrim that fills the rest. `BottomSheet` sets up the window and its animation, and `Sheet` lays
 * out what is inside. Whether it is open is the caller's state: the scrim and the system's request
 * to close only call `onClose`, and the sheet stays until `visible` changes.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { KeyboardAvoidingView, Modal, ScrollView, StyleSheet, View } from 'react-native';
import { SafeAreaProvider, useSafeAreaInsets } from 'react-native-safe-area-context';
import { Pressable } from '@/platform/pressable';
import { useReducedMotion } from '@/platform/reduced-motion';
import { Text } from './text';
import { usePalette } from './theme';
import { COLUMN_MAX } from './window-class';

type SheetProps = { onClose: () => void; title: string; description?: string; children?: ReactNode };

export function BottomSheet({ visible, ...sheet }: SheetProps & { visible: boolean }) {
  const isStill = useReducedMotion();
  // A modal is a window of its own, so it gets its own provider of safe areas. `Sheet` is a
  // separate component because its hook has to run below that provider; called here, it would read
  // the one outside.
  return (
    <Modal
      visible={visible}
      transparent
      animationType={isStill ? 'fade' : 'slide'}
      statusBarTranslucent
      navigationBarTranslucent
      aria-label={sheet.title}
      onRequestClose={() => sheet.onClose()}
    >
      <SafeAreaProvider>
        <Sheet {...sheet} />
      </SafeAreaProvider>
    </Modal>
  );
}

function Sheet({ onClose, title, description, children }: SheetProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const insets = useSafeAreaInsets();
  // The padding above keeps even a long sheet 24 below the top inset, so some scrim is left to
  // press. When the keyboard takes room, the panel shrinks and its content scrolls. "handled" lets
  // a button in the sheet react to the first tap while the keyboard is open. The bottom padding is
  // at least 40: an inset of 0 counts as 16, and one of 34 gives 58.
  return (
    <KeyboardAvoidingView behavior="padding" style={[styles.window, { paddingTop: insets.top + 24 }]}>
      <View style={[styles.panel, { backgroundColor: colors.surface }]}>
        <ScrollView
          bounces={false}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[styles.content, { paddingBottom: 24 + Math.max(insets.bottom, 16) }]}
        >
          <View accessible accessibilityRole="header" style={styles.heading}>
            <View style={[styles.handle, { backgroundColor: colors.lineStrong }]} />
            <Text variant="h3" weight="bold">
              {title}
            </Text>
            {description ? (
              <Text variant="small" tone="muted">
                {description}
              </Text>
            ) : null}
          </View>
          {children}
        </ScrollView>
      </View>
      {/* After the panel, so that a keyboard or a screen reader meets the sheet's own controls first. */}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('common.close')}
        onPress={() => onClose()}
        // Draws a keyboard's focus inside the window, which the scrim fills to its edges.
        style={[styles.scrim, { backgroundColor: colors.scrim, outlineOffset: -6 }]}
      />
    </KeyboardAvoidingView>
  );
}

/**
 * The scrim comes after the panel in the tree and would be drawn over it, taking its presses. The
 * two `zIndex` values put the panel back on top, so keep them together.
 */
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
  },
  content: { paddingHorizontal: 20, paddingTop: 10, gap: 12 },
  heading: { gap: 4 },
  handle: { width: 44, height: 5, borderRadius: 3, alignSelf: 'center', marginBottom: 8 },
});
