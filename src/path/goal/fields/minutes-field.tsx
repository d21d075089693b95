/*
 * Offers the daily minutes as rows from the shortest to the longest, each with an estimate in
 * weeks, and marks the default one as suggested. The rows come from the goal's own options, and a
 * pick changes `minutes` alone.
 */
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { ChoiceRow, Icon, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { ChoiceField, type FieldProps } from './field';

/**
 * A pair of equal ends reads as one number: [8, 8] gives the single text with 8, [8, 10] the
 * range. `count` is the upper end there, so the plural form follows the 10.
 */
function weeksText(weeks: readonly [number, number] | null, t: TFunction) {
  if (!weeks) return t('goalPick.weeksUnknown');
  const [lo, hi] = weeks;
  return lo === hi ? t('goalPick.weeksOne', { count: lo }) : t('goalPick.weeksRange', { lo, hi, count: hi });
}

export function MinutesField({ goal, values, onChange, locked }: FieldProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // Copied first, because `sort` works in place and would reorder the options inside the shared
  // goal.
  const options = [...goal.options].sort((one, other) => one.minutes - other.minutes);
  const note = (
    <View style={styles.note}>
      <Icon name="info" size={16} color={colors.muted} />
      <Text variant="caption" tone="muted" style={styles.text}>
        {t('goalPick.estimateNote')}
      </Text>
    </View>
  );
  return (
    <ChoiceField title={t('goalPick.minutesTitle')} note={note}>
      {options.map(({ minutes, weeks }) => (
        <ChoiceRow
          key={minutes}
          icon="clock"
          title={t('goalPick.perDay', { minutes: t('units.minutes', { count: minutes }) })}
          caption={weeksText(weeks, t)}
          badge={minutes === goal.defaultMinutes ? t('goalPick.suggested') : undefined}
          selected={minutes === values.minutes}
          disabled={locked}
          onPress={() => onChange({ ...values, minutes })}
        />
      ))}
    </ChoiceField>
  );
}

const styles = StyleSheet.create({ note: { flexDirection: 'row', gap: 8 }, text: { flex: 1 } });
