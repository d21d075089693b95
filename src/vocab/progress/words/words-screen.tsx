/*
 * Lists the vocabulary words of one status, narrowed by a search text and, where the link asks for
 * it, by a tier or an extension. The word list hook holds the status, query, counts and loaded
 * items; the tabs, search field and footer button call its functions, and the rows are drawn from
 * what it gives back. Loading, failure and an empty result appear inside the list's header, so the
 * tabs and the search field stay in reach through all of them. The title finds its tier's name on
 * its own, apart from the words.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import { targetName } from '@/core/i18n/lookup';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import type { WordStatus } from '@/services/http/vocabulary/vocab.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { Button, Card, DataPending, Header, PageTitle, Screen, Text, TextField } from '@/ui';
import { useWindowClass } from '@/ui/layout/window-class';
import { usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { tierName } from '../../kit/meanings';
import { logged } from '../logged';
import { StatusTabs } from './status-tabs';
import { useWordList, type WordFilter } from './use-word-list';
import { WordRow } from './word-row';

type WordsScreenProps = WordFilter & {
  firstStatus: WordStatus;
  /** The id of `tier`, where the link knew it. */
  tierId?: string;
};

/**
 * The list header is handed over as an element, not as an inline component. An inline one would be
 * a new component type on each redraw, and the search text and the tier id kept below it would be
 * lost.
 */
export function WordsScreen({ firstStatus, tier, ext, tierId }: WordsScreenProps) {
  const { t } = useTranslation();
  useGuide('vocabWords');
  const goBack = useGoBack('/vocab/progress');
  const words = useWordList(firstStatus, { tier, ext });
  const { status, query, list, counts, isGrowing, showMore, open, search } = words;
  // Back from a word that was studied, which may have moved on.
  useRefreshOnFocus(words.refresh);
  // A list that carries a status is still pending or has failed; one without it holds the items.
  // With null here the FlatList gets no data, and neither the empty card nor the button for more
  // is drawn.
  const loaded = 'status' in list ? null : list;

  return (
    <Screen scroll={false} avoidKeyboard spacing={8} gap={0}>
      <Header leading="back" onLeadingPress={goBack} />
      <FlatList
        data={loaded?.items}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => <WordRow word={item} status={status} tier={tier} />}
        windowSize={7}
        maxToRenderPerBatch={4}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.list}
        ListHeaderComponent={
          <View style={styles.top}>
            <Title tier={tier} ext={ext} tierId={tierId} />
            <SearchField onSearch={search} />
            <StatusTabs selected={status} counts={counts} onOpen={open} />
            <Text variant="caption" tone="muted">
              {t(`vocabWords.hint.${status}`)} {t('vocabWords.tapHint')}
            </Text>
            {'status' in list && (
              <DataPending load={{ ...list, reload: () => open(status) }} failedText={t('vocabWords.loadFailed')} />
            )}
            {loaded?.items.length === 0 && (
              <Card aria-live="polite">
                <Text tone="muted">
                  {query ? t('vocabWords.emptySearch', { query }) : t(`vocabWords.empty.${status}`)}
                </Text>
              </Card>
            )}
          </View>
        }
        ListFooterComponent={
          loaded?.hasMore ? (
            <Button variant="secondary" label={t('vocabWords.more')} disabled={isGrowing} onPress={showMore} />
          ) : undefined
        }
      />
    </Screen>
  );
}

function Title({ tier, ext, tierId: linkedId }: Omit<WordsScreenProps, 'firstStatus'>) {
  // The first id given is kept for as long as the title is mounted, even if a later link to this
  // screen brings none.
  const { t } = useTranslation();
  // The way back from a lesson doesn't know it any more.
  const [tierId] = useState(linkedId);
  // The request is made only when there is a tier without a known id. The id is then read from the
  // progress by the tier's place, so tier 2 takes the third entry, and a place that isn't there
  // gives undefined.
  const found = useAsync(async () => {
    if (tier === undefined || tierId) return undefined;
    return (await services.vocab.progress().catch(logged('vocab.words.tier'))).tiers[tier]?.id;
  });
  const id = tierId || (found.status === 'ready' ? found.data : undefined);

  // The extension goes before the tier. A tier whose id isn't known yet, or couldn't be found,
  // gets the plain title rather than a number without a name; with an id, tier 0 is labelled as
  // number 1.
  function title() {
    if (ext) return t('vocabProgress.branches.extension');
    if (tier === undefined || !id) return t('vocabWords.title');
    return t('vocabProgress.tierLabel', { n: tier + 1, name: tierName(t, id) });
  }
  return <PageTitle kicker={t('vocabWords.overline', { target: targetName(t) })} title={title()} />;
}

function SearchField({ onSearch }: { onSearch: (text: string) => void }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // The field draws from its own state, not from the list's query, so a typed letter shows at once
  // whatever the search does with it.
  const [text, setText] = useState('');
  // A field of one line cuts the longer hint off on a phone.
  const isCompact = useWindowClass() === 'compact';
  return (
    <TextField
      value={text}
      onChangeText={(typed) => {
        setText(typed);
        onSearch(typed);
      }}
      accessibilityLabel={t('vocabWords.searchLabel')}
      placeholder={t(isCompact ? 'vocabWords.searchLabel' : 'vocabWords.searchPlaceholder')}
      placeholderTextColor={colors.faint}
      autoCapitalize="none"
      autoCorrect={false}
      returnKeyType="search"
      idleBorder={1.5}
      style={styles.field}
    />
  );
}

const styles = StyleSheet.create({
  list: { paddingBottom: 16 },
  top: { gap: 14, marginBottom: 14 },
  field: { minHeight: 48, paddingHorizontal: 14, fontSize: 16 },
});
