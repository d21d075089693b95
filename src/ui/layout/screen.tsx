import { type ReactElement, type ReactNode, useReducer, useRef } from 'react';
import { KeyboardAvoidingView, ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { letKeysScroll } from '@/platform/accessibility/scroll-by-keys';
import { TapShield } from '../tap-shield';
import { type Palette, paletteOf, usePalette } from '../theme';
import { changeFoot, PageContext, useFollowing } from './in-view';
import { KeyboardScrollView } from './keyboard-scroll-view';
import { useKeyboardVisible } from './use-keyboard-visible';
import { COLUMN_MAX, useIsLowWindow } from './window-class';

type ScreenBackground = 'canvas' | 'primary' | 'dark';

/** The margin on both sides of a page. */
export const SCREEN_SIDE = 24;
/** The margin above the path, which has no guide and needs the room for its map. */
export const SCREEN_TOP = 16;
/** How far below the safe area a page begins: the guide's control floats above that, and nothing scrolls below it. */
export const GUIDE_BAR_ROOM = 40;
/** What scrolls reaches that far into the gap above, or the first control's focus would be cut off. */
export const FOCUS_ROOM = 4;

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
  /** Above the page, also when it has scrolled. */
  topGap?: number;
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
  topGap = GUIDE_BAR_ROOM,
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
  const isLow = useIsLowWindow();
  const scroller = useRef<ScrollView>(null);
  const start = useRef<View>(null);
  const following = useFollowing(scroller, start);
  const [foot, dock] = useReducer(changeFoot, []);
  const isKeyboardUp = avoidKeyboard && isKeyboardVisible;
  const heights = useRef({ frame: 0, content: 0 });
  function showNews(part: 'frame' | 'content', height: number) {
    letKeysScroll(scroller.current);
    following.follow();
    const isOpening = heights.current.frame === 0;
    // A page that another screen has covered comes back as the learner left it.
    if (height === 0 || height === heights.current[part]) return;
    heights.current[part] = height;
    if (following.views.size > 0 || (part === 'frame' && isKeyboardUp && !isOpening)) return;
    // A page that opens at its end doesn't travel there.
    if (followsEnd || (opensAtEnd && isOpening)) scroller.current?.scrollToEnd({ animated: !isOpening });
  }

  const bottom = (safeBottom && !isKeyboardUp ? insets.bottom : 0) + gap;
  // On a short screen, who types into the page needs its room.
  const docked = isKeyboardUp && isLow ? [] : foot;
  const hasFooter = docked.length > 0 || (Boolean(footer) && !(hideFooterOnKeyboard && isKeyboardUp));

  const column = maxWidth === null ? styles.column : [styles.column, { maxWidth: maxWidth + 2 * SCREEN_SIDE }];
  const paddingTop = (safeTop ? insets.top : 0) + topGap;
  const padding = {
    paddingTop: top ? spacing / 2 : FOCUS_ROOM,
    paddingBottom: hasFooter ? 16 : bottom,
    gap: spacing,
  };
  const content = <PageContext value={{ ...following, dock }}>{children}</PageContext>;

  const Scroller = avoidKeyboard ? KeyboardScrollView : ScrollView;
  const body = scroll ? (
    <Scroller
      ref={scroller}
      // A footer that comes up covers the end, and the content need not change its height for that.
      onLayout={({ nativeEvent }) => showNews('frame', nativeEvent.layout.height)}
      onContentSizeChange={(_width, height) => showNews('content', height)}
      style={[styles.body, !top && styles.reaching]}
      contentContainerStyle={[column, styles.filling, padding]}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
    >
      <View ref={start} collapsable={false} style={styles.start} />
      {content}
    </Scroller>
  ) : (
    <View style={[styles.body, !top && styles.reaching, styles.clipped, column, padding]}>{content}</View>
  );
  const page = (
    <>
      {top ? <View style={[column, { paddingBottom: spacing / 2, gap: spacing }]}>{top}</View> : null}
      {body}
      {hasFooter && (
        <View style={[column, styles.footer, { paddingBottom: bottom }]}>
          <PageContext value={following}>
            {docked.map(({ id, content }) => (
              <TapShield key={id}>{content}</TapShield>
            ))}
            {footer}
          </PageContext>
        </View>
      )}
    </>
  );

  return (
    <View style={[styles.screen, { paddingTop, backgroundColor: backgroundColor ?? fillOf(background, palette) }]}>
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
  // Where a browser moves the page by itself, the learner would seem to have scrolled.
  body: { flex: 1, overflowAnchor: 'none' } as ViewStyle,
  reaching: { marginTop: -FOCUS_ROOM },
  clipped: { overflow: 'hidden' },
  column: { width: '100%', alignSelf: 'center', paddingHorizontal: SCREEN_SIDE },
  filling: { flexGrow: 1 },
  start: { position: 'absolute', top: 0 },
  footer: { paddingTop: 8, gap: 14 },
});
