/*
 * Draws the two words of a round as tiles side by side, with a line under them that tells how the
 * answer went. It keeps no state: the picked side comes in from the parent, and a press does
 * nothing but report its side through `onPick`. While `picked` is null both tiles can be pressed
 * and the line is empty. Once it is set, both are disabled, and their look, their hints and the
 * verdict all follow from `picked` and `play`.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { PairWord } from '@/services/http/lab/pairs.records';
import { LiveView, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { AnswerTile, answerState } from '../drills/answer-tile';
import type { CatchSoundRound } from './rules';

type CatchSoundChoicesProps = {
  round: CatchSoundRound;
  /**
   * A side, 'a' or 'b', and not the word's text. Null means that the round still waits for its
   * answer.
   */
  picked: PairWord | null;
  onPick: (word: PairWord) => void;
};

export function CatchSoundChoices({ round: { pair, play }, picked, onPick }: CatchSoundChoicesProps) {
  const { t } = useTranslation();
  const { levels } = usePalette();
  // Also false while nothing is picked, so it may only be read behind the `picked &&` below.
  const isRight = picked === play;
  const hints = { idle: undefined, correct: t('games.catchSound.right'), wrong: t('games.catchSound.wrongMark') };
  return (
    <View style={styles.choices}>
      <View style={styles.tiles}>
        {(['a', 'b'] as const).map((side) => {
          const { word, ipa } = pair[side];
          const state = answerState(side, play, picked);
          return (
            <AnswerTile
              key={side}
              word={word}
              size="lg"
              state={state}
              label={t('games.catchSound.choiceA11y', { word, ipa })}
              hint={hints[state]}
              disabled={picked !== null}
              onPress={() => onPick(side)}
              style={styles.tile}
            >
              {(color) => (
                <Text variant="small" style={{ color }}>
                  {ipa}
                </Text>
              )}
            </AnswerTile>
          );
        })}
      </View>
      <LiveView style={styles.outcome}>
        {picked && (
          <Text weight="semibold" style={[styles.centred, { color: levels[isRight ? 'good' : 'bad'].fg }]}>
            {isRight ? t('games.catchSound.right') : t('games.catchSound.wasWord', { word: pair[play].word })}
          </Text>
        )}
      </LiveView>
    </View>
  );
}

const styles = StyleSheet.create({
  choices: { gap: 12 },
  tiles: { flexDirection: 'row', gap: 12 },
  tile: { flex: 1, minHeight: 104 },
  // Keeps its place, so that nothing jumps under the finger when the answer turns up.
  outcome: { minHeight: 24 },
  centred: { textAlign: 'center' },
});
