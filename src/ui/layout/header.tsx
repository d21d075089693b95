import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '../icon-button';
import { ModeChip } from '../mode-chip';
import { Text } from '../text';
import { type ScreenMode, usePalette } from '../theme';

type HeaderProps = {
  leading?: 'back' | 'close';
  onLeadingPress?: () => void;
  leadingLabel?: string;
  mode?: ScreenMode;
  trailingElement?: ReactNode;
  trailing?: string;
  onDark?: boolean;
};

export function Header({
  leading,
  onLeadingPress,
  leadingLabel,
  mode,
  trailingElement,
  trailing,
  onDark = false,
}: HeaderProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <View style={styles.row}>
      {leading && (
        <IconButton
          icon={leading === 'back' ? 'chevronLeft' : 'close'}
          label={leadingLabel ?? t(leading === 'back' ? 'common.back' : 'common.close')}
          color={onDark ? colors.onDark : colors.ink}
          onPress={onLeadingPress}
          style={styles.leading}
        />
      )}
      {mode && <ModeChip mode={mode} />}
      <View style={styles.end}>
        {trailingElement ? <View style={styles.trailingElement}>{trailingElement}</View> : null}
        {trailing ? (
          <Text variant="small" weight="semibold" tone={onDark ? 'onDarkMuted' : 'muted'} style={styles.trailing}>
            {trailing}
          </Text>
        ) : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  // Puts the icon, which stands in the middle of its touch area, on the edge of the row.
  leading: { marginLeft: -10 },
  // On a narrow phone the text goes below the element, before either is squeezed.
  end: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: 8,
  },
  // A pill places itself at the start of what it stands in; here that is no taller than the pill.
  trailingElement: { flexShrink: 1 },
  trailing: { flexShrink: 1, textAlign: 'right' },
});
