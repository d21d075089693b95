/*
 * Gives the progress panels their common card and small print; a missing or empty title leaves out
 * the heading.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Card, Text } from '@/ui';
import { SectionTitle } from '../section-title';

export function Panel({ title, children }: { title?: string; children: ReactNode }) {
  return (
    <Card style={styles.panel}>
      {title ? <SectionTitle>{title}</SectionTitle> : null}
      {children}
    </Card>
  );
}

/**
 * Takes a plain string, so callers pass a finished translation and not nested elements.
 */
export function Note({ children }: { children: string }) {
  return (
    <Text variant="caption" tone="muted">
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({ panel: { gap: 12 } });
