import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Header, Text } from '@/ui';
import type { LabPosition } from '../lab-session';
import { useLabRoad } from '../use-lab-road';

type LabHeaderProps = { position: LabPosition; trailing?: ReactNode };

/** The first row of the screens that walk through the lab sentences. */
export function LabHeader({ position, trailing }: LabHeaderProps) {
  const { t } = useTranslation();
  const { leave } = useLabRoad();
  return (
    <Header
      leading="close"
      leadingLabel={t('lab.exit')}
      mode="luyen"
      trailingElement={
        // One below the other: a narrow phone has no room for both beside the chip.
        <View style={styles.end}>
          <Text variant="small" weight="semibold" tone="muted">
            {t('lab.sentenceOf', { n: position.index + 1, total: position.total })}
          </Text>
          {trailing}
        </View>
      }
      onLeadingPress={leave}
    />
  );
}

const styles = StyleSheet.create({ end: { flexShrink: 1, alignItems: 'flex-end' } });
