/*
 * Holds the place of content that is still loading. After a short delay it draws a skeleton in the
 * chosen layout, with the label above it on request. Screen readers get the label from the start,
 * on the view that will hold the skeleton, so the delay concerns only the eye.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { liveRegion } from '@/platform/accessibility/live-region';
import { Bone } from './bone';
import { Card } from './card';
import { SlowNotice } from './slow-notice';
import { Text } from './text';

// A quick load must not flash a placeholder.
const SHOW_MS = 300;

export type WaitLayout = 'list' | 'cards' | 'text';
type WaitBlockProps = {
  layout?: WaitLayout;
  label?: string;
  /** Shows the label above the skeleton as well. */
  note?: boolean;
  /** Offered after a while. */
  onRetry?: () => void;
};

export function WaitBlock({ layout = 'list', label, note = false, onRetry }: WaitBlockProps) {
  const { t } = useTranslation();
  const [isShown, setShown] = useState(false);
  // Runs once per mount: new props don't start the delay again, and a block that goes within 300
  // ms drops its timer without having drawn a skeleton.
  useEffect(() => {
    const timer = setTimeout(() => setShown(true), SHOW_MS);
    return () => clearTimeout(timer);
  }, []);
  // The note repeats this same label, so it is hidden from screen readers, which would otherwise
  // meet it twice. Without a label both use the general loading text.
  const spoken = {
    accessible: true,
    role: 'status' as const,
    accessibilityLabel: label ?? t('common.loading'),
    ...liveRegion('polite'),
  };

  // The notice stands outside the `isShown` check, so it is mounted at once and not 300 ms late.
  return (
    <View style={styles.block}>
      {note && isShown && (
        <Text aria-hidden variant="bodyS" tone="muted">
          {spoken.accessibilityLabel}
        </Text>
      )}
      <SlowNotice onRetry={onRetry} />
      {/* Only the skeleton is one element for screen readers: around the notice it would hide the retry button. */}
      <View {...spoken} style={styles.skeleton}>
        {isShown && <Skeleton layout={layout} />}
      </View>
    </View>
  );
}

/**
 * A new layout needs its own case here, as there is no default to draw in its place.
 */
function Skeleton({ layout }: { layout: WaitLayout }) {
  switch (layout) {
    case 'list':
      return (
        <>
          <RowSkeleton />
          <RowSkeleton />
          <RowSkeleton />
        </>
      );
    case 'cards':
      return (
        <>
          <Card style={styles.hero}>
            <Bone width="60%" />
            <Bone height={64} />
          </Card>
          <RowSkeleton />
          <RowSkeleton />
        </>
      );
    case 'text':
      return (
        <>
          <Bone width="90%" />
          <Bone width="75%" />
          <Bone width="55%" />
        </>
      );
  }
}

/**
 * The text lines have widths in percent of their column, which takes the room that the round bone
 * leaves in the row.
 */
function RowSkeleton() {
  return (
    <Card padding={14} radius="xl" style={styles.row}>
      <Bone width={40} height={40} radius={20} />
      <View style={styles.lines}>
        <Bone width="70%" />
        <Bone width="45%" height={11} />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  block: { gap: 12 },
  skeleton: { gap: 12 },
  hero: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  lines: { flex: 1, gap: 8 },
});
