/*
 * Shows one reading question at a time and sends the chosen option. The reply carries the next
 * state of the reading, which goes into the session's path; from there it comes back as a new
 * `view`, and the next question gets a new page. The part is done when the view says so or has no
 * item.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { services } from '@/services';
import type { PlacementReading } from '@/services/http/placement/placement.records';
import { Card, RadioRow, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { updatePlacementPath, watchRun } from '../placement-session';
import { ChoicePage } from './choice-page';
import { type PartActions, usePartDone } from './part';
import { useFirstAnswer } from './use-first-answer';

/** The gateway chooses each question by the last answer; `view` is the session's, and moves on with it. */
export function ReadingPart({ view, onDone, ...actions }: PartActions & { view: PlacementReading }) {
  const item = view.done ? null : view.item;
  usePartDone(item === null, onDone);

  if (item === null) return null;
  // `index` counts from 0. The cap keeps the header within the total: with 10 questions, an index
  // of 10 still gives 10 and not 11.
  const n = Math.min(view.index + 1, view.total);
  // The index is in the key too, so that an item which came up twice in a row would still start
  // without a choice.
  return <ReadingPage key={`${view.index} ${item.id}`} {...actions} item={item} n={n} total={view.total} />;
}

type ReadingPageProps = Omit<PartActions, 'onDone'> & {
  item: NonNullable<PlacementReading['item']>;
  n: number;
  total: number;
};

function ReadingPage({ item, n, total, ...actions }: ReadingPageProps) {
  const { t } = useTranslation();
  const { skills } = usePalette();
  const [choice, setChoice] = useState<string | null>(null);

  // The session is updated only if the run is still the one in which the answer was sent.
  async function submit(picked: string) {
    const isSameRun = watchRun();
    const reading = await services.placement.answerReading(item.id, picked);
    if (isSameRun()) updatePlacementPath({ reading });
  }
  // After a lost reply, the answer counts as arrived when the reading is over or its item is no
  // longer this one.
  const send = useFirstAnswer(submit, ({ reading }) => reading.done || reading.item?.id !== item.id);

  return (
    <ChoicePage {...actions} kind="reading" n={n} total={total} isLast={n === total} choice={choice} send={send}>
      {item.passage ? (
        <Card style={{ borderLeftWidth: 4, borderLeftColor: skills.reading.fg }}>
          <Text language={getTarget()}>{item.passage}</Text>
        </Card>
      ) : null}
      <Text variant="lead" weight="bold" language={getTarget()}>
        {item.stem}
      </Text>
      <View accessibilityRole="radiogroup" style={styles.options}>
        {item.options.map(({ id, text }) => (
          <RadioRow key={id} label={text} selected={id === choice} onPress={() => setChoice(id)} />
        ))}
      </View>
      <Text variant="caption" tone="muted">
        {t('placementV2.reading.note')}
      </Text>
    </ChoicePage>
  );
}

const styles = StyleSheet.create({
  options: { gap: 10 },
});
