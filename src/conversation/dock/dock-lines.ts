/*
 * Turns the state of a conversation into the words on the voice control. One function serves the
 * hands-free panel and also picks its face, the other serves the hold bar. Both take the same
 * waiting text while a turn is being sent, and the same resting hint when the learner may speak.
 * Nothing is kept between calls: the text follows from the handle, the partner and the current
 * language settings.
 */
import type { TFunction } from 'i18next';
import { targetName } from '@/core/i18n/lookup';
import { getLearnerL1, getTarget } from '@/core/target';
import { failureText } from '@/services/failure-text';
import { languageName } from '../names';
import type { ConversationHandle } from '../turns/use-conversation';

/** Who the learner talks to. The role is empty where the app has no name for it. */
export type Partner = { name: string; role: string };

export type HandsFreeFace = 'sent' | 'off' | 'hearing' | 'waiting' | 'getReady';
type DockLines = { label: string; sub?: string };

/** What stands under the label while it is the learner's turn. */
function restingLine(t: TFunction, { phase, rescueL1, isInterrupted }: ConversationHandle, partner: Partner) {
  // An interruption outranks a rescue, and both outrank the hint about speaking one's first
  // language.
  if (isInterrupted) return t('conversation.voice.interrupted');
  if (phase === 'rescue') return partner.role ? t('conversation.afterRepeat', partner) : undefined;
  // With the language switch, the way out is in plain sight.
  if (rescueL1) return undefined;
  const l1 = getLearnerL1();
  // Learning English with Vietnamese as first language gives a hint that names both; with English
  // as both there is nothing to switch to, so no line.
  if (l1 === getTarget()) return undefined;
  return t('conversation.stuckHint', { language: languageName(t, l1), target: targetName(t) });
}

const waitingLine = (t: TFunction, { slowTurn }: ConversationHandle, { name }: Partner) =>
  slowTurn ? t('conversation.voice.slow') : t('conversation.thinking', { name });

export function handsFreeLines(
  t: TFunction,
  conversation: ConversationHandle,
  partner: Partner,
): DockLines & { face: HandsFreeFace } {
  const { phase, listen } = conversation;
  // The first match wins, so a turn being sent hides speech, a heard learner and a closed
  // microphone, whatever their flags say.
  if (phase === 'sending') {
    return { face: 'sent', label: t('conversation.voice.heard'), sub: waitingLine(t, conversation, partner) };
  }
  if (conversation.speaking) {
    const label = t('conversation.voice.aiSpeaking', { name: partner.name });
    return { face: 'off', label, sub: t('conversation.voice.tapToInterrupt') };
  }
  if (conversation.isHeard) {
    // Still inside the hearing face, any listen state but 'speaking' already announces the
    // sending.
    const label = t(listen.state === 'speaking' ? 'conversation.voice.listening' : 'conversation.voice.sendingSoon');
    return { face: 'hearing', label, sub: t('conversation.voice.stopToSend') };
  }
  if (conversation.micOff) {
    return { face: 'off', label: t('conversation.voice.micOff'), sub: t('conversation.voice.tapToSpeak') };
  }
  if (listen.state !== 'waiting') return { face: 'getReady', label: t('conversation.voice.getReady') };
  return {
    face: 'waiting',
    label:
      phase === 'rescue' ? t('conversation.voice.sayItNow', { target: targetName(t) }) : t('conversation.voice.sayNow'),
    sub: conversation.notHeard ? t('conversation.voice.notHeard') : restingLine(t, conversation, partner),
  };
}

export function holdLines(t: TFunction, conversation: ConversationHandle, partner: Partner) {
  const { phase } = conversation;
  const isRescue = phase === 'rescue';

  function sub() {
    // A take that was too short is told in any phase; the resting line shows only in 'idle' and
    // 'rescue'.
    if (conversation.tooShort) return t(failureText(conversation.tooShort, 'recording'));
    return phase === 'idle' || isRescue ? restingLine(t, conversation, partner) : undefined;
  }

  return {
    busy: phase === 'sending' ? waitingLine(t, conversation, partner) : null,
    idle: isRescue ? t('conversation.holdRepeat', { target: targetName(t) }) : t('conversation.voice.tapToSpeak'),
    sub: sub(),
  };
}
