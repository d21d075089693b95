/*
 * Draws the top row of an exam screen: a back or close button, the title with an optional line
 * under it, and a column at the end for the kind chip and whatever the caller adds. The window's
 * width and the kind decide whether the chip stands in that end column or under the title.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { ExamAttempt } from '@/services/http/exam/exam-attempt.records';
import { IconButton, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { KindChip } from './kind-chip';

/** In a narrower window the level check's long chip would leave the title a few letters. */
const CHIP_BESIDE_MIN = 380;

type ExamHeaderProps = {
  /**
   * An empty title draws no heading at all.
   */
  title: string;
  sub?: string | null;
  /**
   * Runs for both back and close; `leading` changes only the icon and its spoken label.
   */
  onLeading: () => void;
  leading?: 'back' | 'close';
  /** Shown as a chip. */
  kind?: ExamAttempt['kind'];
  trailing?: ReactNode;
  /**
   * Switches the button and texts to the colours for a dark background; the chip isn't told.
   */
  onDark?: boolean;
};

export function ExamHeader({
  title,
  sub,
  onLeading,
  leading = 'back',
  kind,
  trailing,
  onDark = false,
}: ExamHeaderProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // At 360 wide a diagnostic chip goes below; at 380 it stays beside. The width is read first
  // because a hook behind the kind test would run only on some renders.
  const isChipBelow = useWindowDimensions().width < CHIP_BESIDE_MIN && kind === 'diagnostic';
  const chip = kind && <KindChip kind={kind} />;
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
          <Text variant="h3" tone={onDark ? 'onDark' : 'ink'} accessibilityRole="header">
            {title}
          </Text>
        ) : null}
        {sub ? (
          <Text variant="caption" tone={onDark ? 'onDarkMuted' : 'muted'}>
            {sub}
          </Text>
        ) : null}
        {isChipBelow && chip}
      </View>
      <View style={styles.trailing}>
        {/* A pill would put itself at the start of the column. */}
        {chip && !isChipBelow && <View>{chip}</View>}
        {trailing}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  leading: { marginStart: -10 },
  trailing: { alignItems: 'flex-end', gap: 4 },
  texts: { flex: 1, minWidth: 0 },
});
