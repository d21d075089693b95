import { type ReactElement, type ReactNode, useRef } from 'react';
import { KeyboardAvoidingView, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { letKeysScroll } from '@/platform/accessibility/scroll-by-keys';
import { type Palette, paletteOf, usePalette } from '../theme';
import { KeyboardScrollView } from './keyboard-scroll-view';
import { useKeyboardVisible } from './use-keyboard-visible';
import { COLUMN_MAX } from './window-class';

type ScreenBackground = 'canvas' | 'primary' | 'dark';

/** The margin on both sides of a page. */
export const SCREEN_SIDE = 24;
/** The usual margin above a page. */
export const SCREEN_TOP = 16;
/** How far below the safe area the middle of a screen is free again: the guide's control floats above that. */
export const GUIDE_BAR_ROOM = 40;

/** The margin that brings a page's own header below the guide's control; `free` is what the header leaves empty itself. */
export const belowGuide = (free = 0) => ({ marginTop: GUIDE_BAR_ROOM - SCREEN_TOP - free });

function fillOf(background: ScreenBackground, { colors }: Palette): string {
  if (background === 'primary') return colors.primary;
  return background === 'dark' ? paletteOf('light').colors.ink : colors.canvas;
}

type ScreenProps = {
  children: ReactNode;
  background?: ScreenBackground;
  backgroundColor?: string;
  /** Between the children. */
  spacing?: number;
  topGap?: number;
  /** For a page without a header: it begins below the guide's control. */
  guideRoom?: boolean;
  /** Below the content, or below the footer. */
  gap?: number;
  scroll?: boolean;
  /** Stays above what scrolls. */
  top?: ReactElement;
  /** Brings the end into view whenever the content changes its height: the next step turns up there. */
  followsEnd?: boolean;
  /** Begins at its end, on a short screen: what stands above has been read on the page before. */
  opensAtEnd?: boolean;
  avoidKeyboard?: boolean;
  hideFooterOnKeyboard?: boolean;
  footer?: ReactNode;
  safeBottom?: boolean;
  safeTop?: boolean;
  /** The widest content column; null lets it fill the window. */
  maxWidth?: number | null;
};

export function Screen({
  children,
  background = 'canvas',
  backgroundColor,
  spacing = 24,
  guideRoom = false,
  topGap = guideRoom ? GUIDE_BAR_ROOM : SCREEN_TOP,
  gap = 16,
  scroll = true,
  top,
  followsEnd = false,
  opensAtEnd = false,
  avoidKeyboard = false,
  hideFooterOnKeyboard = false,
  footer,
  safeBottom = true,
  safeTop = true,
  maxWidth = COLUMN_MAX,
}: ScreenProps) {
  const palette = usePalette();
  const insets = useSafeAreaInsets();
  const isKeyboardVisible = useKeyboardVisible();
  const scroller = useRef<ScrollView>(null);
  const hasOpened = useRef(false);
  const showEnd = () => {
    const isOpening = !hasOpened.current;
    // A page that opens at its end doesn't travel there.
    if (followsEnd || (opensAtEnd && isOpening)) scroller.current?.scrollToEnd({ animated: !isOpening });
  };

  const isKeyboardUp = avoidKeyboard && isKeyboardVisible;
  const bottom = (safeBottom && !isKeyboardUp ? insets.bottom : 0) + gap;
  const hasFooter = Boolean(footer) && !(hideFooterOnKeyboard && isKeyboardUp);

  const column = maxWidth === null ? styles.column : [styles.column, { maxWidth: maxWidth + 2 * SCREEN_SIDE }];
  const paddingTop = (safeTop ? insets.top : 0) + topGap;
  const content = {
    paddingTop: top ? spacing / 2 : paddingTop,
    paddingBottom: hasFooter ? 16 : bottom,
    gap: spacing,
  };

  const Scroller = avoidKeyboard ? KeyboardScrollView : ScrollView;
  const body = scroll ? (
    <Scroller
      ref={scroller}
      onLayout={() => {
        letKeysScroll(scroller.current);
        // A footer that comes up covers the end, and the content need not change its height for that.
        if (!isKeyboardUp || !hasOpened.current) showEnd();
        hasOpened.current = true;
      }}
      onContentSizeChange={() => {
        letKeysScroll(scroller.current);
        showEnd();
      }}
      style={styles.body}
      contentContainerStyle={[column, styles.filling, content]}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
    >
      {children}
    </Scroller>
  ) : (
    <View style={[styles.body, styles.clipped, column, content]}>{children}</View>
  );
  const page = (
    <>
      {top ? <View style={[column, { paddingTop, paddingBottom: spacing / 2, gap: spacing }]}>{top}</View> : null}
      {body}
      {hasFooter && <View style={[column, styles.footer, { paddingBottom: bottom }]}>{footer}</View>}
    </>
  );

  return (
    <View style={[styles.screen, { backgroundColor: backgroundColor ?? fillOf(background, palette) }]}>
      {avoidKeyboard ? (
        <KeyboardAvoidingView behavior="padding" style={styles.screen}>
          {page}
        </KeyboardAvoidingView>
      ) : (
        page
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  body: { flex: 1 },
  clipped: { overflow: 'hidden' },
  column: { width: '100%', alignSelf: 'center', paddingHorizontal: SCREEN_SIDE },
  filling: { flexGrow: 1 },
  footer: { paddingTop: 8, gap: 14 },
});
