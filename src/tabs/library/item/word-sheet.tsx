/*
 * Shows one word of the text with its meaning, lets the learner hear it, and offers to make a
 * review card of it. The word is loaded here, while the caller decides whether it is known or
 * already added. Loading and adding fail separately, each with its own message.
 */
import { useTranslation } from 'react-i18next';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import { useAction } from '@/shell/use-action';
import { BottomSheet, Button, ErrorLine, Text, WaitBlock } from '@/ui';
import { wordMeaning } from '@/vocab';
import { playModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';
import { RateSlider } from '@/voice/playback/rate-slider';

type WordSheetProps = {
  wordId: string;
  visible: boolean;
  /**
   * Wins over `added` below: a known word gets the muted note and never the button.
   */
  known: boolean;
  added: boolean;
  /**
   * The promise goes to `adding.run`, so the button stays disabled until the card is made or has
   * failed. After a failure `added` is still false, and the button is there for another try.
   */
  onAdd: () => Promise<void>;
  onClose: () => void;
};

export function WordSheet({ wordId, visible, known, added, onAdd, onClose }: WordSheetProps) {
  const { t } = useTranslation();
  const playback = usePlayback();
  const entry = useAsync(() => services.vocab.word(wordId));
  const adding = useAction();
  // Null while loading and after a failed load. The title is then empty, the playback controls are
  // left out and the add button is disabled, so no card is made of a word the learner couldn't
  // see.
  const word = entry.status === 'ready' ? entry.data.word : null;
  const meaning = word && wordMeaning(t, word);

  return (
    <BottomSheet visible={visible} title={word?.text ?? ''} onClose={onClose}>
      {entry.status === 'loading' && <WaitBlock layout="text" onRetry={entry.reload} />}
      <ErrorLine tone="warn" message={entry.status === 'error' ? t('library.word.loadFailed') : null} />
      <ErrorLine tone="warn" message={adding.failed ? t('convHelp.saveFailed') : null} />
      {word?.ipa ? <Text tone="muted">{word.ipa}</Text> : null}
      {meaning ? <Text>{meaning}</Text> : null}
      {word && (
        <>
          <RateSlider compact />
          <Button
            variant="secondary"
            icon="speaker"
            label={word.text}
            onPress={() => playModel(playback, 'word', word)}
          />
        </>
      )}
      {known || added ? (
        <Text weight="semibold" tone={known ? 'muted' : 'ok'} aria-live="polite">
          {t(known ? 'library.word.known' : 'library.word.added')}
        </Text>
      ) : (
        <Button
          label={t('library.word.add')}
          disabled={adding.busy || !word}
          onPress={() => void adding.run('library.addWord', onAdd)}
        />
      )}
    </BottomSheet>
  );
}
