/*
 * Plays a word and has the learner pick its meaning from pictures. The options come from a pool
 * that was handed in, from one loaded for the word, or from the other words of the session. The
 * first pick, or giving up, settles the card and switches the page from choosing to the verdict.
 * The word plays by itself once the guide has had its turn, unless the learner has already pressed
 * play.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useAsync } from '@/core/use-async';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import { Button, Card, DataPending, PictureChoice } from '@/ui';
import { guideFirst } from '@/voice/guide/guide-voice';
import { playModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';
import { RateSlider } from '@/voice/playback/rate-slider';
import { ListenChip } from '../../kit/listen-chip';
import { wordMeaning } from '../../kit/meanings';
import { pictureOptions } from '../../kit/picture-options';
import { quoted, Verdict } from '../../kit/verdict';
import { WordTitle } from '../../kit/word-title';
import { CardPage, type WordCardProps } from '../parts/card-page';
import { loadPool } from '../parts/load-pool';
import { listenOptions } from '../rules/exercises';
import { formatInterval } from '../rules/schedule';

export type ListenCardProps = WordCardProps & {
  /** The session's words, which stand in when the word has no pool. */
  session: readonly VocabWord[];
  /** Given when it has been asked for already. */
  pool?: readonly VocabWord[];
};

/** Hear a word, pick its meaning. */
export function ListenCard({ word, session, pool, onAnswer, ...frame }: ListenCardProps) {
  const { t } = useTranslation();
  // A given pool that yields at least two options is used without a request. Otherwise the pool is
  // loaded, and a failed load is an error only if pool and session together did not reach two
  // options.
  const options = useAsync(async () => {
    const known = listenOptions(word, pool ?? [], session);
    const isEnough = known.length > 1;
    if (pool && isEnough) return known;
    // An empty list in place of the error lets the next draw fall back on the session's words
    // alone.
    const loaded = await loadPool(word).catch((error: unknown) => (isEnough ? [] : Promise.reject(error)));
    const drawn = listenOptions(word, loaded, session);
    // A load can succeed and still bring nothing to choose from. Throwing puts the card in the
    // failed state, which DataPending shows, instead of offering a single option.
    if (drawn.length < 2) throw new Error('no other word to choose from');
    return drawn;
  });
  /** Its concept is null when the learner gave up. */
  const [pick, setPick] = useState<{ concept: string | null } | null>(null);
  const ratingOf = (concept: string | null) => (concept === word.concept ? 'good' : 'again');

  function answer(concept: string | null) {
    // A second call can't change the pick on screen, though its rating is still passed on.
    setPick((first) => first ?? { concept });
    onAnswer(ratingOf(concept));
  }

  // Null while the card is open. Giving up sets it too, so the verdict replaces the loading or
  // error notice even when no options ever came.
  const rating = pick && ratingOf(pick.concept);
  return (
    <CardPage
      {...frame}
      prompt={t('review.listen.prompt')}
      isAnswered={pick !== null}
      whileOpen={<Button variant="text" label={t('review.listen.giveUp')} onPress={() => answer(null)} />}
    >
      <SpokenWord word={word} />
      {options.status === 'ready' && (
        <PictureChoice
          options={pictureOptions(t, options.data)}
          selected={pick?.concept}
          correct={pick && word.concept}
          disabled={pick !== null}
          onSelect={answer}
        />
      )}
      {!rating && <DataPending load={options} layout="text" />}
      {rating && (
        <Verdict
          ok={rating === 'good'}
          title={t(rating === 'good' ? 'review.listen.right' : 'review.listen.wrong', {
            word: word.text,
            meaning: wordMeaning(t, word),
          })}
          notes={[
            quoted(word.examples[0]),
            word.nextS && t('review.listen.schedule', { when: formatInterval(word.nextS[rating], t) }),
          ]}
        />
      )}
    </CardPage>
  );
}

function SpokenWord({ word }: { word: VocabWord }) {
  const { t } = useTranslation();
  const playback = usePlayback();
  // A second play would stop the one that the learner has asked for meanwhile.
  const wasPlayed = useRef(false);
  function play() {
    // Set before playing, so a press while the guide is still being awaited cancels the automatic
    // play.
    wasPlayed.current = true;
    playModel(playback, 'word', word);
  }
  // An effect event sees the latest playback and word without making the effect below depend on
  // them.
  const playFirst = useEffectEvent(() => wasPlayed.current || play());
  // Runs once per mount: an instance that is handed another word would not play that one by
  // itself.
  useEffect(() => {
    let isOpen = true;
    void guideFirst('review').then((isWanted) => isOpen && isWanted && playFirst());
    return () => {
      // The guide's promise can settle after the card is gone; without this the word would sound
      // over whatever follows.
      isOpen = false;
    };
  }, []);

  return (
    <>
      <Card style={styles.card}>
        <WordTitle word={word} />
        <ListenChip label={t('vocab.card.listenWord')} playing={playback.playing === 'word'} onPress={play} />
      </Card>
      <RateSlider compact />
    </>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 10 },
});
