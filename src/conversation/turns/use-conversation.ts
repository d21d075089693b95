import { useEffect, useState } from 'react';
import { useRemoteConfig } from '@/core/remote-config';
import { useAppActive } from '@/platform/app-state';
import type { StartOptions } from '@/services/http/conversation/conversation.types';
import { isRefusal } from '@/sound/recorder/recorder-error';
import { useSingleTap } from '@/ui/tap-shield';
import { useGuideBusy } from '@/voice/guide/use-guide';
import { useVoiceMode } from '@/voice/listening/voice-mode';
import { useMicAllowed } from '@/voice/recording/use-mic-allowed';
import { useScreenInFront } from '@/voice/use-screen-seen';
import { type ConversationPhase, isLearnersTurn, isTooNoisy, NOT_STARTED, waitsForTap } from './conversation-state';
import { createTurnCycle } from './turn-cycle';
import { useHandsFree } from './use-hands-free';
import { usePartnerVoice } from './use-partner-voice';
import { useTalkButton } from './use-talk-button';
import { useIsNewToHandsFree } from './voice-hint';

const SLOW_TURN_MS = 12_000;

type ConversationOptions = StartOptions & { scenarioId: string };
export type ConversationHandle = ReturnType<typeof useConversation>;

/**
 * One spoken conversation with the AI partner, for as long as its holder lives: starts it, takes the learner's turns
 * hands-free or by the button, sends them and plays the replies. An option with a new value starts it anew.
 */
export function useConversation(options: ConversationOptions) {
  const { scenarioId, mode = 'scenario', custom = false, floor, uiLocale, resumeAt } = options;
  const isInFront = useScreenInFront();
  const isAttended = useAppActive() && isInFront;
  const { voice: partner, speaking } = usePartnerVoice();
  const [state, setState] = useState(NOT_STARTED);
  const [cycle] = useState(() =>
    createTurnCycle({ onChange: setState, onOpening: partner.open, onReply: partner.say }),
  );
  useEffect(() => {
    void cycle.start(scenarioId, { uiLocale, mode, custom, resumeAt, floor: floor || undefined });
    return cycle.abandon;
  }, [cycle, scenarioId, uiLocale, mode, custom, resumeAt, floor]);

  useMicAllowed(isRefusal(state.audioProblem), cycle.notePress);

  const { session, turnsDone, badTakes, ...shown } = state;
  const button = useTalkButton(cycle, { disabled: !isLearnersTurn(state), onPress: partner.hush });
  const isHeld = button.recording || button.preparing || button.isHandingOver;
  const phase: ConversationPhase = state.phase === 'idle' && isHeld ? 'recording' : state.phase;

  const { autoListen } = useRemoteConfig().voice;
  const [voiceMode] = useVoiceMode();
  const [hasChosenButton, setChosenButton] = useState(false);
  // A new configuration may arrive while the button is held.
  const autoMode = autoListen && voiceMode === 'auto' && !hasChosenButton && !isHeld;
  useEffect(() => cycle.setHandsFree(autoMode), [cycle, autoMode]);

  const isQuiet = !useGuideBusy() && !speaking;
  const micOff = waitsForTap(state);
  const { listen, keepGoing, sendNow } = useHandsFree(cycle, {
    mayListen: autoMode && isAttended && isQuiet && !micOff && isLearnersTurn(state),
    isPatient: session !== null && (session.scaffold || session.level === 1),
  });
  const isHeard = listen.state === 'speaking' || listen.state === 'ending' || listen.isHandingOver;
  const isNewToHandsFree = useIsNewToHandsFree();
  const slowTurn = useIsSlow(phase === 'sending');

  const isRunning = phase !== 'loading' && phase !== 'error' && phase !== 'finished';
  useEffect(() => {
    if (!isRunning) return;
    const clock = setInterval(cycle.tick, 1000);
    return () => clearInterval(clock);
  }, [cycle, isRunning]);

  const tapMic = useSingleTap(() => {
    // The take is on its way to the cycle. Nothing that is tapped now may cost it.
    if (listen.isHandingOver) return;
    if (speaking) partner.hush();
    else if (listen.state === 'speaking' || listen.state === 'ending') sendNow();
    else cycle.toggleMic();
  });

  function chooseButton() {
    cycle.forgetBadTakes();
    setChosenButton(true);
  }

  return {
    ...shown,
    ...button,
    session,
    phase,
    turns: session?.turns ? { ...session.turns, done: turnsDone } : null,
    rescueL1: session?.rescueL1,
    autoMode,
    listen,
    /** Hands-free: from the first word until the take is sent. */
    isHeard,
    /** From the first word until the reply. Whatever ends the conversation meanwhile goes without this turn. */
    isUnderWay: isHeld || isHeard || phase === 'sending',
    /** What was being said was thrown away: the learner hadn't finished, and can say it again. */
    isInterrupted: autoMode ? listen.isInterrupted : button.isInterrupted,
    micOff,
    speaking,
    slowTurn,
    showVoiceHint: autoMode && listen.state === 'waiting' && isNewToHandsFree,
    suggestButton: autoMode && isTooNoisy(state),
    tapMic,
    keepGoing,
    sendNow,
    chooseButton,
    keepAuto: cycle.forgetBadTakes,
    setSpokenAs: cycle.setSpokenAs,
    retry: cycle.retry,
    reload: cycle.reload,
    replay: partner.replay,
  };
}

function useIsSlow(isWaiting: boolean): boolean {
  const [isSlow, setSlow] = useState(false);
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => setSlow(true), SLOW_TURN_MS);
    return () => {
      clearTimeout(timer);
      setSlow(false);
    };
  }, [isWaiting]);
  return isSlow;
}
