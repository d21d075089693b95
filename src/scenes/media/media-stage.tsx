import { type ReactElement, type ReactNode, type Ref, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { COMIC_ASPECT } from '@/ui/comic-aspect';
import { useWindowClass } from '@/ui/layout/window-class';

type MediaMode = 'stack' | 'column' | 'row';

const SCREENS = {
  compact: { mode: 'stack', scroll: true, maxWidth: undefined },
  medium: { mode: 'column', scroll: false, maxWidth: null },
  expanded: { mode: 'row', scroll: false, maxWidth: 1600 },
} as const;

/** What a column holds beside the media: head, controls, footer, and a little of the side. */
const COLUMN_REST = 510;

/** How a step with media is laid out in this window, and what its `Screen` needs for that. */
export function useMediaScreen() {
  const windowClass = useWindowClass();
  const { width, height } = useWindowDimensions();
  // A column doesn't scroll: in a low window the media would push all else out of reach.
  const isTooLow = windowClass === 'medium' && height < width / COMIC_ASPECT + COLUMN_REST;
  return SCREENS[isTooLow ? 'expanded' : windowClass];
}

const SIDE_WIDTH = 300;
const CONTROLS_GAP = 6;
/** A comic's translation stands there. */
const SPARE_HEIGHT = 32;

const fittedWidth = (box: { width: number; height: number }, controlsHeight: number) =>
  Math.max(120, Math.min(box.width, (box.height - controlsHeight - SPARE_HEIGHT) * COMIC_ASPECT));

type MediaStageProps = {
  mode: MediaMode;
  head: ReactNode;
  media: ReactNode;
  controls?: ReactElement | false;
  side: ReactNode;
  sideRef?: Ref<ScrollView>;
  onSideContentSizeChange?: () => void;
};

/** The media keep their place in the tree in a column and in a row: turning a tablet must not start a clip again. */
export function MediaStage({ mode, head, media, controls, side, sideRef, onSideContentSizeChange }: MediaStageProps) {
  const [box, setBox] = useState({ width: 0, height: 0 });
  const [controlsHeight, setControlsHeight] = useState(0);
  const isRow = mode === 'row';
  const width = isRow && box.width > 0 ? fittedWidth(box, controls ? controlsHeight : 0) : '100%';

  return (
    <View style={styles[mode]}>
      {!isRow && head}
      <View
        style={isRow && styles.box}
        onLayout={({ nativeEvent: { layout } }) => {
          if (layout.width !== box.width || layout.height !== box.height) setBox(layout);
        }}
      >
        <View style={[styles.media, { width }]}>
          {media}
          {controls ? (
            <View
              onLayout={({ nativeEvent }) => setControlsHeight(Math.ceil(nativeEvent.layout.height) + CONTROLS_GAP)}
            >
              {controls}
            </View>
          ) : null}
        </View>
      </View>
      {mode === 'stack' ? (
        side
      ) : (
        <ScrollView
          ref={sideRef}
          tabIndex={0}
          style={isRow ? styles.panel : styles.rest}
          contentContainerStyle={styles.side}
          showsVerticalScrollIndicator={false}
          onContentSizeChange={onSideContentSizeChange}
        >
          {isRow && head}
          {side}
        </ScrollView>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  stack: { gap: 16 },
  column: { flex: 1, gap: 16 },
  row: { flex: 1, flexDirection: 'row', gap: 24 },
  box: { flex: 1, minWidth: 0, justifyContent: 'center' },
  media: { alignSelf: 'center', gap: CONTROLS_GAP },
  panel: { width: SIDE_WIDTH, flexGrow: 0, flexShrink: 0 },
  rest: { flex: 1 },
  side: { gap: 16, paddingBottom: 8 },
});
