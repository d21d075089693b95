/*
 * Draws two parts of the conversation summary: the outcome of a floor, and the target words that
 * were used or left over. Both get their contents from the summary record alone and keep no state.
 * The one way out is `onPlay`, which hands the number of the next floor to the caller, who does
 * the navigating. The pills of both word lists come from `Words`.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import type { ConversationSummary, TargetWord } from '@/services/http/conversation/conversation.records';
import { Banner, Button, Card, Pill, Text } from '@/ui';
import { floorName } from '../names';

type FloorCardProps = { data: ConversationSummary; onPlay: (floor: number) => void };

export function FloorCard({ data: { floor, completed, nextFloor }, onPlay }: FloorCardProps) {
  const { t } = useTranslation();
  // An unfinished floor draws nothing, even if `nextFloor` is set. `floor` is compared with
  // undefined, so a 0 would not be taken for a missing floor.
  if (floor === undefined || !completed) return null;
  // Completed floor 2 without a `nextFloor` gives the banner for floor 2. With `nextFloor` 3 the
  // card below names floor 3, and its button calls `onPlay(3)`.
  if (!nextFloor) {
    return <Banner variant="ok" message={t('summary.floorDone', { n: floor, name: floorName(t, floor) })} />;
  }
  return (
    <Card tone="primarySoft" style={styles.card}>
      <Text variant="lead" weight="bold" accessibilityRole="header">
        {t('summary.nextFloorTitle', { n: nextFloor, name: floorName(t, nextFloor) })}
      </Text>
      <Text variant="small" tone="soft">
        {t('summary.nextFloorBody')}
      </Text>
      <Button
        size="sm"
        variant="secondary"
        label={t('summary.nextFloorPlay', { n: nextFloor })}
        onPress={() => onPlay(nextFloor)}
      />
    </Card>
  );
}

export function TargetWordsCard({ data }: { data: ConversationSummary }) {
  const { t } = useTranslation();
  const { wordsUsed, wordsUnused } = data;
  // One object fills both the visible figure and the label read aloud, so the two can't disagree.
  // The total is the record's own `wordsTotal`, not the sum of the two lists.
  const share = { used: wordsUsed.length, total: data.wordsTotal };
  return (
    <Card style={styles.card}>
      <View {...readAsOne(t('summary.wordsUsedLabel', share))} style={styles.headline}>
        <Text variant="title" tone="ok" style={styles.figure}>
          {t('summary.wordsUsed', share)}
        </Text>
        <Text variant="small" tone="soft" style={styles.plain}>
          {t('summary.wordsUsedPlain')}
        </Text>
      </View>
      {wordsUsed.length > 0 && <Words words={wordsUsed} tone="ok" />}
      {wordsUnused.length > 0 && (
        <>
          <Text variant="caption" tone="muted">
            {data.reviewQueued ? t('summary.wordsQueued', { count: wordsUnused.length }) : t('summary.wordsNotUsed')}
          </Text>
          <Words words={wordsUnused} tone="neutral" />
        </>
      )}
    </Card>
  );
}

/**
 * `wordId` is the React key, so it must be unique within one list; the same text may occur twice.
 */
function Words({ words, tone }: { words: readonly TargetWord[]; tone: 'ok' | 'neutral' }) {
  return (
    <View style={styles.words}>
      {words.map(({ wordId, text }) => (
        <Pill key={wordId} tone={tone} label={text} language={getTarget()} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10 },
  headline: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  figure: { fontVariant: ['tabular-nums'] },
  plain: { flex: 1 },
  words: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
});
