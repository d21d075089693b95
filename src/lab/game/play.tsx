/*
 * Runs one game from its first word to its end. Each new index speaks the word of its round; a
 * pick adds to `played`, from which the picked side, score and streak are derived. A right answer
 * moves on by itself after a short pause, while a wrong one waits for the button and offers both
 * words for comparison. The game ends after the last round, when the clock reaches `GAME_MS`, or
 * on the stop button, and hands `played` to `onEnd`.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { SoundPair } from '@/services/http/account/content.records';
import type { SoundContrast } from '@/services/http/lab/games.records';
import type { PairWord } from '@/services/http/lab/pairs.records';
import { Button, Header, ProgressBar, Screen, TapShield, Text } from '@/ui';
import { sayModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';
import { RateSlider } from '@/voice/playback/rate-slider';
import { Silence } from '@/voice/playback/silence';
import { useAskedSound } from '@/voice/playback/use-asked-sound';
import { useScreenSeen } from '@/voice/use-screen-seen';
import { CatchSoundChoices } from './choices';
import { buildRounds, GAME_MS, type PlayedRound, pauseAfterRight, tally } from './rules';
import { CatchSoundSpeaker } from './speaker';

/**
 * Also the step in which the progress bar moves: 60,000 ms are 240 ticks.
 */
const TICK_MS = 250;

type CatchSoundPlayProps = {
  pairs: readonly SoundPair[];
  levels: readonly SoundContrast[];
  onEnd: (played: readonly PlayedRound[]) => void;
  onExit: () => void;
};

export function CatchSoundPlay({ pairs, levels, onEnd, onExit }: CatchSoundPlayProps) {
  const { t } = useTranslation();
  const playback = usePlayback();
  const { playing, play, stop } = playback;
  // Drawn once, when the screen mounts. Drawing again on a later render would swap the rounds
  // under `index` and lose the link between `played` and its rounds.
  const [rounds] = useState(() => buildRounds(pairs, levels));
  const [index, setIndex] = useState(0);
  const [played, setPlayed] = useState<readonly PlayedRound[]>([]);
  // The last round, the clock and the stop button can all end the game. A ref changes at once,
  // without waiting for a render, so `onEnd` is called a single time.
  const hasEnded = useRef(false);

  const round = rounds[index];
  // Found by the round object and not by the pair's id, because a pair may come back: A, B, A are
  // three rounds, and the third must start unanswered.
  const picked = played.find((answer) => answer.round === round)?.picked ?? null;
  const isAnswered = picked !== null;
  const isRight = isAnswered && picked === round?.play;
  const { score, streak } = tally(played);

  // Copes with a missing word, because the hooks below also run on a render without a round,
  // before the early return.
  const modelOf = (word: SoundPair['a'] | undefined) => ({ text: word?.word ?? '', audioUrl: word?.audioUrl });
  const sound = useAskedSound(playback, 'word', modelOf(round?.pair[round.play]), { turn: index });
  // The word failed and was not heard, so there is nothing fair to answer. The clock stands still
  // and the footer offers the next round; skipping leaves no entry in `played`, so the streak goes
  // on.
  const isSilent = sound.hasFailed && !sound.isHeard;
  const playBoth = () =>
    round &&
    play('compare', async (isAlive) => {
      // First 'a', then 'b', whichever of them was asked. `isAlive` is checked in between, so that
      // a comparison that is no longer wanted doesn't go on to its second word.
      await sayModel(modelOf(round.pair.a));
      if (isAlive()) await sayModel(modelOf(round.pair.b));
    });

  const end = () => {
    if (hasEnded.current) return;
    hasEnded.current = true;
    stop();
    onEnd(played);
  };
  // With 12 rounds, index 10 leads to 11, and index 11 ends the game.
  const next = () => (index + 1 < rounds.length ? setIndex(index + 1) : end());
  const pick = (word: PairWord) =>
    sound.answer(() => {
      // An answered round takes no second pick: `tally` would count both entries, although
      // `picked` shows just the first.
      if (round && !isAnswered) setPlayed([...played, { round, picked: word }]);
    });

  const beginRound = useEffectEvent(() => {
    // A word that still sounds would take the new play for the press that silences it.
    stop();
    void sound.listen();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each round begins with its word.
  useEffect(() => beginRound(), [index]);

  // Lets the timer call `next` with the latest index and answers, without making them dependencies
  // that would restart the pause.
  const goOn = useEffectEvent(next);
  // The pause begins when the word has ended, however often the learner hears it again.
  const isPausing = isRight && playing === null;
  // Hearing the word again makes `isPausing` false, and the cleanup drops the waiting timer. The
  // pause then starts anew at its full length.
  useEffect(() => {
    if (!isPausing) return;
    // `streak` already counts this answer: the first right one waits 820 ms, and from the seventh
    // in a row it is 350 ms.
    const timer = setTimeout(() => goOn(), pauseAfterRight(streak));
    return () => clearTimeout(timer);
  }, [isPausing, streak]);

  const isSeen = useScreenSeen();
  // Feedback, pauses and a word that couldn't be heard cost the learner no time.
  const elapsedMs = useClock(isSeen && !isAnswered && !isSilent);
  const isTimeUp = elapsedMs >= GAME_MS;
  const endOnTime = useEffectEvent(end);
  useEffect(() => {
    if (isTimeUp) endOnTime();
  }, [isTimeUp]);

  // Must stay below the hooks, which React needs to run in the same order on each render.
  if (!round) return null;
  return (
    <Screen
      spacing={18}
      followsEnd={isAnswered}
      footer={
        isAnswered && !isRight ? (
          <View style={styles.buttons}>
            <Button
              variant="secondary"
              icon="speaker"
              label={t('games.catchSound.compare')}
              onPress={() => void playBoth()}
              style={styles.compare}
            />
            <Button label={t('games.catchSound.next')} onPress={next} style={styles.next} />
          </View>
        ) : (
          <TapShield>
            {isSilent && <Button label={t('games.catchSound.next')} onPress={next} />}
            <Button variant="text" label={t('games.catchSound.stop')} onPress={end} />
          </TapShield>
        )
      }
    >
      <Header
        leading="close"
        leadingLabel={t('games.catchSound.exit')}
        onLeadingPress={onExit}
        mode="luyen"
        trailing={t('games.catchSound.score', { count: score })}
      />
      <View style={styles.progress}>
        <ProgressBar value={1 - elapsedMs / GAME_MS} />
        <View style={styles.ends}>
          <Text variant="small" tone="muted">
            {t('games.catchSound.round', { n: index + 1, total: rounds.length })}
          </Text>
          <Text variant="small" weight="semibold" tone="muted">
            {t('games.catchSound.streak', { count: streak })}
          </Text>
        </View>
      </View>
      <CatchSoundSpeaker isPlaying={playing === 'word'} onPress={sound.listen} />
      <RateSlider compact />
      <CatchSoundChoices round={round} picked={picked} onPick={pick} />
      <Silence sound={sound} />
    </Screen>
  );
}

/** The time for which it has run, in all. */
function useClock(isRunning: boolean): number {
  // Survives a stop: only the interval goes, and the next run counts on from here.
  const [elapsedMs, setElapsedMs] = useState(0);
  useEffect(() => {
    if (!isRunning) return;
    // Adds to the previous value, so the effect needn't depend on `elapsedMs` and set up a new
    // interval after each tick.
    const timer = setInterval(() => setElapsedMs((ms) => ms + TICK_MS), TICK_MS);
    return () => clearInterval(timer);
  }, [isRunning]);
  return elapsedMs;
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: 10 },
  // The icon needs room beside the longest wording.
  compare: { flex: 4 },
  next: { flex: 3 },
  progress: { gap: 8 },
  ends: { flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
});
