/*
 * Teaches one word of a scene with its picture, its meaning, the line it occurs in and a
 * microphone to try it. On opening the guide goes first, and its answer decides whether
 * `playFirst` then plays the word. A scored take ends up in `answer`, which changes the hint,
 * makes the next button the primary one, removes the quick check and brings up the result with its
 * verdict.
 */
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import type { SceneDetail } from '@/services/http/vocabulary/vocab-scenes.records';
import { Button, Card, InView, Screen, Text } from '@/ui';
import {
  SayFooter,
  SayResultView,
  type SpokenAnswer,
  useScoredSay,
  WordHeading,
  WordPicture,
  wordMeaning,
} from '@/vocab';
import { guideFirst } from '@/voice/guide/guide-voice';
import { playModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';
import { RateSlider } from '@/voice/playback/rate-slider';
import { STEP_SCREEN } from '../head';
import { firstLineWith, phrasesOf } from '../lines/mark-words';
import { Marked } from '../lines/marked';
import { Verdict } from '../speaking/verdict';

type WordCardProps = {
  scene: SceneDetail;
  word: VocabWord;
  head: ReactNode;
  last: boolean;
  onNext: () => void;
  /** Null for a word without a quick check. */
  onKnow: (() => void) | null;
};

export function WordCard({ scene, word, head, last, onNext, onKnow }: WordCardProps) {
  const { t } = useTranslation();
  const playback = usePlayback();
  const [answer, setAnswer] = useState<SpokenAnswer | null>(null);
  // Unlike the speaking steps this passes no `paused`, so a take may already be running when the
  // guide is through.
  const say = useScoredSay({ wordId: word.id, part: 'word', onResult: setAnswer });
  const meaning = wordMeaning(t, word);

  // An effect event reads the playback and the take as they are when the guide has finished, not
  // as they were on mounting. A take under way holds the word back, so that the model doesn't
  // sound into it.
  const playFirst = useEffectEvent(() => {
    // Played again, the same sound would stop.
    if (!playback.playing && !say.isUnderWay) playModel(playback, 'word', word);
  });
  // The empty list makes this run once for each mounted card. A new word therefore needs a freshly
  // mounted card to be played by itself, which also clears the old `answer`. `void` drops the
  // promise, as an effect may return nothing but a cleanup function.
  useEffect(() => void guideFirst('sceneLesson').then((isWanted) => isWanted && playFirst()), []);

  // Saying the word is optional: the next button is there from the start, only less prominent
  // until there is an answer, and just `isTaking` bars it.
  const footer = (
    <>
      <SayFooter say={say} hint={t(answer ? 'scene.role.again' : 'scene.words.sayHint')} />
      <Button
        variant={answer ? 'primary' : 'text'}
        size="sm"
        label={t(last ? 'scene.words.toPractice' : 'scene.words.next')}
        disabled={say.isTaking}
        onPress={onNext}
      />
    </>
  );
  // A failed take hides the verdict alone; the result of an earlier one stays in the card.
  return (
    <Screen {...STEP_SCREEN} footer={footer}>
      {head}
      <Card style={styles.card}>
        <WordPicture word={word} size={140} />
        <InView>
          <WordHeading word={word} size="h2" playback={playback} />
        </InView>
        {meaning ? (
          <View style={styles.section}>
            <Text variant="overline" tone="muted">
              {t('vocab.card.meaning')}
            </Text>
            <Text variant="lead">{meaning}</Text>
          </View>
        ) : null}
        <LineInScene scene={scene} word={word} />
        {answer && (
          <InView>
            <SayResultView result={answer.result} single />
          </InView>
        )}
      </Card>
      {onKnow && !answer && (
        <Button
          variant="secondary"
          size="xs"
          fullWidth={false}
          label={t('scene.quick.know')}
          onPress={onKnow}
          style={styles.centred}
        />
      )}
      <RateSlider compact />
      {answer && say.failure === null && <Verdict answer={answer} praise={t('scene.words.good')} />}
    </Screen>
  );
}

function LineInScene({ scene, word }: Pick<WordCardProps, 'scene' | 'word'>) {
  const { t } = useTranslation();
  // The lines of all shots are joined in their order, so the search covers the whole scene and not
  // just one shot.
  const lines = scene.shots.flatMap((shot) => shot.lines);
  const line = firstLineWith(lines, word.text, word.id);
  // A word that no line contains gets no section, rather than a heading with nothing below it.
  if (!line) return null;
  return (
    <View style={styles.section}>
      <Text variant="overline" tone="muted">
        {t('scene.words.inScene', { speaker: line.speaker })}
      </Text>
      <Marked text={line.text} phrases={phrasesOf(line, [word.text], word.id)} />
      {line.gloss ? (
        <Text variant="small" tone="soft">
          {line.gloss}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ card: { gap: 14 }, section: { gap: 2 }, centred: { alignSelf: 'center' } });
