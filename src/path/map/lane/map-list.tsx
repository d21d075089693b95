import { type ReactElement, type Ref, useState } from 'react';
import { FlatList, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import type { MapRow } from './lane-rows';
import { MapRowView, type RowSetting } from './map-row';
import { createRowHeights } from './row-heights';

/** Without it the list draws all its rows anew whenever it adds one. React Native's types leave the option out. */
const KEEP_ROWS = { strictMode: true };

type MapListProps = RowSetting & {
  ref?: Ref<FlatList<MapRow>>;
  rows: MapRow[];
  head?: ReactElement | null;
  foot?: ReactElement;
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
};

/** Topics and lanes. Only the rows near the screen are drawn, so that a long path costs no more than a short one. */
export function MapList({
  ref,
  rows,
  head,
  foot,
  style,
  contentStyle,
  overview,
  headerTopicId,
  onOpen,
  onCollapse,
}: MapListProps) {
  const [heights] = useState(createRowHeights);
  return (
    <FlatList
      {...KEEP_ROWS}
      ref={ref}
      data={rows}
      renderItem={({ item }) => (
        <MapRowView
          row={item}
          heights={heights}
          overview={overview}
          headerTopicId={headerTopicId}
          onOpen={onOpen}
          onCollapse={onCollapse}
        />
      )}
      ListHeaderComponent={head}
      ListFooterComponent={foot}
      ListHeaderComponentStyle={styles.head}
      ListFooterComponentStyle={styles.foot}
      initialNumToRender={10}
      maxToRenderPerBatch={2}
      windowSize={5}
      // A row's piece of the trail reaches into the next row, and must not go when its own row leaves the screen.
      removeClippedSubviews={false}
      onScrollToIndexFailed={() => undefined}
      showsVerticalScrollIndicator={false}
      style={style}
      contentContainerStyle={[styles.content, contentStyle]}
    />
  );
}

const styles = StyleSheet.create({
  content: { paddingBottom: 20 },
  head: { gap: 16, paddingBottom: 12 },
  foot: { gap: 16, paddingTop: 4 },
});
