/*
 * Puts the scrub bar above a row with previous, play or pause, next and a shot counter. The place
 * comes from the player, except during a drag, when the dragged place is shown in its stead. The
 * player is told to seek on release, not on each move.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { I18nManager, StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon, Text } from '@/ui';
import type { IconName } from '@/ui/icon';
import { radii, touch, usePalette } from '@/ui/theme';
import { ScrubBar } from './scrub-bar';
import type { ShotPos } from './shot-pos';

type ShotControlsProps = {
  count: number;
  pos: ShotPos;
  playing: boolean;
  onToggle: () => void;
  onPrev: () => void;
  onNext: () => void;
  onSeek: (pos: ShotPos) => void;
};

export function ShotControls({ count, pos, playing, onToggle, onPrev, onNext, onSeek }: ShotControlsProps) {
  const { t } = useTranslation();
  // Null means that no drag is going on.
  const [dragged, setDragged] = useState<ShotPos | null>(null);
  // The bar and the counter read this same value, so the number changes under the finger too.
  const shown = dragged ?? pos;
  // Shots count from 0 and the label from 1: shot 2 of 4 gives n = 3.
  const counter = t('scene.controls.shot', { n: shown.shot + 1, total: count });
  // In a right-to-left layout the row is mirrored but the icons are not, so the chevrons are
  // swapped by hand. Labels and actions stay as they are.
  const { isRTL } = I18nManager;
  return (
    <View>
      <ScrubBar
        count={count}
        pos={shown}
        text={counter}
        onDrag={setDragged}
        onRelease={(to) => {
          // A dragged place outranks the player's, so leaving it set would freeze the bar and the
          // counter at the point of release.
          setDragged(null);
          onSeek(to);
        }}
        onStep={(isOnward) => (isOnward ? onNext() : onPrev())}
      />
      <View style={styles.row}>
        <RoundButton icon={isRTL ? 'chevronRight' : 'chevronLeft'} label={t('scene.controls.prev')} onPress={onPrev} />
        <RoundButton
          isMain
          icon={playing ? 'pause' : 'play'}
          label={t(playing ? 'scene.controls.pause' : 'scene.controls.play')}
          onPress={onToggle}
        />
        <RoundButton icon={isRTL ? 'chevronLeft' : 'chevronRight'} label={t('scene.controls.next')} onPress={onNext} />
        <Text variant="caption" tone="muted" style={styles.counter}>
          {counter}
        </Text>
      </View>
    </View>
  );
}

type RoundButtonProps = { icon: IconName; label: string; isMain?: boolean; onPress: () => void };

function RoundButton({ icon, label, isMain = false, onPress }: RoundButtonProps) {
  const { colors } = usePalette();
  const look = isMain
    ? { width: 48, height: 48, backgroundColor: colors.primary }
    : {
        width: touch.min,
        height: touch.min,
        backgroundColor: colors.surface,
        borderWidth: 1,
        borderColor: colors.line,
      };
  // The handler is called without the press event, as its type promises.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={6}
      onPress={() => onPress()}
      style={({ pressed }) => [styles.round, look, { opacity: pressed ? 0.85 : 1 }]}
    >
      <Icon name={icon} size={isMain ? 24 : 20} color={isMain ? colors.onPrimary : colors.ink} />
    </Pressable>
  );
}

/**
 * Digits of equal width keep the counter from shifting as the number changes.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  round: { alignItems: 'center', justifyContent: 'center', borderRadius: radii.pill },
  counter: { marginStart: 'auto', flexShrink: 1, fontVariant: ['tabular-nums'] },
});
