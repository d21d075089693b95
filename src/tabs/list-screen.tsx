import type { ReactElement, ReactNode } from 'react';
import { FlatList, type FlatListProps, StyleSheet, View } from 'react-native';
import { Screen } from '@/ui';
import { FOCUS_ROOM, SCREEN_SIDE } from '@/ui/layout/screen';

type ListScreenProps<Row> = Pick<FlatListProps<Row>, 'data' | 'renderItem' | 'keyExtractor'> & {
  /** What stands above the rows, and scrolls away with them. */
  children: ReactNode;
  end?: ReactElement | null;
  rowGap?: number;
  safeBottom?: boolean;
};

/** A page that is one long list, of which only the rows near the view are drawn. */
export function ListScreen<Row>({ children, end, rowGap = 0, safeBottom, ...list }: ListScreenProps<Row>) {
  return (
    <Screen scroll={false} gap={0} safeBottom={safeBottom}>
      <FlatList
        {...list}
        ListHeaderComponent={<View style={styles.top}>{children}</View>}
        ListFooterComponent={end}
        showsVerticalScrollIndicator={false}
        style={styles.list}
        contentContainerStyle={[styles.content, { gap: rowGap }]}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  // The margins lie inside the list: a finger scrolls there too, and a focus ring isn't cut off.
  list: { marginHorizontal: -SCREEN_SIDE, marginTop: -FOCUS_ROOM },
  content: { paddingHorizontal: SCREEN_SIDE, paddingTop: FOCUS_ROOM, paddingBottom: 16 },
  top: { gap: 16 },
});
