/*
 * Renders one block of the learning path as a pressable row with an icon tile, texts and a mark
 * for its state. The look hangs on `state`, which is compared with "done" and "locked" and
 * otherwise counts as open, and on `current`, which thickens the frame and gives an open block the
 * play mark. The trailing content goes beside the mark in a wide window and below the texts in a
 * narrow one.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { BlockKind, PathSkill } from '@/services/constants';
import { Icon } from '../icon';
import { IconTile } from '../icon-tile';
import { useIsNarrowWindow } from '../layout/window-class';
import { RowBody } from '../row-body';
import { spoken } from '../spoken';
import { type Palette, radii, touch, usePalette } from '../theme';
import { BLOCK_ICONS, skillPair } from './path-icons';

type BlockRowProps = {
  kind: BlockKind;
  skill?: PathSkill | null;
  title: string;
  caption?: string;
  /** "done", "locked", or any other word for an open block. */
  state: string;
  onPress?: () => void;
  trailing?: ReactNode;
  /** What `trailing` says, for a screen reader. */
  hint?: string;
  /** The block to do next. */
  current?: boolean;
};

export function BlockRow({
  kind,
  skill,
  title,
  caption,
  state,
  onPress,
  trailing,
  hint,
  current = false,
}: BlockRowProps) {
  const { t } = useTranslation();
  const palette = usePalette();
  const { colors } = palette;
  const isNarrow = useIsNarrowWindow();
  const isLocked = state === 'locked';
  // A row without `onPress` is disabled too but keeps its full opacity, since the fading below
  // asks for `isLocked` alone.
  const isDisabled = isLocked || !onPress;
  // Done comes before current, so a finished block that is also current is announced as done. An
  // open block that isn't current yields false, and no value is announced.
  const progress = state === 'done' ? t('unit.done') : current && t('blocks.next');
  const frame = {
    backgroundColor: colors.surface,
    borderWidth: current ? 2 : 1,
    borderColor: current ? colors.primary : colors.line,
  };

  // The press handler drops the event, so the caller's `onPress` runs without arguments.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={spoken(title, caption)}
      accessibilityHint={hint}
      accessibilityState={{ checked: state === 'done', selected: current }}
      // In a browser a button has neither state.
      accessibilityValue={progress ? { text: progress } : undefined}
      disabled={isDisabled}
      onPress={() => onPress?.()}
      style={({ pressed }) => [styles.row, frame, { opacity: isLocked ? 0.6 : pressed ? 0.85 : 1 }]}
    >
      <RowBody
        title={title}
        caption={caption}
        weight="semibold"
        captionSize="micro"
        leading={<IconTile icon={BLOCK_ICONS[kind]} size={36} pair={tilePair(palette, kind, skill)} />}
        trailing={
          <>
            {trailing && !isNarrow ? <View>{trailing}</View> : null}
            <StateMark state={state} isCurrent={current} />
          </>
        }
      >
        {trailing && isNarrow ? <View style={styles.below}>{trailing}</View> : null}
      </RowBody>
    </Pressable>
  );
}

/**
 * The order of the tests ranks the marks: a done block shows the check and a locked one the lock,
 * even when it is current. An open block gets the play mark if it is current and an empty ring if
 * not.
 */
function StateMark({ state, isCurrent }: { state: string; isCurrent: boolean }) {
  const { colors, skills } = usePalette();
  if (state === 'done') {
    return (
      <View style={[styles.mark, { backgroundColor: skills.solid.fg }]}>
        <Icon name="check" size={13} color={colors.surface} strokeWidth={3} />
      </View>
    );
  }
  if (state === 'locked') return <Icon name="lock" size={18} color={colors.faint} />;
  if (isCurrent) return <Icon name="play" size={18} color={colors.primary} />;
  return <View style={[styles.mark, styles.ring, { borderColor: colors.lineStrong }]} />;
}

/**
 * The skill decides first, so a grammar block that has a skill takes the colours of the skill.
 * Without one, grammar gets the `solid` pair and the other kinds a tint of the primary colour.
 */
function tilePair(palette: Palette, kind: BlockKind, skill: PathSkill | null | undefined) {
  if (skill) return skillPair(palette, skill);
  if (kind === 'grammar') return palette.skills.solid;
  return { fg: palette.colors.primaryInk, bg: palette.colors.primarySoft };
}

/**
 * The mark is 22 wide with a radius of 11, a circle, and the ring has the same size, so the row
 * doesn't shift when a block becomes done.
 */
const styles = StyleSheet.create({
  row: {
    justifyContent: 'center',
    minHeight: touch.min + 12,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderRadius: radii.lg,
  },
  below: { flexDirection: 'row', marginTop: 3 },
  mark: { width: 22, height: 22, alignItems: 'center', justifyContent: 'center', borderRadius: 11 },
  ring: { borderWidth: 2 },
});
