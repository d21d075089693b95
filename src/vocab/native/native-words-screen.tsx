/*
 * Shows the expressions of one status at a time, with tabs to change the status and a card for
 * each expression that opens its study page. Pending reviews are sent before the list is asked
 * for, so the counts can include them. Until a tab is pressed, the loaded data decides which tab
 * is selected; from then on the learner's choice does.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import { useTarget } from '@/core/target';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import type { WordListItem } from '@/services/http/vocabulary/vocab.records';
import { reviewSender } from '@/shell/sender/review-sender';
import { Banner, DataPending, PageTitle, Pill, Screen, SegmentedControl, Text } from '@/ui';
import { wordMeaning } from '../kit/meanings';
import { keepLesson, VocabHeader } from '../kit/vocab-header';
import { levelKey } from './level-key';
import { PressableCard } from './pressable-card';

/**
 * The order counts twice: it is the order of the tabs, and the order in which the first status
 * with expressions is looked for.
 */
const STATUSES = ['new', 'reviewing', 'learned'] as const;
type Status = (typeof STATUSES)[number];
/**
 * The list has no paging, so this is the most that one status asks for.
 */
const MAX_WORDS = 200;

/** The expressions of the chosen status; until the learner chooses, of the first that has some. */
async function loadExpressions(group?: string, chosen?: Status) {
  // Those of a lesson that has led here may still be on their way.
  await reviewSender.sendFirst();
  // The status travels with its answer, so the screen can tell which tab a list belongs to when
  // none was chosen.
  const ask = async (status: Status) => {
    const { counts, items } = await services.vocab.words(status, { expr: true, group, limit: MAX_WORDS });
    return { status, counts, items };
  };
  // One answer carries the counts of all three statuses. With new 0, reviewing 4 and learned 9,
  // the first request finds "reviewing" and a second one fetches it. If new has some, or all
  // counts are 0, the first answer is kept.
  const list = await ask(chosen ?? 'new');
  const filled = STATUSES.find((status) => list.counts[status] > 0);
  return chosen || !filled || filled === list.status ? list : ask(filled);
}

export function NativeWordsScreen({ group, title }: { group?: string; title?: string }) {
  const { t } = useTranslation();
  // Undefined means that the learner has not chosen yet, which is not the same as having chosen
  // "new".
  const [chosen, setChosen] = useState<Status>();
  const load = useAsync(() => loadExpressions(group, chosen));
  useRefreshOnFocus(load.refresh);
  const status = chosen ?? (load.status === 'ready' ? load.data.status : 'new');
  const options = STATUSES.map((value) => ({ value, label: t(`vocabWords.status.${value}`) }));
  const open = (next: Status) => {
    setChosen(next);
    load.reload();
  };
  // Before the first answer the right tab is unknown, so the tabs wait for it; after a choice they
  // stay visible while loading. The screen itself must not scroll, as the FlatList inside does.
  return (
    <Screen scroll={false} spacing={16} gap={0}>
      <VocabHeader onExit={keepLesson} />
      <PageTitle variant="h2" title={title || t('native.title')} />
      {(chosen || load.status !== 'loading') && <SegmentedControl options={options} value={status} onChange={open} />}
      <DataPending load={load} />
      {load.status === 'ready' && <Expressions items={load.data.items} />}
    </Screen>
  );
}

function Expressions({ items }: { items: readonly WordListItem[] }) {
  const { t } = useTranslation();
  if (items.length === 0) return <Banner message={t('native.wordsEmpty')} />;
  return (
    <FlatList
      data={items}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <Expression item={item} />}
      windowSize={7}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.list}
    />
  );
}

function Expression({ item }: { item: WordListItem }) {
  const { t } = useTranslation();
  const [target] = useTarget();
  // The meaning is both shown and spoken: the card's label names the word and its meaning
  // together.
  const meaning = wordMeaning(t, item);
  return (
    <PressableCard
      label={t('vocabWords.studyA11y', { word: item.text, meaning })}
      onPress={() => router.navigate({ pathname: '/vocab/card', params: { word: item.id } })}
      head={
        <View style={styles.head}>
          <Text weight="bold" language={target} style={styles.text}>
            {item.text}
          </Text>
          {item.expr && <Pill tone="neutral" label={t(levelKey(item.expr.level))} />}
        </View>
      }
    >
      <Text variant="small" tone="soft">
        {meaning}
      </Text>
    </PressableCard>
  );
}

const styles = StyleSheet.create({
  list: { gap: 10, paddingBottom: 16 },
  head: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 8, rowGap: 4 },
  text: { flexShrink: 1 },
});
