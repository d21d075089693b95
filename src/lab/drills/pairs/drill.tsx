import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { contentText } from '@/core/i18n/content-text';
import { getTarget, l1Key, useL1 } from '@/core/target';
import { ipaToArpabet } from '@/services/arpabet';
import type { SoundPair } from '@/services/http/account/content.records';
import type { PairWord } from '@/services/http/lab/pairs.records';
import { Banner, Button, Header, LiveView, Screen, Steps, TapShield, Text } from '@/ui';
import { usePlayback } from '@/voice/playback/playback';
import { Silence } from '@/voice/playback/silence';
import { useAskedSound } from '@/voice/playback/use-asked-sound';
import type { WalkPlace } from '../walk';
import { PairListening } from './listening';
import { useSayWord } from './say-word';
import { PairSpeaking } from './speaking';

type PairDrillProps = {
  pair: SoundPair;
  place: WalkPlace;
  onExit: () => void;
};

/** One pair: the learner tells which word was played, then says the first one. */
export function PairDrill({ pair, place, onExit }: PairDrillProps) {
  const { t } = useTranslation();
  const playback = usePlayback();
  const [picked, setPicked] = useState<PairWord | null>(null);
  const { word, audioUrl } = pair[pair.play];
  const sound = useAskedSound(playback, 'word', { text: word, audioUrl });
  // Without a voice there is nothing to tell apart, but still a word to say.
  const isSpeaking = picked !== null || sound.hasFailed;
  const saying = useSayWord(pair, isSpeaking);
  const tips = usePairTips(pair);
  const progress = t('pairs.progress', { n: place.n, total: place.total });

  const pick = (side: PairWord) =>
    sound.answer(() => {
      if (picked !== null) return;
      playback.stop();
      setPicked(side);
    });

  return (
    <Screen
      spacing={16}
      // After the pick the page follows the microphone; the two sounds and the way out stay in view, and
      // small enough to leave the verdict in view too.
      top={
        <View style={styles.title}>
          <Header
            leading="close"
            leadingLabel={t('pairs.back')}
            onLeadingPress={onExit}
            mode="luyen"
            trailing={progress}
          />
          <Text variant={isSpeaking ? 'h3' : 'title'} accessibilityRole="header">
            {t('pairs.title', { a: pair.soundA, b: pair.soundB })}
          </Text>
        </View>
      }
      footer={
        <>
          <LiveView>{saying.heard && <Verdict pair={pair} heard={saying.heard} />}</LiveView>
          {saying.heard && (
            <View style={styles.buttons}>
              {saying.heard === 'b' && (
                <Button variant="secondary" label={t('pairs.retry')} onPress={saying.retry} style={styles.button} />
              )}
              <Button
                label={t(place.isLast ? 'pairs.finish' : 'pairs.next')}
                onPress={place.next}
                style={styles.button}
              />
            </View>
          )}
          <TapShield>
            <Button variant="text" label={t('pairs.skip')} onPress={place.next} />
          </TapShield>
        </>
      }
    >
      <Text variant="bodyS" tone="muted">
        {t('pairs.sub')}
      </Text>
      <PairListening
        pair={pair}
        picked={picked}
        isPlaying={playback.playing === 'word'}
        onListen={sound.listen}
        onPick={pick}
      />
      <Silence sound={sound} />
      {picked && tips && <Banner title={t('pairs.tipTitle')} message={tips} />}
      {isSpeaking && <PairSpeaking pair={pair} saying={saying} playback={playback} />}
      <Steps total={place.total} done={place.n} label={progress} />
    </Screen>
  );
}

/** A tip for the very pair, else those for its two sounds. */
function usePairTips({ soundA, soundB }: SoundPair): string {
  const { t } = useTranslation();
  const [l1] = useL1();
  const tip = (name: string, ipa?: string) => contentText(t, l1Key('tips', l1, getTarget(), name), { ipa });
  // A pack may file a sound's tip under the grading engine's symbol, where the detail of a word looks for it.
  const soundTip = (sound: string) => tip(sound, sound) ?? tip(ipaToArpabet(sound) ?? sound, sound) ?? [];
  return tip(`pair_${soundA}_${soundB}`) ?? [soundA, soundB].flatMap(soundTip).join(' ');
}

function Verdict({ pair, heard }: { pair: SoundPair; heard: PairWord }) {
  const { t } = useTranslation();
  if (heard === 'a') return <Banner variant="ok" message={t('pairs.heardTarget', { word: pair.a.word })} />;
  const values = { word: pair.b.word, bad: pair.soundB, good: pair.soundA };
  return <Banner variant="warn" message={t('pairs.heardOther', values)} />;
}

const styles = StyleSheet.create({
  title: { gap: 6 },
  buttons: { flexDirection: 'row', gap: 10 },
  button: { flex: 1 },
});
