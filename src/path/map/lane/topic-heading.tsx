/*
 * Draws the line above an opened topic's units: a button that closes the topic when a handler is
 * given, a plain header when none is. Both shapes count from one tally of done units against all
 * units, and the button shortens its text when the stage's header carries the title.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { PathTopic } from '@/services/http/path/path.records';
import { Icon, Text } from '@/ui';
import { spoken } from '@/ui/spoken';
import { touch, usePalette } from '@/ui/theme';
import { unitsDone } from '../path-model';

type TopicHeadingProps = {
  topic: PathTopic;
  /** The stage's header shows the topic's title already. */
  inHeader: boolean;
  onCollapse?: () => void;
};

export function TopicHeading({ topic, inHeader, onCollapse }: TopicHeadingProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const tally = { done: unitsDone(topic), count: topic.units.length };
  const lessons = t('path.topicLessons', tally);
  const heading = t('path.topicHeading', { ...tally, title: topic.title });

  // `inHeader` plays no part here: without a button the title is written out in any case.
  if (!onCollapse) {
    return (
      <Text variant="lead" weight="bold" accessibilityRole="header">
        {heading}
      </Text>
    );
  }
  // Where the visible text leaves the title out, the accessibility label still speaks it, so the
  // button says which topic it closes.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={inHeader ? spoken(topic.title, lessons) : heading}
      accessibilityState={{ expanded: true }}
      onPress={onCollapse}
      style={styles.heading}
    >
      <Text variant="small" weight="bold" tone="soft" style={styles.text}>
        {inHeader ? lessons : heading}
      </Text>
      <Icon name="close" size={18} color={colors.muted} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: touch.min },
  text: { flex: 1 },
});
