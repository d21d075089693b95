/*
 * Draws a box with one radio in it and, below the radio, room for further controls. It holds no
 * state: the parent says whether it is selected and reacts to `onPress`. The extra controls lie
 * outside the pressable area, so using them doesn't select the box again.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Pill, Text } from '@/ui';
import { choiceFrame } from '@/ui/forms/choice-frame';
import { radii, usePalette } from '@/ui/theme';

type StartOptionProps = {
  title: string;
  body: string;
  badge?: string;
  selected: boolean;
  onPress: () => void;
  /** Controls of its own, which stand in the box but outside what is pressed. */
  children?: ReactNode;
};

/**
 * The spoken label has title and body but not the badge, so what the badge says isn't read with
 * the radio. `children` may be `false`, as the start form passes for an unselected option; the
 * check then leaves out the padded content box.
 */
export function StartOption({ title, body, badge, selected, onPress, children }: StartOptionProps) {
  const { colors } = usePalette();
  return (
    <View style={[styles.box, choiceFrame(selected, colors, 1), !selected && styles.thinBorder]}>
      <Pressable
        accessibilityRole="radio"
        accessibilityLabel={`${title}. ${body}`}
        accessibilityState={{ selected }}
        onPress={() => onPress()}
        style={styles.head}
      >
        <View style={styles.title}>
          <Text weight="bold" style={styles.name}>
            {title}
          </Text>
          {badge ? <Pill label={badge} tone="neutral" /> : null}
        </View>
        <Text variant="small" tone="soft">
          {body}
        </Text>
      </Pressable>
      {children ? <View style={styles.content}>{children}</View> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { borderRadius: radii.lg },
  // Makes up for the chosen one's wider border, so that no text moves.
  thinBorder: { padding: 1 },
  head: { gap: 4, padding: 14, borderRadius: radii.lg },
  title: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8, rowGap: 4 },
  name: { flexShrink: 1 },
  content: { gap: 8, paddingHorizontal: 14, paddingBottom: 14 },
});
