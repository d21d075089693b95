/*
 * Draws a closed topic as one pressable row with its title, a caption and an icon for its state.
 * State and lesson count are both worked out from the topic's units at each render, so the row
 * holds no state of its own. In the one-column map a press puts the topic's lane in the row's
 * place; in the two-column map it picks the lane shown alongside.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { PathTopic } from '@/services/http/path/path.records';
import { Chevron, IconTile, RowBody } from '@/ui';
import { spoken } from '@/ui/spoken';
import { radii, touch, usePalette } from '@/ui/theme';
import { topicState, unitsDone } from '../path-model';

type TopicRowProps = {
  topic: PathTopic;
  /** Only where the topic's lane stands beside the list. */
  selected?: boolean;
  onPress: () => void;
};

export function TopicRow({ topic, selected, onPress }: TopicRowProps) {
  const { t } = useTranslation();
  const { colors, journey } = usePalette();
  const state = topicState(topic);
  const lessons = t('path.unitsDone', { done: unitsDone(topic), count: topic.units.length });
  // For a locked topic of one lesson this reads "Not open yet · 0/1 lesson" in English.
  const caption = [t(`path.topicState.${state}`), lessons].join(t('path.sep'));
  // `frame` follows `styles.row` in the style list, so its width of 2 replaces the 1 there.
  // `undefined` and `false` look alike; only the accessibility state tells them apart, as
  // collapsed or as not selected.
  const frame = selected ? { borderWidth: 2, borderColor: colors.primary } : { borderColor: journey.line };

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={spoken(topic.title, caption)}
      accessibilityState={selected === undefined ? { expanded: false } : { selected }}
      onPress={onPress}
      style={({ pressed }) => [styles.row, frame, { backgroundColor: journey.card, opacity: pressed ? 0.85 : 1 }]}
    >
      <RowBody
        title={topic.title}
        caption={caption}
        captionSize="micro"
        leading={
          <>
            {state === 'done' && <IconTile icon="check" size={36} pair={{ fg: colors.onPrimary, bg: journey.done }} />}
            {state === 'locked' && <IconTile icon="lock" size={36} pair={{ fg: journey.muted, bg: journey.line }} />}
            {(state === 'current' || state === 'open') && <IconTile icon="play" size={36} />}
          </>
        }
        trailing={<Chevron />}
      />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    justifyContent: 'center',
    minHeight: touch.min + 16,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderWidth: 1,
    borderRadius: radii.lg,
  },
});
