/*
 * Shows one word of a tone set with its tone's line and name, and after the answer its meaning. It
 * holds no state: the tile's mark, the answer flag and the tap handler come from the set.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { contentText } from '@/core/i18n/content-text';
import { targetKey } from '@/core/target';
import type { ToneDrill } from '@/services/http/account/content.records';
import { Text } from '@/ui';
import { type AnswerState, AnswerTile } from '../answer-tile';
import { ToneContour } from './tone-contour';

/**
 * Taken from the content record, so a change to its shape reaches the drill through the type
 * checker.
 */
export type Tone = ToneDrill['tones'][number];
export type ToneOption = ToneDrill['items'][number]['options'][number];

type ToneTileProps = {
  option: ToneOption;
  tone: Tone | undefined;
  state: AnswerState;
  isAnswered: boolean;
  onPress: () => void;
};

export function ToneTile({ option, tone, state, isAnswered, onPress }: ToneTileProps) {
  const { t } = useTranslation();
  const { word } = option;
  // Without a matching tone the id stands in for the name, and the line is left out.
  const name = tone?.name ?? option.tone;
  // May be absent, so the spoken label has a second wording without it. On screen the gloss waits
  // for the answer.
  const gloss = contentText(t, targetKey('gloss', word));
  // Says in words what the colour shows. The keys have to cover the tile states, as the lookup
  // uses `state` directly.
  const hints = { idle: undefined, correct: t('pairs.right'), wrong: t('pairs.wrongMark') };
  return (
    <AnswerTile
      word={word}
      size="lg"
      state={state}
      label={
        gloss
          ? t('toneDrill.optionA11y', { word, tone: name, gloss })
          : t('toneDrill.optionA11yNoGloss', { word, tone: name })
      }
      hint={hints[state]}
      onPress={onPress}
      style={styles.tile}
    >
      {(color) => (
        <>
          <View style={styles.tone}>
            {tone && <ToneContour contour={tone.contour} color={color} />}
            <Text variant="small" style={[styles.toneName, { color }]}>
              {name}
            </Text>
          </View>
          {isAnswered && gloss && (
            <Text variant="caption" style={[styles.gloss, { color }]}>
              {gloss}
            </Text>
          )}
        </>
      )}
    </AnswerTile>
  );
}

/**
 * Two tiles of 45 % fit in a row and leave room for the gap; a third would need 135 % and wraps.
 * Alone in its row, it grows to the full width.
 */
const styles = StyleSheet.create({
  tile: { minWidth: '45%', flexGrow: 1, flexShrink: 1, flexBasis: '45%' },
  tone: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 6 },
  toneName: { flexShrink: 1 },
  gloss: { textAlign: 'center' },
});
