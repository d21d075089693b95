/*
 * Layout pieces for settings lists: a card that holds rows, and a row with a title, a subtitle and
 * a switch. The switch shows the `value` it is given and reports a change through `onChange`, so
 * the caller has to store the new value.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Card, Switch, Text } from '@/ui';
import { usePalette } from '@/ui/theme';

/** A box around a run of rows. */
export function Group({ children }: { children: ReactNode }) {
  return (
    <Card padding={0} style={styles.group}>
      {children}
    </Card>
  );
}

/**
 * `title` is also the switch's label. `divider` draws a line under the row, so the last row of a
 * group goes without it.
 */
type SwitchRowProps = {
  title: string;
  subtitle: string;
  value: boolean;
  onChange: (value: boolean) => void;
  disabled?: boolean;
  divider?: boolean;
};

export function SwitchRow({ title, subtitle, value, onChange, disabled, divider = false }: SwitchRowProps) {
  const { colors } = usePalette();
  return (
    <View style={[styles.row, divider && { borderBottomWidth: 1, borderBottomColor: colors.lineSoft }]}>
      <View style={styles.texts}>
        <Text weight="semibold">{title}</Text>
        <Text variant="caption" tone="muted">
          {subtitle}
        </Text>
      </View>
      <Switch label={title} value={value} disabled={disabled} onValueChange={onChange} />
    </View>
  );
}

const styles = StyleSheet.create({
  group: { overflow: 'hidden' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  texts: { flex: 1 },
});
