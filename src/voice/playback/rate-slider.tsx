/*
 * Draws a slider between the lowest and the highest speech rate and stores what is picked. A
 * finger's moves only change a local rate, which is shown in place of the stored one; lifting the
 * finger stores the rate and drops the local one. `RateTrack` turns positions into rates and rates
 * into positions, while `useSlider` supplies the event handling. Steps pass the local rate by and
 * go straight to storage.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatDecimal } from '@/core/formatters';
import { clamp } from '@/core/numbers';
import { Text } from '@/ui';
import { useSlider } from '@/ui/forms/use-slider';
import { stayPut } from '@/ui/layout/stay-put';
import { type PaletteColors, radii, touch, usePalette } from '@/ui/theme';
import { normalizeSpeechRate, SPEECH_RATE_MAX, SPEECH_RATE_MIN, SPEECH_RATE_STEP, useSpeechRate } from './speech-rate';

/**
 * Space at each end of the touch area, outside the track. `useSlider` gets the same number as the
 * style uses; if they differed, the thumb would stand beside the finger.
 */
const MARGIN = 24;
const THUMB = 24;
const SPAN = SPEECH_RATE_MAX - SPEECH_RATE_MIN;

type SliderColors = Pick<PaletteColors, 'track' | 'primary' | 'surface' | 'muted'>;
type RateSliderProps = { compact?: boolean; colors?: SliderColors };

/** Sets how fast model audio plays, everywhere in the app. */
export function RateSlider({ compact = false, colors: chosen }: RateSliderProps) {
  const { t, i18n } = useTranslation();
  const { colors: own } = usePalette();
  const colors = chosen ?? own;
  const [stored, setStored] = useSpeechRate();
  // Null while no finger drags. It is kept out of storage, so a drag that is taken away leaves the
  // old rate as it was.
  const [dragged, setDragged] = useState<number | null>(null);
  const shown = dragged ?? stored;
  const describe = (rate: number) => t('vocab.rate.value', { rate: formatDecimal(rate, i18n.language) });

  const label = (
    <Text variant={compact ? 'micro' : 'overline'} style={{ color: colors.muted }}>
      {t('vocab.rate.label')}
    </Text>
  );
  const value = (
    <Text variant="small" weight="bold" style={[styles.value, !compact && styles.atEnd, { color: colors.primary }]}>
      {describe(shown)}
    </Text>
  );
  const track = (
    <RateTrack
      shown={shown}
      text={describe(shown)}
      colors={colors}
      fills={compact}
      onDrag={setDragged}
      onRelease={(rate) => {
        // Stored first, so that the old rate isn't what is left to show once the dragged one is
        // gone.
        setStored(rate);
        setDragged(null);
      }}
      onStep={(step) => setStored(stored + step)}
    />
  );

  if (compact) {
    return (
      <View style={styles.row}>
        {label}
        <View style={styles.scale}>
          {track}
          {value}
        </View>
      </View>
    );
  }
  return (
    <View style={styles.column}>
      <View style={styles.ends}>
        {label}
        {value}
      </View>
      <View style={styles.inset}>{track}</View>
      <View aria-hidden style={styles.ends}>
        {[SPEECH_RATE_MIN, SPEECH_RATE_MAX].map((rate) => (
          <Text key={rate} variant="micro" style={{ color: colors.muted }}>
            {describe(rate)}
          </Text>
        ))}
      </View>
    </View>
  );
}

type RateTrackProps = {
  /**
   * Has to lie within the minimum and maximum, or the bar and the thumb would leave the rail.
   */
  shown: number;
  text: string;
  colors: SliderColors;
  fills: boolean;
  /**
   * Null ends the drag without a choice, and the stored rate shows again.
   */
  onDrag: (rate: number | null) => void;
  onRelease: (rate: number) => void;
  /**
   * Takes a signed difference in rate, such as -0.05, not a number of steps.
   */
  onStep: (step: number) => void;
};

function RateTrack({ shown, text, colors, fills, onDrag, onRelease, onStep }: RateTrackProps) {
  const { t } = useTranslation();
  // Fills the bar and places the thumb: a rate of 0.8 is 0.3 of the 0.5 span, so 60%. The thumb's
  // negative start margin of half its width puts its middle there.
  const percent = `${((shown - SPEECH_RATE_MIN) / SPAN) * 100}%` as const;
  const slider = useSlider({
    value: shown,
    // The margins can be touched too, which gives fractions below 0 or above 1, so these are held
    // to the ends. A touch at 0.63 of the way is 0.815, which snaps to 0.8.
    valueAt: (fraction) => normalizeSpeechRate(SPEECH_RATE_MIN + clamp(fraction, 0, 1) * SPAN),
    margin: MARGIN,
    onDrag,
    onRelease,
    // No limit is needed here: a step up from 1 asks for 1.05, and the setter brings that back to
    // 1.
    onStep: (direction) => onStep(direction * SPEECH_RATE_STEP),
  });

  return (
    <View
      {...slider}
      accessibilityLabel={t('vocab.rate.label')}
      aria-valuemin={SPEECH_RATE_MIN * 100}
      aria-valuemax={SPEECH_RATE_MAX * 100}
      aria-valuenow={Math.round(shown * 100)}
      aria-valuetext={text}
      style={[styles.touchArea, fills && styles.fills, stayPut]}
    >
      <View pointerEvents="none" style={styles.rail}>
        <View style={[styles.bar, { backgroundColor: colors.track }]}>
          <View style={[styles.bar, { width: percent, backgroundColor: colors.primary }]} />
        </View>
        <View
          style={[styles.thumb, { start: percent, backgroundColor: colors.surface, borderColor: colors.primary }]}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignSelf: 'stretch',
    alignItems: 'center',
    columnGap: 12,
    paddingHorizontal: 12,
  },
  // In a card on a small phone it goes below the label: beside it, a step would be narrower than a finger can aim at.
  scale: { flexGrow: 1, flexShrink: 1, flexBasis: 140, flexDirection: 'row', alignItems: 'center', gap: 12 },
  column: { alignSelf: 'stretch', gap: 2 },
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
  inset: { paddingHorizontal: 12 },
  value: { minWidth: 44, fontVariant: ['tabular-nums'] },
  atEnd: { textAlign: 'right' },
  touchArea: {
    height: touch.min,
    justifyContent: 'center',
    paddingHorizontal: MARGIN,
    // It reaches over its place on both sides, so that the ends are as easy to touch as the middle.
    marginHorizontal: -12,
  },
  fills: { flex: 1 },
  rail: { height: THUMB, justifyContent: 'center' },
  bar: { height: 6, borderRadius: radii.pill },
  thumb: {
    position: 'absolute',
    width: THUMB,
    height: THUMB,
    marginStart: -THUMB / 2,
    borderRadius: THUMB / 2,
    borderWidth: 2,
  },
});
