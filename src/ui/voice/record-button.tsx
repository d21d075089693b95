import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Icon } from '../icon';
import { type HeldButton, useHold } from '../inside/use-hold';
import { stayPut } from '../layout/stay-put';
import { usePalette } from '../theme';

type RecordButtonProps = Omit<HeldButton, 'isTaking'> & {
  recording?: boolean;
  /** The microphone is being opened for the press. */
  preparing?: boolean;
  /** Diameter of the button. */
  size?: number;
  /** Width of the band around it. */
  halo?: number;
  accessibilityLabel?: string;
};

/** Starts and ends whatever the learner records, in the one way that they know. */
export function RecordButton({
  recording = false,
  preparing = false,
  size = 88,
  halo = 22,
  disabled = false,
  accessibilityLabel,
  ...presses
}: RecordButtonProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const isTaking = recording || preparing;
  const { isHeld, holdProps } = useHold({ ...presses, disabled, isTaking });
  const box = size + 2 * halo;

  return (
    <View style={[styles.box, { width: box, height: box }]}>
      {recording && <Ring size={box} color="rgba(217,66,42,0.08)" />}
      <Ring size={size + Math.round(0.9 * halo)} color={recording ? 'rgba(217,66,42,0.18)' : 'rgba(217,66,42,0.14)'} />
      <View
        {...holdProps}
        accessible
        focusable
        accessibilityRole="button"
        accessibilityLabel={accessibilityLabel ?? t('ui.recordHold')}
        aria-busy={recording}
        // A browser tells a disabled button nothing more, not even that the finger has lifted.
        aria-disabled={disabled && !isHeld && !isTaking}
        style={[
          styles.button,
          stayPut,
          { width: size, height: size, borderRadius: size / 2, backgroundColor: colors.record },
          { opacity: disabled ? 0.45 : 1 },
        ]}
      >
        <Icon name="mic" size={Math.round(0.43 * size)} color={colors.onPrimary} />
      </View>
    </View>
  );
}

function Ring({ size, color }: { size: number; color: string }) {
  return <View style={[styles.ring, { width: size, height: size, borderRadius: size / 2, backgroundColor: color }]} />;
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  ring: { position: 'absolute', pointerEvents: 'none' },
  button: { alignItems: 'center', justifyContent: 'center', cursor: 'pointer' },
});
