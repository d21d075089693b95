/*
 * Shows a figure at the width its page leaves it and opens a zoom window on request. That width is
 * unknown until the first layout: `onLayout` stores it in `room`, and only then is the framed
 * drawing rendered. The question marks pass through unread, to both the drawing in the page and
 * the one in the window.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { ExamFigure } from '@/services/http/exam/exam-figure.records';
import { Button, Text } from '@/ui';
import type { FigureMarks } from './figure-rules';
import { FRAME, FramedFigure } from './framed-figure';
import { ZoomModal } from './zoom-modal';

const MAX_WIDTH = 560;

/** A map, plan or diagram within a page, with a button that enlarges it. */
export function FigureView({ figure, ...marks }: FigureMarks & { figure: ExamFigure }) {
  const { t } = useTranslation();
  const { fontScale } = useWindowDimensions();
  const [room, setRoom] = useState(0);
  const [isZoomed, setZoomed] = useState(false);
  // Before the layout this is 0 - 2 = -2, which holds the drawing back. On a page of 700 points it
  // is 560 - 2 = 558, so that drawing and borders together keep to the maximum.
  const width = Math.min(MAX_WIDTH, Math.floor(room)) - FRAME;

  return (
    <View style={styles.figure} onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width)}>
      {figure.title ? (
        <Text variant="small" weight="bold">
          {figure.title}
        </Text>
      ) : null}
      {width > 0 && <FramedFigure figure={figure} width={width} fontScale={fontScale} {...marks} />}
      <Button
        label={t('exam.figure.zoom')}
        variant="text"
        size="xs"
        fullWidth={false}
        onPress={() => setZoomed(true)}
        style={styles.zoom}
      />
      {isZoomed && <ZoomModal figure={figure} marks={marks} fontScale={fontScale} onClose={() => setZoomed(false)} />}
    </View>
  );
}

const styles = StyleSheet.create({
  figure: { alignSelf: 'stretch', gap: 4 },
  // Puts the label, not its padding, on the edge of the frame.
  zoom: { marginStart: -12 },
});
