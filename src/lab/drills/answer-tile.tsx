/*
 * Draws one answer of a drill as a pressable tile whose colours, border and icon follow from how
 * the answer stands. `answerState` compares the answer with the right one and the pick, `lookOf`
 * turns the outcome into palette colours, and the tile applies them and passes the detail colour
 * on to its children. No pick is kept here: the caller holds it, derives the state of each tile
 * and decides when to disable them.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon, Text } from '@/ui';
import { type Palette, radii, usePalette } from '@/ui/theme';

export type AnswerState = 'idle' | 'correct' | 'wrong';

/** How an answer stands once one was picked; `right` is the one that was played. */
export function answerState<T>(answer: T, right: T, picked: T | null): AnswerState {
  // Null means that nothing was picked yet, so it cannot serve as an answer itself.
  if (picked === null) return 'idle';
  // Tested before the pick, so the right tile is shown even when another was chosen. With right
  // 'a' and picked 'b', 'a' is correct, 'b' is wrong and a third answer would stay idle.
  if (answer === right) return 'correct';
  return answer === picked ? 'wrong' : 'idle';
}

/**
 * `word` also colours the icon beside the word; `detail` is what `children` receives.
 */
type TileLook = { fill: string; border: string; borderWidth: number; word: string; detail: string };

/**
 * There is no default case: under strict null checks a new state without a look of its own fails
 * to compile.
 */
function lookOf(state: AnswerState, { colors, levels }: Palette): TileLook {
  switch (state) {
    case 'idle':
      return {
        fill: colors.surface,
        border: colors.lineStrong,
        borderWidth: 1.5,
        word: colors.ink,
        detail: colors.muted,
      };
    case 'correct':
      return {
        fill: levels.good.bg,
        border: colors.okBar,
        borderWidth: 2,
        word: levels.good.fg,
        detail: levels.good.fg,
      };
    case 'wrong':
      return {
        fill: levels.bad.bg,
        border: levels.bad.border,
        borderWidth: 2,
        word: levels.bad.fg,
        detail: levels.bad.fg,
      };
  }
}

type AnswerTileProps = {
  word: string;
  state: AnswerState;
  /** The whole tile in words. */
  label: string;
  /** How the answer turned out, in words. */
  hint?: string;
  /**
   * Names the text style to use, so each size needs an entry of the same name in `styles`.
   */
  size?: 'md' | 'lg';
  /**
   * Separate from `state`, since a tile that was neither right nor picked looks idle but may still
   * have to refuse presses.
   */
  disabled?: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  /** What stands below the word, in the colour that suits the state. */
  children: (color: string) => ReactNode;
};

export function AnswerTile({
  word,
  state,
  label,
  hint,
  size = 'md',
  disabled = false,
  onPress,
  style,
  children,
}: AnswerTileProps) {
  const look = lookOf(state, usePalette());
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      accessibilityState={{ disabled }}
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.tile,
        { backgroundColor: look.fill, borderColor: look.border, borderWidth: look.borderWidth },
        style,
      ]}
    >
      <View style={styles.line}>
        <Text weight="bold" style={[styles[size], styles.word, { color: look.word }]}>
          {word}
        </Text>
        {state !== 'idle' && <Icon name={state === 'correct' ? 'check' : 'close'} size={20} color={look.word} />}
      </View>
      {children(look.detail)}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: {
    minWidth: 0,
    minHeight: 76,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    paddingHorizontal: 10,
    paddingVertical: 12,
    borderRadius: radii.xl,
  },
  line: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 6 },
  word: { flexShrink: 1, textAlign: 'center' },
  md: { fontSize: 22, lineHeight: 28 },
  lg: { fontSize: 24, lineHeight: 34 },
});
