import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { IconButton, Text } from '@/ui';
import { GUIDE_BAR_ROOM, SCREEN_TOP } from '@/ui/layout/screen';
import { usePalette } from '@/ui/theme';

type ExamHeaderProps = {
  title: string;
  sub?: string | null;
  onLeading: () => void;
  leading?: 'back' | 'close';
  trailing?: ReactNode;
  onDark?: boolean;
};

export function ExamHeader({ title, sub, onLeading, leading = 'back', trailing, onDark = false }: ExamHeaderProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <View style={styles.row}>
      <IconButton
        icon={leading === 'back' ? 'chevronLeft' : 'close'}
        label={t(leading === 'back' ? 'common.back' : 'common.close')}
        color={onDark ? colors.onDark : colors.ink}
        onPress={onLeading}
        style={styles.leading}
      />
      <View style={styles.texts}>
        {title ? (
          <Text variant="h3" tone={onDark ? 'onDark' : 'ink'} accessibilityRole="header" numberOfLines={2}>
            {title}
          </Text>
        ) : null}
        {sub ? (
          <Text variant="caption" tone={onDark ? 'onDarkMuted' : 'muted'}>
            {sub}
          </Text>
        ) : null}
      </View>
      {/* A pill would put itself at the top of the row. */}
      {trailing ? <View>{trailing}</View> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  // The guide's button floats where the title would be. A line of it has 4 points to spare above.
  row: { flexDirection: 'row', alignItems: 'center', gap: 6, marginTop: GUIDE_BAR_ROOM - SCREEN_TOP - 4 },
  leading: { marginStart: -10 },
  texts: { flex: 1, minWidth: 0 },
});
