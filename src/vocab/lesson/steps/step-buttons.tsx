/*
 * Draws a step's main button and, where the visit can go back, a text button with it. The step
 * supplies the main button's label, look and press handler, while going back is wired to the visit
 * here.
 */
import type { ComponentProps } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/ui';
import { useIsLowWindow } from '@/ui/layout/window-class';
import { canBack } from '../lesson-store';
import type { Visit } from '../use-visit';

type StepButtonsProps = Pick<ComponentProps<typeof Button>, 'label' | 'variant' | 'disabled' | 'onPress'> & {
  /** Without one there is no step to go back to. */
  visit?: Visit;
};

/** The way on and the way back. */
export function StepButtons({ visit, ...next }: StepButtonsProps) {
  const { t } = useTranslation();
  const isLow = useIsLowWindow();
  return (
    <View style={isLow ? styles.row : styles.column}>
      <Button {...next} size={isLow ? 'sm' : 'lg'} style={isLow && styles.wide} />
      {visit && canBack(visit.state) && <Button variant="text" label={t('common.back')} onPress={visit.back} />}
    </View>
  );
}

/**
 * In a low window the buttons share a row: row-reverse puts the main button, though first in the
 * markup, at the far end, and flex: 1 gives it the width that Back leaves.
 */
const styles = StyleSheet.create({
  column: { gap: 4 },
  row: { flexDirection: 'row-reverse', gap: 12 },
  wide: { flex: 1 },
});
