import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Text, TextField } from '@/ui';
import { usePalette } from '@/ui/theme';
import { cutToFit } from './scenario-form';

type FieldProps = {
  label: string;
  placeholder: string;
  value: string;
  onChange: (value: string) => void;
  max: number;
  /** Makes it a field for a long text, with a counter. */
  minHeight?: number;
};

export function Field({ label, placeholder, value, onChange, max, minHeight }: FieldProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const isLong = minHeight !== undefined;
  const count = { n: value.length, max };
  return (
    <View style={styles.field}>
      <View style={styles.labels}>
        <Text variant="small" weight="bold" style={styles.label}>
          {label}
        </Text>
        {isLong && (
          <View {...readAsOne(t('customScenario.counterLabel', count))}>
            <Text variant="caption" tone="muted">
              {t('customScenario.counter', count)}
            </Text>
          </View>
        )}
      </View>
      <TextField
        // On a narrow phone a short text, too, needs a second line. It takes no line break.
        multiline
        blurOnSubmit={!isLong}
        value={value}
        accessibilityLabel={label}
        placeholder={placeholder}
        placeholderTextColor={colors.muted}
        // The field itself refuses what doesn't fit, wherever the caret is.
        maxLength={max}
        onChangeText={(text) => onChange(cutToFit(isLong ? text : text.replace(/\s*\n\s*/g, ' '), max))}
        style={[styles.input, isLong && [styles.lines, { minHeight }]]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  field: { gap: 6 },
  labels: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { flex: 1 },
  input: { minHeight: 50, paddingHorizontal: 14, paddingVertical: 14, fontSize: 16 },
  lines: { maxHeight: 220, textAlignVertical: 'top' },
});
