/*
 * Gives the fields of the goal form their common props and their frame, a section title with the
 * content below. `ChoiceField` builds on `Field` and puts its rows into a radio group, with the
 * note outside it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { PathGoal } from '@/services/http/path/path.records';
import { Section } from '../../parts/section';
import type { GoalValues } from '../goal-rules';

export type FieldProps = {
  goal: PathGoal;
  values: GoalValues;
  /**
   * Takes the complete values, so a field must spread the old ones or it loses what the others
   * hold.
   */
  onChange: (values: GoalValues) => void;
  locked: boolean;
};

export function Field({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.field}>
      <Section title={title} />
      {children}
    </View>
  );
}

/** A field of rows, one of them chosen. */
export function ChoiceField({ title, children, note }: { title: string; children: ReactNode; note?: ReactNode }) {
  return (
    <Field title={title}>
      <View accessibilityRole="radiogroup" accessibilityLabel={title} style={styles.field}>
        {children}
      </View>
      {note}
    </Field>
  );
}

const styles = StyleSheet.create({ field: { gap: 8 } });
