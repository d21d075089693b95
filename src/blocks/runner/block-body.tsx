/*
 * Frames a block with a chip and a title above and a link for skipping below. The component in the
 * middle is looked up by the block's kind and gets the remaining props unchanged. It reports a
 * change of view through a context, and its height is measured; both feed the key of the shield
 * around the link.
 */
import type { TFunction } from 'i18next';
import { createElement, type ReactNode, useReducer, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { BlockKindProps } from '@/block-kit';
import { NextViewContext } from '@/block-kit/next-view';
import type { PathSkill } from '@/services/constants';
import type { PathBlock } from '@/services/http/path/blocks.records';
import { BLOCK_ICONS, Button, Icon, TapShield, Text } from '@/ui';
import type { IconName } from '@/ui/icon';
import { radii, usePalette } from '@/ui/theme';
import { componentOf } from '../kind-table';

/**
 * An empty title falls back to the name of the kind too, which `??` would not do.
 */
export const blockTitle = (t: TFunction, block: PathBlock) => block.title || t(`ui.blockKind.${block.kind}`);

type BlockBodyProps = BlockKindProps & {
  /** The skill gives the chip its colours. */
  chip: { label: string; skill: PathSkill | null };
  besideChip?: ReactNode;
  skip: { label: string; onPress: () => void; disabled?: boolean };
};

/** The frame around the component of a block's kind. */
export function BlockBody({ chip, besideChip, skip, ...inputs }: BlockBodyProps) {
  const { t } = useTranslation();
  const { colors, skills } = usePalette();
  // Together with `views` this forms the key of the shield: with 2 views and a height of 310 it is
  // "2 310". A change to either number makes React mount the shield anew.
  const [kindHeight, setKindHeight] = useState(0);
  // The count only grows, so a new view of the same height still changes the key.
  const [views, noteView] = useReducer((count: number) => count + 1, 0);
  // Read from `inputs` instead of being taken out in the parameters, because the component of the
  // kind needs `block` as well.
  const { block } = inputs;
  // A block without a skill gets the primary colours.
  const pair = chip.skill ? skills[chip.skill] : { fg: colors.primaryInk, bg: colors.primarySoft };
  return (
    <View style={styles.body}>
      <View style={styles.heading}>
        <View style={styles.chips}>
          <KindChip icon={BLOCK_ICONS[block.kind]} label={chip.label} {...pair} />
          {besideChip}
        </View>
        <Text accessibilityRole="header" variant="h2">
          {blockTitle(t, block)}
        </Text>
      </View>
      <View onLayout={(event) => setKindHeight(event.nativeEvent.layout.height)}>
        <NextViewContext value={noteView}>{createElement(componentOf(block.kind), inputs)}</NextViewContext>
      </View>
      {/* Whenever the block changes its height, the link may slide under a finger that is tapping twice. */}
      <TapShield key={`${views} ${kindHeight}`}>
        <Button {...skip} variant="text" fullWidth={false} style={styles.skip} />
      </TapShield>
    </View>
  );
}

export function KindChip({ icon, label, fg, bg }: { icon?: IconName; label: string; fg: string; bg: string }) {
  return (
    <View style={[styles.chip, { backgroundColor: bg }]}>
      {icon && <Icon name={icon} size={14} color={fg} />}
      <Text variant="micro" weight="bold" style={{ color: fg }}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  body: { gap: 12 },
  heading: { gap: 8 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: radii.pill,
  },
  skip: { alignSelf: 'center' },
});
