import { createContext, type ReactElement, type ReactNode, use } from 'react';
import { StyleSheet, View } from 'react-native';
import { usePalette } from '../theme';

/** The notice that closes the app, while there is one. */
export const NoticeContext = createContext<ReactElement | null>(null);

/** For a screen reader, and in a browser (`inert`) for keys and pointers as well. */
const OUT_OF_REACH = {
  accessibilityElementsHidden: true,
  importantForAccessibility: 'no-hide-descendants',
  inert: true,
} as const;

/** Fills a window, and lays the notice over all that is in it. What lies beneath stays as it is. */
export function NoticeCover({ children }: { children: ReactNode }) {
  const { colors } = usePalette();
  const notice = use(NoticeContext);
  return (
    <>
      <View collapsable={false} style={styles.fill} {...(notice && OUT_OF_REACH)}>
        {children}
      </View>
      {notice && (
        <View style={[StyleSheet.absoluteFill, { backgroundColor: colors.canvas }]} accessibilityViewIsModal>
          {notice}
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
