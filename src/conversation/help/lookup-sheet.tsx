/*
 * Shows what a tapped word means, in a bottom sheet that is open as long as there is a word. Until
 * the lookup is ready, HelpPending takes the place of the entry and offers the retry. The entry
 * then lets the learner hear the word, save it and unfold the meaning of the whole sentence.
 * Loading and saving are run by the parent; only the unfolding is remembered here.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { WordLookup } from '@/services/http/conversation/conversation.records';
import { Banner, BottomSheet, Button, IconButton, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { HelpPending } from './help-pending';
import type { HelpLoad, SaveState } from './use-conversation-help';

/**
 * What the sheet passes on to the entry untouched, by way of the rest props.
 */
type EntryActions = {
  saved: SaveState;
  onListen: (lookup: WordLookup) => void;
  onSave: (lookup: WordLookup) => void;
};

type LookupSheetProps = EntryActions & {
  /** Null while the sheet is closed. */
  word: string | null;
  state: HelpLoad<WordLookup>;
  onClose: () => void;
  onRetry: () => void;
};

export function LookupSheet({ word, state, onClose, onRetry, ...actions }: LookupSheetProps) {
  const { t } = useTranslation();
  // The title starts as the word that was tapped and becomes the lemma once the lookup is ready,
  // so a tapped "went" may turn into "go". The empty string only serves a closed sheet.
  return (
    <BottomSheet
      visible={word !== null}
      onClose={onClose}
      title={state.status === 'ready' ? state.data.lemma : (word ?? '')}
    >
      {state.status === 'ready' ? (
        <Entry lookup={state.data} {...actions} />
      ) : (
        <HelpPending
          load={state}
          loadingText={t('convHelp.lookupLoading')}
          offline="convHelp.lookupFailed"
          onRetry={onRetry}
        />
      )}
    </BottomSheet>
  );
}

function Entry({ lookup, saved, onListen, onSave }: EntryActions & { lookup: WordLookup }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // This lasts as long as the entry is mounted. When the state leaves 'ready' the sheet swaps the
  // entry for HelpPending, and the next one starts untranslated again.
  const [isTranslated, setTranslated] = useState(false);
  // Without a wordId there is nothing to save under, so a note replaces the save button. Without a
  // sentenceMeaning the translate button is left out.
  const { lemma, ipa, meaning, sentenceMeaning, wordId } = lookup;
  // The key is built from the data, so each part of speech that a lookup can hold needs its own
  // text under convHelp.pos.
  const pos = t(`convHelp.pos.${lookup.pos}`);

  // The save button is locked while saving and once saved. After a failure it stays open below the
  // warning, and pressing it again is the retry.
  return (
    <>
      <View style={styles.meaning}>
        <View style={styles.texts}>
          <Text variant="caption" tone="muted">
            {ipa ? t('convHelp.ipaPos', { ipa, pos }) : pos}
          </Text>
          <Text variant="lead" weight="bold">
            {meaning}
          </Text>
        </View>
        <IconButton
          icon="speaker"
          label={t('convHelp.listenWord', { word: lemma })}
          color={colors.primaryInk}
          style={[styles.listen, { backgroundColor: colors.primarySoft }]}
          onPress={() => onListen(lookup)}
        />
      </View>
      {isTranslated && sentenceMeaning ? (
        <Text variant="bodyS" tone="soft" aria-live="polite">
          {t('convHelp.sentence', { text: sentenceMeaning })}
        </Text>
      ) : null}
      {saved === 'failed' && <Banner variant="warn" message={t('convHelp.saveFailed')} />}
      {!wordId && (
        <Text variant="caption" tone="muted">
          {t('convHelp.notInList')}
        </Text>
      )}
      <View style={styles.buttons}>
        {wordId ? (
          <Button
            size="sm"
            label={t(saved === 'saved' ? 'convHelp.saved' : 'convHelp.save')}
            disabled={saved === 'saving' || saved === 'saved'}
            style={styles.button}
            onPress={() => onSave(lookup)}
          />
        ) : null}
        {sentenceMeaning && !isTranslated ? (
          <Button
            size="sm"
            variant="secondary"
            label={t('convHelp.translate')}
            style={styles.button}
            onPress={() => setTranslated(true)}
          />
        ) : null}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  meaning: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 2 },
  listen: { borderRadius: radii.pill },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  button: { flexGrow: 1, flexShrink: 1 },
});
