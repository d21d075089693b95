/*
 * Leads a game from the introduction through play to the result, and can start it again from
 * there. The play phase hands its answered rounds to `finish`, which keeps them for the result and
 * sends them to the games service. The contrast levels loaded from that service go to the
 * introduction and to play, and are refreshed after a record is saved.
 */
import { useState } from 'react';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import type { SoundPair } from '@/services/http/account/content.records';
import { ContentGate } from '@/shell/content/content-gate';
import { reportFeatureDone } from '@/shell/navigation/feature-done';
import { useGoBack } from '@/shell/navigation/go-back';
import { useGuide } from '@/voice/guide/use-guide';
import { CatchSoundIntro } from './intro';
import { CatchSoundPlay } from './play';
import { CatchSoundResult } from './result';
import { type PlayedRound, toRecord } from './rules';

/** A game of sixty seconds: hear a word, and tap which of two close words it was. */
export function CatchSoundScreen() {
  useGuide('catchSound');
  return (
    <ContentGate when={({ pairs }) => pairs.items.length > 0}>
      {({ pairs }) => <Game pairs={pairs.items} />}
    </ContentGate>
  );
}

function Game({ pairs }: { pairs: readonly SoundPair[] }) {
  const leave = useGoBack('/');
  const contrasts = useAsync(() => services.games.catchSound());
  const [phase, setPhase] = useState<'intro' | 'play' | 'done'>('intro');
  // Serves as the key of the play phase, so a new game never inherits the rounds or the clock of
  // the last.
  const [game, setGame] = useState(0);
  const [played, setPlayed] = useState<readonly PlayedRound[]>([]);
  // The game is as much fun without them.
  const levels = contrasts.status === 'ready' ? contrasts.data : [];

  const record = async (answers: readonly PlayedRound[]) => {
    try {
      await services.games.recordCatchSound(toRecord(answers));
      // Has to follow the save, or the levels fetched could lack the game just played.
      contrasts.refresh();
    } catch (error) {
      // A failed save is logged and goes no further; the result is already on screen.
      logFailure('games.catchSound', error);
    }
  };
  const finish = (answers: readonly PlayedRound[]) => {
    setPlayed(answers);
    setPhase('done');
    reportFeatureDone('game');
    // Not awaited, so the result doesn't wait for the network. A game without answers has nothing
    // to save.
    if (answers.length > 0) void record(answers);
  };
  const playAgain = () => {
    setGame(game + 1);
    setPhase('play');
  };

  switch (phase) {
    case 'intro':
      return <CatchSoundIntro pairs={pairs} levels={levels} onStart={() => setPhase('play')} onExit={leave} />;
    case 'play':
      return <CatchSoundPlay key={game} pairs={pairs} levels={levels} onEnd={finish} onExit={leave} />;
    case 'done':
      return <CatchSoundResult played={played} onAgain={playAgain} onExit={leave} />;
  }
}
