import type { TFunction } from 'i18next';
import { createElement, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { PathBlock } from '@/services/http/path/blocks.records';
import { BLOCK_ICONS, Button, Icon, TapShield, Text } from '@/ui';
import type { IconName } from '@/ui/icon';
import { radii, usePalette } from '@/ui/theme';
import { componentOf } from '../kind-table';
import type { BlockKindProps } from '../kit/contract';

export const blockTitle = (t: TFunction, block: PathBlock) => block.title || t(`ui.blockKind.${block.kind}`);

/** The frame around the component of a block's kind. */
export function BlockBody({ onSkip, ...inputs }: BlockKindProps & { onSkip: () => void }) {
  const { t } = useTranslation();
  const { colors, skills } = usePalette();
  const [kindHeight, setKindHeight] = useState(0);
  const { block } = inputs;
  const pair = block.skill ? skills[block.skill] : { fg: colors.primaryInk, bg: colors.primarySoft };
  return (
    <View style={styles.body}>
      <View style={styles.heading}>
        <View style={styles.chips}>
          <KindChip icon={BLOCK_ICONS[block.kind]} label={t(`ui.blockKind.${block.kind}`)} {...pair} />
          {block.grading === 'ai' && <KindChip label={t('ui.grading.ai')} {...skills.writing} />}
        </View>
        <Text accessibilityRole="header" variant="h2">
          {blockTitle(t, block)}
        </Text>
      </View>
      <View onLayout={(event) => setKindHeight(event.nativeEvent.layout.height)}>
        {createElement(componentOf(block.kind), inputs)}
      </View>
      {/* Whenever the block changes its height, the link may slide under a finger that is tapping twice. */}
      <TapShield key={kindHeight}>
        <Button label={t('blocks.skip')} variant="text" fullWidth={false} onPress={onSkip} style={styles.skip} />
      </TapShield>
    </View>
  );
}

function KindChip({ icon, label, fg, bg }: { icon?: IconName; label: string; fg: string; bg: string }) {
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
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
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
