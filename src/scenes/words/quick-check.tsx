/*
 * Checks one word by letting the learner pick its meaning among a few choices. `picked` is the
 * only state: the look of the choices, the banner and the footer all follow from it. A right pick
 * reports the word at once through `onKnown`, while `onRight` and `onWrong` wait for a press in
 * the footer.
 */
import { type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import { Banner, Button, Card, Pill, Screen, TapShield, Text } from '@/ui';
import { Choice, pickedState, WordHeading } from '@/vocab';
import { usePlayback } from '@/voice/playback/playback';
import { STEP_SCREEN } from '../head';
import type { QuickOptions } from './quick-options';

type QuickCheckProps = {
  word: VocabWord;
  /**
   * The choices must differ from one another, since each text is also the key of its row;
   * `quickOptions` builds them from a set.
   */
  options: QuickOptions;
  head: ReactNode;
  onKnown: () => void;
  /** Goes on. */
  onRight: () => void;
  /** Leads back to the card. */
  onWrong: () => void;
};

export function QuickCheck({ word, options: { choices, right }, head, onKnown, onRight, onWrong }: QuickCheckProps) {
  const { t } = useTranslation();
  const playback = usePlayback();
  const [picked, setPicked] = useState<number | null>(null);
  // Before a pick this is false, because null never equals the number in `right`.
  const isRight = picked === right;

  function pick(place: number) {
    setPicked(place);
    // A right pick also disables the choices, so the word isn't reported again by further presses.
    if (place === right) onKnown();
  }

  // Until something is picked there is no footer, and so no way on from here.
  const footer = picked !== null && (
    <TapShield>
      {isRight ? (
        <Button label={t('scene.words.next')} onPress={onRight} />
      ) : (
        <Button variant="secondary" label={t('scene.quick.learn')} onPress={onWrong} />
      )}
    </TapShield>
  );
  return (
    <Screen {...STEP_SCREEN} followsEnd={picked !== null} footer={footer}>
      {head}
      <Pill label={t('scene.quick.badge')} />
      <Card style={styles.spaced}>
        <WordHeading word={word} size="h2" playback={playback} />
        <Text variant="small" tone="soft">
          {t('scene.quick.ask')}
        </Text>
      </Card>
      <View style={styles.spaced}>
        {choices.map((choice, place) => (
          <Choice
            key={choice}
            label={choice}
            state={pickedState(place, picked, right)}
            disabled={isRight}
            onPress={() => pick(place)}
          />
        ))}
      </View>
      {picked !== null && (
        <Banner variant={isRight ? 'ok' : 'warn'} message={t(isRight ? 'scene.quick.right' : 'scene.quick.wrong')} />
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({ spaced: { gap: 10 } });
