/*
 * Shows the outcome of an answer in a box coloured by `ok`, with the title first, then the notes,
 * then the children. `quoted` gives an empty string for a missing text, which the notes then drop.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { InView, LiveView, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';

type VerdictProps = {
  ok: boolean;
  title: string;
  /** Further lines; empty ones are left out. */
  notes?: readonly (string | null | undefined)[];
  children?: ReactNode;
};

export const quoted = (text: string | null | undefined) => (text ? `“${text}”` : '');

/**
 * Each note's text is also its React key, so the notes of one verdict have to differ.
 */
export function Verdict({ ok, title, notes = [], children }: VerdictProps) {
  const { colors } = usePalette();
  return (
    <InView>
      <LiveView style={[styles.box, { backgroundColor: ok ? colors.okBg : colors.dangerBg }]}>
        <Text variant="small" weight="semibold" tone={ok ? 'ok' : 'danger'}>
          {title}
        </Text>
        {notes.filter(Boolean).map((note) => (
          <Text key={note} variant="small" tone="soft">
            {note}
          </Text>
        ))}
        {children}
      </LiveView>
    </InView>
  );
}

const styles = StyleSheet.create({ box: { gap: 6, padding: 14, borderRadius: radii.lg } });
