/*
 * Draws a bar with one equally long segment for each shot and turns drags and steps on it into
 * places in the scene. It keeps no place of its own: the owner passes one in, hears of changes
 * through the callbacks and passes the new one back.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { clamp } from '@/core/numbers';
import { useSlider } from '@/ui/forms/use-slider';
import { stayPut } from '@/ui/layout/stay-put';
import { radii, touch, usePalette } from '@/ui/theme';
import { posOf, type ShotPos } from './shot-pos';

const THUMB = 18;

type ScrubBarProps = {
  count: number;
  pos: ShotPos;
  /** The place, for screen readers. */
  text: string;
  /**
   * With null the owner goes back to showing the player's own place.
   */
  onDrag: (pos: ShotPos | null) => void;
  onRelease: (pos: ShotPos) => void;
  onStep: (isOnward: boolean) => void;
};

export function ScrubBar({ count, pos, text, onDrag, onRelease, onStep }: ScrubBarProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // With 4 shots, shot 2 and frac 0.5, the fills are 1, 1, 0.5 and 0; without the clamp they would
  // run from 2.5 to -0.5.
  const fills = Array.from({ length: count }, (_, shot) => ({
    shot,
    fill: clamp(pos.shot + pos.frac - shot, 0, 1),
  }));
  const slider = useSlider({
    value: pos,
    // The inverse of the thumb's position: 0.625 of 4 shots is place 2.5, so shot 2 and frac 0.5.
    valueAt: (fraction) => posOf(fraction, count),
    onDrag,
    onRelease,
    // The size of the step is dropped; one step moves by one shot, whichever way it goes.
    onStep: (direction) => onStep(direction > 0),
  });

  return (
    <View
      {...slider}
      accessibilityLabel={t('scene.controls.scrub')}
      aria-valuemin={1}
      aria-valuemax={count}
      aria-valuenow={pos.shot + 1}
      aria-valuetext={text}
      style={[styles.touchArea, stayPut]}
    >
      <View style={styles.rail}>
        {fills.map(({ shot, fill }) => (
          <View key={shot} style={[styles.segment, { backgroundColor: colors.track }]}>
            <View style={[styles.fill, { width: `${fill * 100}%`, backgroundColor: colors.primary }]} />
          </View>
        ))}
        <View
          style={[
            styles.thumb,
            { start: `${((pos.shot + pos.frac) / count) * 100}%` },
            { backgroundColor: colors.surface, borderColor: colors.primary },
          ]}
        />
      </View>
    </View>
  );
}

/**
 * The rail ignores pointers so that a touch on a segment or on the thumb reaches the view that
 * holds the slider's handlers.
 */
const styles = StyleSheet.create({
  // The thumb reaches beyond both ends.
  touchArea: { height: touch.min, justifyContent: 'center', marginHorizontal: THUMB / 2 },
  rail: { height: THUMB, flexDirection: 'row', alignItems: 'center', gap: 3, pointerEvents: 'none' },
  segment: { flex: 1, height: 8, overflow: 'hidden', borderRadius: radii.pill },
  fill: { height: 8 },
  thumb: {
    position: 'absolute',
    top: 0,
    width: THUMB,
    height: THUMB,
    marginStart: -THUMB / 2,
    borderWidth: 3,
    borderRadius: THUMB / 2,
  },
});
