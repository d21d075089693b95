/*
 * Gives the score form its two kinds of input, both moved by round buttons instead of a keyboard.
 * A press computes the new value with the functions from `steps` and reports it through
 * `onChange`; the value shown is the one that the parent passes back. The date can't go past the
 * gateway's today, and a band stays within the scale but may also be null, for not entered. Both
 * rows share one button component and one set of styles.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { formatDate } from '@/core/formatters';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import { Pressable } from '@/platform/pressable';
import { gatewayNow } from '@/services';
import type { RealScoreList } from '@/services/http/exam/exam-planning.records';
import { Icon, LiveView, Text } from '@/ui';
import type { IconName } from '@/ui/icon';
import { radii, touch, usePalette } from '@/ui/theme';
import { addDays, addMonths, dayOf, stepBand } from './steps';
import { useScoreTexts } from './use-score-texts';

/** In a narrower window the date finds no room between its four buttons. */
const ONE_ROW_MIN = 360;

/**
 * `value` must be a day that can be parsed: the targets of all four buttons are worked out at each
 * render, and `toISOString` throws on an invalid date.
 */
export function DateRow({ value, onChange }: { value: string; onChange: (day: string) => void }) {
  const { t, i18n } = useTranslation();
  const isNarrow = useWindowDimensions().width < ONE_ROW_MIN;
  // Read again at each render, so a form left open past midnight UTC gets its new limit with the
  // next render.
  const today = dayOf(gatewayNow());
  // Spread into a button, this gives it both its name and its action, so the two can't get mixed
  // up between the four buttons.
  const step = (name: 'prevMonth' | 'prevDay' | 'nextDay' | 'nextMonth', day: string) => ({
    label: t(`exam.realScore.${name}`),
    // Days written as year, month, day sort as text in calendar order, so a plain comparison will
    // do. With today at 2026-03-31, a month on from 2026-03-10 would be 2026-04-10 and becomes
    // 2026-03-31.
    onPress: () => onChange(day > today ? today : day),
  });
  // One element for two places: above the buttons in a narrow window, between them otherwise. The
  // filling view between the buttons stays either way and keeps the two pairs apart. Being a
  // polite live region, the date is read out after a press.
  const date = (
    <Text variant="small" weight="semibold" aria-live="polite" style={styles.centred}>
      {formatDate(value, i18n.language)}
    </Text>
  );

  return (
    <View style={styles.date}>
      <Text variant="caption" tone="muted">
        {t('exam.realScore.date')}
      </Text>
      {isNarrow && date}
      <View style={styles.buttons}>
        <RoundButton icon="chevronLeft" isDouble {...step('prevMonth', addMonths(value, -1))} />
        <RoundButton icon="chevronLeft" {...step('prevDay', addDays(value, -1))} />
        <View style={styles.fill}>{!isNarrow && date}</View>
        <RoundButton icon="chevronRight" disabled={value >= today} {...step('nextDay', addDays(value, 1))} />
        <RoundButton
          icon="chevronRight"
          isDouble
          disabled={value >= today}
          {...step('nextMonth', addMonths(value, 1))}
        />
      </View>
    </View>
  );
}

type BandStepperProps = {
  icon: IconName;
  label: string;
  /** The label as the buttons' names take it, where that differs. */
  skill?: string;
  value: number | null;
  scale: RealScoreList['scale'];
  onChange: (value: number | null) => void;
};

/**
 * From null, both arrows are enabled and lead to the same middle value: on a scale of 0 to 9 in
 * steps of 0.5 either gives 4.5. After that each arrow stops at its end of the scale, and only the
 * clear button leads back to null.
 */
export function BandStepper({ icon, label, skill = label, value, scale, onChange }: BandStepperProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const { context, value: textOf } = useScoreTexts();
  // The skill goes into each name because a form holds several steppers, whose buttons would
  // otherwise sound the same.
  const named = (action: 'less' | 'more' | 'clear') => t(`exam.realScore.${action}`, { skill, context });
  // For null the row shows a dash, which says little when read aloud, so a screen reader gets a
  // text of its own.
  const spoken = value === null ? t('exam.realScore.empty') : textOf(value);

  return (
    <View style={styles.stepper}>
      <View style={styles.name}>
        <Icon name={icon} size={18} color={colors.inkSoft} />
        <Text variant="small" weight="semibold" style={styles.fill}>
          {label}
        </Text>
      </View>
      <View style={[styles.buttons, styles.atEnd]}>
        <RoundButton
          icon="chevronLeft"
          label={named('less')}
          disabled={value !== null && value <= scale.min}
          onPress={() => onChange(stepBand(value, -1, scale))}
        />
        <LiveView {...readAsOne(t('exam.realScore.valueA11y', { skill: label, band: spoken }))}>
          <Text weight="bold" tone={value === null ? 'muted' : 'ink'} style={[styles.centred, styles.value]}>
            {textOf(value)}
          </Text>
        </LiveView>
        <RoundButton
          icon="chevronRight"
          label={named('more')}
          disabled={value !== null && value >= scale.max}
          onPress={() => onChange(stepBand(value, 1, scale))}
        />
        <RoundButton icon="close" label={named('clear')} disabled={value === null} onPress={() => onChange(null)} />
      </View>
    </View>
  );
}

type RoundButtonProps = { icon: IconName; label: string; onPress: () => void; disabled?: boolean; isDouble?: boolean };

/**
 * `onPress` is called without arguments, so the press event never reaches a handler. The icon is
 * hidden in no state: a disabled button only fades to 0.35 and keeps its place in the row.
 */
function RoundButton({ icon, label, onPress, disabled = false, isDouble = false }: RoundButtonProps) {
  const { colors } = usePalette();
  // A double button draws this mark twice. The second is pulled back by 11, so with icons of size
  // 18 the two chevrons stand 7 apart and read as one sign.
  const mark = <Icon name={icon} size={18} color={colors.ink} />;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      hitSlop={4}
      onPress={() => onPress()}
      style={({ pressed }) => [
        styles.button,
        { borderColor: colors.lineStrong, opacity: disabled ? 0.35 : pressed ? 0.7 : 1 },
      ]}
    >
      {mark}
      {isDouble && <View style={styles.secondMark}>{mark}</View>}
    </Pressable>
  );
}

/**
 * A stepper wraps when name and buttons don't fit side by side; `atEnd` then still holds the
 * buttons at the end of their row. Margins use start, not left, so they follow the reading
 * direction.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  centred: { textAlign: 'center' },
  date: { gap: 6 },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  atEnd: { marginStart: 'auto' },
  stepper: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 4 },
  name: { flexGrow: 1, flexBasis: 90, flexDirection: 'row', alignItems: 'center', gap: 6 },
  value: { minWidth: 40, fontVariant: ['tabular-nums'] },
  button: {
    width: touch.min,
    height: touch.min,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: radii.lg,
  },
  secondMark: { marginStart: -11 },
});
