/*
 * Shows how one word was said, sound by sound with tips and a drill, or has it said first if there
 * is no grade for it. The screen works on a copy of the lab session taken when it opens and looks
 * its word up there. A grade from the saying page is written to the session and then copied again,
 * which turns the same screen into the details. In a practice the footer repeats the word or
 * replaces the screen with the next one; otherwise it leads to the sentence or back.
 */
import { useRouter } from 'expo-router';
import type { TFunction } from 'i18next';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { contentText } from '@/core/i18n/content-text';
import { getLearnerL1, getTarget, l1Key, targetKey } from '@/core/target';
import { Pressable } from '@/platform/pressable';
import type { LabSentence } from '@/services/http/account/content.records';
import type { PronunciationWord } from '@/services/http/lab/pronunciation-result.records';
import { useContent } from '@/shell/content/content-store';
import { useGoBack } from '@/shell/navigation/go-back';
import { useStillHere } from '@/shell/navigation/still-here';
import type { Take } from '@/sound/device.types';
import { Button, Card, Header, Icon, MouthDiagram, Screen, TapShield, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { playModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';
import { RateSlider } from '@/voice/playback/rate-slider';
import { labSession } from '../lab-session';
import { OutlineButton } from '../outline-button';
import { playOwn } from '../play-own';
import { indexForSound } from '../sound-index';
import { TextLink } from '../text-link';
import { type ReadingPlace, useLabRoad } from '../use-lab-road';
import { SayWord } from './say-word';
import { practiseLink } from './word-link';
import { findWord, reportHref, type WordPlace } from './word-place';
import { asOneWord, tipKeys, worstPhoneme } from './word-sounds';
import { WordSoundsCard } from './word-sounds-card';

/**
 * An empty list and null differ: an empty list is the last word of a practice, null means that
 * there is no practice at all.
 */
type WordDetailProps = {
  place: WordPlace | null;
  /** Where the word's sentence was read. Null for a word that a screen outside the lab has opened. */
  from: ReadingPlace | null;
  /** In a practice, in which every word is said first: the words that come after this one. */
  following?: readonly string[] | null;
};

/** One word that was graded, sound by sound. */
export function WordDetailScreen({ place, from, following = null }: WordDetailProps) {
  const { t } = useTranslation();
  // As it was when the screen opened: while it closes, the learner may already read the sentence again.
  const [graded, setGraded] = useState(() => (following ? null : labSession.get()));
  // Null if there is no place, no copy of the session, or no such word. A session without a result
  // passes undefined on, and then the word can come only from sample data.
  const word = place && graded && findWord(place, graded.result?.words);
  // The guide speaks only where there are sounds to explain. This hook and the next must stay
  // above the early returns, because React needs the same hooks in the same order at every render.
  useGuide('wordDetail', { when: word !== null && word.phonemes.length > 0 });
  const onNext = useNextWord(following);
  // The link to the report appears only for a word that was found with its grade.
  const header = <WordHeader scored={word && place} />;
  if (!place) {
    return (
      <Screen spacing={20}>
        {header}
        <Text>{t('wordDetail.unknownWord')}</Text>
      </Screen>
    );
  }

  // A practice always begins here, as its copy of the session starts out as null, even if the last
  // sentence held the word.
  if (!word) {
    return (
      <SayWord
        word={place.word}
        header={header}
        onNext={onNext}
        onGraded={(result, take) => {
          // Sample data grade no sounds, but know those of some words.
          const words = [findWord(place) ?? asOneWord(place.word, result)];
          // The word becomes the only one of the stored result, so that the lookup finds it.
          // Sentence and position are cleared, or a report or a sample would refer to the sentence
          // read before. The copy has to be taken after this, since it is what moves the screen on
          // to the details.
          labSession.set({ result: { ...result, words }, take, sentenceId: null, position: null });
          setGraded(labSession.get());
        }}
      />
    );
  }
  // A word that isn't of the graded sentence has neither its model nor its take.
  const isOfSentence = graded.result?.words.includes(word);
  // An empty list is truthy, so the last word of a practice keeps these steps as well. Dropping
  // the copy for another try leaves no word, and the screen falls back to saying it.
  const footer = following ? (
    <PractiseSteps word={word} onAgain={() => setGraded(null)} onNext={onNext} />
  ) : (
    <NextSteps word={word} from={from} />
  );
  // The check above compares objects, not texts, so a word from sample data gets neither prop. A
  // practised word is in its result and gets its take, but no sentence, since its position is
  // null.
  return (
    <Screen spacing={20} footer={footer}>
      {header}
      <WordSounds word={word} {...(isOfSentence && { sentence: graded.position?.sentence, take: graded.take })} />
      <Tips word={word} />
    </Screen>
  );
}

/** On to the word after this one in a practice; undefined where there is none. */
function useNextWord(following: readonly string[] | null) {
  const router = useRouter();
  const isStillHere = useStillHere();
  // Holds for null and for an empty list. It has to come after the hooks, which must run in either
  // case.
  if (!following?.length) return undefined;
  return () => {
    // Asked at the press, not at render. Replacing keeps one word screen on the stack: from
    // "evening" and "morning", the next screen says "evening" and has "morning" to follow, and
    // going back from it leaves the practice.
    if (isStillHere()) router.replace(practiseLink(following));
  };
}

function WordHeader({ scored }: { scored: WordPlace | null }) {
  const { t } = useTranslation();
  const router = useRouter();
  const goBack = useGoBack('/');
  return (
    <Header
      leading="back"
      leadingLabel={t('wordDetail.back')}
      mode="luyen"
      onLeadingPress={goBack}
      trailingElement={
        scored && <TextLink label={t('wordDetail.report')} onPress={() => router.navigate(reportHref(scored))} />
      }
    />
  );
}

/**
 * The take can be there without the sentence, as after a practised word.
 */
type WordSoundsProps = { word: PronunciationWord; sentence?: LabSentence; take?: Take | null };

function WordSounds({ word, sentence, take = null }: WordSoundsProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const playback = usePlayback();
  // One playback serves all three buttons, and this names the one that sounds, so that it can show
  // a cross.
  const { playing } = playback;
  // Glosses are kept in lower case, so "The" is looked up as "the". If the meaning or the phonetic
  // spelling is missing, the line below drops it together with the dot.
  const meaning = contentText(t, targetKey('gloss', word.text.toLowerCase()));

  // The round button shows its cross during the sample, too. The sample is the whole sentence with
  // its recording where there is one, and otherwise just the text of the word.
  return (
    <>
      <View style={styles.title}>
        <View style={styles.word}>
          <Text variant="display" accessibilityRole="header" language={getTarget()} style={styles.text}>
            {word.text}
          </Text>
          <Text variant="bodyS" tone="muted">
            {[word.ipa, meaning].filter(Boolean).join(' · ')}
          </Text>
        </View>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('wordDetail.hearWord')}
          onPress={() => playModel(playback, 'word', { text: word.text })}
          style={({ pressed }) => [styles.speaker, { backgroundColor: colors.primary, opacity: pressed ? 0.85 : 1 }]}
        >
          <Icon
            name={playing === 'word' || playing === 'sample' ? 'close' : 'speaker'}
            size={24}
            color={colors.onPrimary}
          />
        </Pressable>
      </View>
      <WordSoundsCard word={word} />
      <View style={styles.row}>
        <OutlineButton
          size="lg"
          label={t('wordDetail.you')}
          icon={playing === 'you' ? 'close' : 'play'}
          active={playing === 'you'}
          onPress={() => playOwn(playback, take)}
        />
        <OutlineButton
          size="lg"
          label={t('wordDetail.sample')}
          icon={playing === 'sample' ? 'close' : 'speaker'}
          active={playing === 'sample'}
          onPress={() =>
            playModel(playback, 'sample', { text: sentence?.text ?? word.text, audioUrl: sentence?.sampleUrl })
          }
        />
      </View>
      <RateSlider compact />
    </>
  );
}

/**
 * A sound without a tip in this pair of languages yields an empty list, which flatMap drops. For
 * DH, a Vietnamese learner of English gets the text under "tips.vi.en.DH", with the sound's sign
 * filled in.
 */
const tipsOf = (t: TFunction, word: PronunciationWord) =>
  tipKeys(word).flatMap(({ key, ipa }) => {
    const text = contentText(t, l1Key('tips', getLearnerL1(), getTarget(), key), { ipa });
    return text ? [{ key, text }] : [];
  });

/** The sounds that are made as the mouth is drawn. */
const BETWEEN_TEETH = ['TH', 'DH'];

/**
 * Without a single tip the whole card is left out. The drawing comes only with a tip that is shown
 * for one of the two sounds above, not whenever the word contains such a sound.
 */
function Tips({ word }: { word: PronunciationWord }) {
  const { t } = useTranslation();
  const tips = tipsOf(t, word);
  if (tips.length === 0) return null;
  return (
    <Card style={styles.tips}>
      {tips.some(({ key }) => BETWEEN_TEETH.includes(key)) && <MouthDiagram />}
      <View style={styles.tipTexts}>
        <Text variant="bodyS" weight="bold">
          {t('wordDetail.tipTitle')}
        </Text>
        <Text variant="small" tone="soft">
          {tips.map(({ text }) => text).join(' ')}
        </Text>
      </View>
    </Card>
  );
}

/** On to a drill for the weakest sound, or back to where the word came from. */
function NextSteps({ word, from }: { word: PronunciationWord; from: ReadingPlace | null }) {
  // Reading again also makes the session forget its result, and returns to the microphone at which
  // this sentence was read. A word from outside the lab has no such place and simply goes back.
  const { t } = useTranslation();
  const road = useLabRoad();
  const goBack = useGoBack('/');
  return (
    <>
      <DrillButton word={word} />
      {from ? (
        <Button variant="text" label={t('wordDetail.again')} onPress={() => road.readAgain(from)} />
      ) : (
        <Button variant="text" label={t('wordDetail.back')} onPress={goBack} />
      )}
    </>
  );
}

/**
 * With no next word, the same button is labelled as done and goes back to where the practice was
 * opened.
 */
type PractiseStepsProps = { word: PronunciationWord; onAgain: () => void; onNext: (() => void) | undefined };

/** Another try, or on to the next word. */
function PractiseSteps({ word, onAgain, onNext }: PractiseStepsProps) {
  const { t } = useTranslation();
  const goBack = useGoBack('/');
  return (
    <TapShield style={styles.steps}>
      <View style={styles.row}>
        <Button variant="secondary" label={t('prosody.again')} style={styles.half} onPress={onAgain} />
        <Button
          label={onNext ? t('wordDetail.nextWord') : t('prosody.done')}
          style={styles.wide}
          onPress={onNext ?? goBack}
        />
      </View>
      <DrillButton variant="text" word={word} />
    </TapShield>
  );
}

function DrillButton({ word, variant }: { word: PronunciationWord; variant?: 'text' }) {
  const { t } = useTranslation();
  const router = useRouter();
  const content = useContent();
  // Undefined for a word without graded sounds, which then leads to the map of sounds.
  const sound = worstPhoneme(word)?.ipa;
  const pairs = content.status === 'ready' ? content.data.pairs.items : [];
  // The list is empty until the content is ready, and the search gives -1 when no pair trains the
  // sound. Index -1 of an array is undefined, so both cases end at the map of sounds, too.
  const pair = sound === undefined ? undefined : pairs[indexForSound(pairs, sound)];
  return pair ? (
    <Button
      variant={variant}
      label={t('wordDetail.practicePair', { a: pair.a.word, b: pair.b.word })}
      onPress={() => router.navigate({ pathname: '/lab/minimal-pairs', params: { sound } })}
    />
  ) : (
    <Button
      variant={variant}
      label={t('wordDetail.practiceSounds')}
      onPress={() => router.navigate('/lab/phoneme-map')}
    />
  );
}

/**
 * The radius of 28 is half of 56, which makes the speaker button round. In a practice the button
 * onward gets 1.45 of 2.45 parts, about 59% of the width that the gap leaves.
 */
const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  word: { flex: 1, gap: 2 },
  text: { fontSize: 38, lineHeight: 50 },
  speaker: { width: 56, height: 56, borderRadius: 28, alignItems: 'center', justifyContent: 'center' },
  row: { flexDirection: 'row', gap: 12 },
  steps: { gap: 14 },
  half: { flex: 1 },
  wide: { flex: 1.45 },
  tips: { flexDirection: 'row', gap: 16 },
  tipTexts: { flex: 1, gap: 4 },
});
