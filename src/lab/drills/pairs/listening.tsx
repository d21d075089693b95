/*
 * Shows the listening half of a pair: the play button, the speed, the two words to choose from and
 * the outcome. It keeps no state of its own. Presses go up through `onListen` and `onPick`, and
 * the pick comes back as `picked`, from which the tiles, their disabling and the outcome line are
 * derived.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { contentText } from '@/core/i18n/content-text';
import { targetKey } from '@/core/target';
import type { SoundPair } from '@/services/http/account/content.records';
import type { PairWord } from '@/services/http/lab/pairs.records';
import { Card, Text } from '@/ui';
import { RateSlider } from '@/voice/playback/rate-slider';
import { AnswerOutcome } from '../answer-outcome';
import { type AnswerState, AnswerTile, answerState } from '../answer-tile';
import { PlayButton } from '../play-button';

type PairListeningProps = {
  pair: SoundPair;
  picked: PairWord | null;
  isPlaying: boolean;
  onListen: () => void;
  /**
   * Receives the side, 'a' or 'b', not the written word.
   */
  onPick: (word: PairWord) => void;
};

export function PairListening({ pair, picked, isPlaying, onListen, onPick }: PairListeningProps) {
  const { t } = useTranslation();
  // The word that was played, which the outcome names whatever was picked: if 'a' is “think” and
  // was played, picking 'b' still reports “think”.
  const { word } = pair[pair.play];
  // Also false before a pick, but that shows nowhere, as the outcome text is null until then.
  const isRight = picked === pair.play;

  return (
    <Card style={styles.card}>
      <View style={styles.row}>
        <PlayButton label={t('pairs.play')} isPlaying={isPlaying} onPress={onListen} />
        <Text variant="bodyS" style={styles.hint}>
          {t('pairs.listenHint')}
        </Text>
      </View>
      <RateSlider compact />
      <View>
        <View style={styles.row}>
          {(['a', 'b'] as const).map((side) => (
            <WordTile
              key={side}
              word={pair[side]}
              state={answerState(side, pair.play, picked)}
              disabled={picked !== null}
              onPress={() => onPick(side)}
            />
          ))}
        </View>
        <AnswerOutcome isRight={isRight} text={picked && t(isRight ? 'pairs.correct' : 'pairs.wrong', { word })} />
      </View>
    </Card>
  );
}

type WordTileProps = { word: SoundPair['a']; state: AnswerState; disabled: boolean; onPress: () => void };

function WordTile({ word: { word, ipa }, state, disabled, onPress }: WordTileProps) {
  const { t } = useTranslation();
  // The gloss is optional: without one the spoken label uses its own wording and the line below
  // the word holds the IPA alone, with no separator.
  const gloss = contentText(t, targetKey('gloss', word));
  // `correct` marks the word that was played, even if the learner picked the other one.
  const hints = { idle: undefined, correct: t('pairs.right'), wrong: t('pairs.wrongMark') };
  return (
    <AnswerTile
      word={word}
      state={state}
      label={gloss ? t('pairs.optionA11y', { word, ipa, gloss }) : t('pairs.optionA11yNoGloss', { word, ipa })}
      hint={hints[state]}
      disabled={disabled}
      onPress={onPress}
      style={styles.tile}
    >
      {(color) => (
        <Text variant="small" style={[styles.centred, { color }]}>
          {gloss ? `${ipa} · ${gloss}` : ipa}
        </Text>
      )}
    </AnswerTile>
  );
}

const styles = StyleSheet.create({
  card: { gap: 14 },
  row: { flexDirection: 'row', alignItems: 'stretch', gap: 12 },
  hint: { flex: 1, alignSelf: 'center' },
  tile: { flex: 1 },
  centred: { textAlign: 'center' },
});
