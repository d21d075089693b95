/*
 * Shows a figure in a window of its own, with buttons that step through fixed magnifications.
 * `ZoomModal` provides the window, its title and the rotation, while `ZoomBody` holds the current
 * step, works out the room and lays out header, drawing and buttons. The drawing sits in two
 * nested scroll views, the outer one vertical and the inner one horizontal, so an enlarged figure
 * can be moved both ways. The step is local state, so a newly mounted window starts at the first
 * one.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { formatDecimal } from '@/core/formatters';
import type { ExamFigure } from '@/services/http/exam/exam-figure.records';
import { Button, IconButton, ModalWindow, Text } from '@/ui';
import { useFreeRotation } from '@/ui/layout/phone-portrait-lock';
import { usePalette } from '@/ui/theme';
import type { FigureMarks } from './figure-rules';
import { FRAME, FramedFigure } from './framed-figure';
import { fontUnits } from './geometry';

/**
 * Multiples of the width that fits the window. The first has to stay 1, because the text size is
 * worked out for that width.
 */
const ZOOM_STEPS = [1, 1.5, 2, 3];
const SIDE = 16;

type ZoomProps = { figure: ExamFigure; marks: FigureMarks; fontScale: number; onClose: () => void };

export function ZoomModal(zoom: ZoomProps) {
  const { t } = useTranslation();
  useFreeRotation();
  const title = zoom.figure.title ?? t('exam.figure.title');
  return (
    <ModalWindow supportedOrientations={['portrait', 'landscape']} label={title} onClose={zoom.onClose}>
      <ZoomBody title={title} {...zoom} />
    </ModalWindow>
  );
}

function ZoomBody({ title, figure, marks, fontScale, onClose }: ZoomProps & { title: string }) {
  const { t, i18n } = useTranslation();
  const { colors } = usePalette();
  const { top, right, bottom, left } = useSafeAreaInsets();
  // Turning the device changes this width and with it the size of the drawing, while the step is
  // kept.
  const { width } = useWindowDimensions();
  const [step, setStep] = useState(0);
  // The buttons are disabled at both ends of the list, which keeps `step` a valid index.
  const factor = ZOOM_STEPS[step] ?? 1;
  // The canvas width at the first step. A window of 390 points without side insets leaves 390 - 32
  // - 2 = 356, which becomes 1068 at the last step.
  const baseWidth = width - 2 * SIDE - FRAME - left - right;
  const insets = { paddingTop: top, paddingRight: right, paddingBottom: bottom, paddingLeft: left };
  // Both buttons take an equal share of the row, which keeps the zoom level between them in the
  // middle.
  const stepper = { variant: 'secondary', size: 'xs', style: styles.fill } as const;

  return (
    <View style={[styles.fill, insets, { backgroundColor: colors.canvas }]}>
      <View style={styles.row}>
        <Text variant="bodyS" weight="bold" numberOfLines={2} accessibilityRole="header" style={styles.fill}>
          {title}
        </Text>
        <IconButton icon="close" label={t('common.close')} onPress={onClose} />
      </View>
      <ScrollView tabIndex={0} style={styles.fill} contentContainerStyle={styles.body}>
        <ScrollView horizontal tabIndex={0}>
          {/* The text keeps the units of the first step, and so grows with the drawing. */}
          <FramedFigure
            figure={figure}
            width={baseWidth * factor}
            units={fontUnits(baseWidth, figure.size[0], fontScale)}
            {...marks}
          />
        </ScrollView>
      </ScrollView>
      <View style={styles.row}>
        <Button {...stepper} label={t('exam.figure.zoomOut')} disabled={step === 0} onPress={() => setStep(step - 1)} />
        <Text variant="bodyS" weight="semibold" aria-live="polite" style={styles.level}>
          {t('exam.figure.zoomLevel', { scale: formatDecimal(factor, i18n.language) })}
        </Text>
        <Button
          {...stepper}
          label={t('exam.figure.zoomIn')}
          disabled={step === ZOOM_STEPS.length - 1}
          onPress={() => setStep(step + 1)}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: SIDE, paddingVertical: 10 },
  body: { padding: SIDE },
  level: { minWidth: 48, textAlign: 'center' },
});
