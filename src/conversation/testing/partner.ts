/*
 * Supplies tests with sessions, replies and a rescue, and with a conversation partner made of
 * mocks. The builders are pure, but setting up the partner changes what the whole app shares:
 * language, remote config, storage and services. It therefore has to be awaited before a screen is
 * drawn.
 */
import { i18n } from '@/core/i18n';
import { applyRemoteConfig } from '@/core/remote-config';
import { KEYS, storage } from '@/core/storage';
import { services } from '@/services';
import type { ConversationSession, TurnOutcome } from '@/services/http/conversation/conversation.records';
import { createMockAudio } from '@/services/mock/devices/audio';
import { standInRecorder } from '@/sound/testing/stand-in-recorder';

/**
 * Given fields replace the defaults whole, without merging: a new `turns` has to bring its own
 * `max` and `limit`. By default the scene closes at 3 turns and the talk ends at 5.
 */
export const sessionOf = (fields: Partial<ConversationSession> = {}): ConversationSession => ({
  sessionId: 's1',
  scenarioId: 'hotel',
  mode: 'scenario',
  level: 2,
  persona: { name: 'Anna', roleId: 'partner' },
  floor: 1,
  elapsedSeconds: 0,
  turns: { done: 0, max: 3, limit: 5 },
  history: [{ id: 'a0', speaker: 'ai', text: 'Welcome back' }],
  pending: null,
  scaffold: false,
  targetWords: [],
  ...fields,
});

type Reply = Extract<TurnOutcome, { kind: 'reply' }>;

/**
 * The number ties ids and texts together: 2 gives the lines u2 "Answer 2" and a2 "Reply 2", which
 * follow on a0 of the default session.
 */
export const replyOf = (n: number, fields: Partial<Reply> = {}): Reply => ({
  kind: 'reply',
  learner: { id: `u${n}`, speaker: 'learner', text: `Answer ${n}` },
  ai: { id: `a${n}`, speaker: 'ai', text: `Reply ${n}` },
  voice: 'ai',
  done: false,
  wordsHit: [],
  ...fields,
});

export const RESCUE: TurnOutcome = {
  kind: 'rescue',
  rescue: { detectedLanguage: 'vi', heardText: 'Hai đêm', suggestion: { text: 'Two nights', explanation: '' } },
};

/** Puts a microphone, a speaker and a gateway of the test in place. Each word that is played takes 320 ms. */
export async function standInPartner({ handsFree = false } = {}) {
  if (i18n.language !== 'en') await i18n.changeLanguage('en');
  applyRemoteConfig({ voice: { auto_listen: handsFree } });
  // The voice mode and the hint count are removed as well, so that nothing stored by an earlier
  // test changes how this one listens.
  storage.set(KEYS.guideVoice, false);
  storage.remove(KEYS.voiceMode);
  storage.remove(KEYS.voiceHintTurns);

  const { device, recorder } = standInRecorder();
  services.recorder = recorder;
  services.audio = createMockAudio();
  // Has to follow the new audio service, as the spy sits on that one object.
  const playSample = jest.spyOn(services.audio, 'playSample');
  const gateway = {
    start: jest.fn().mockResolvedValue(sessionOf()),
    submitTurn: jest.fn().mockResolvedValue(replyOf(1)),
    suggestions: jest.fn().mockResolvedValue([{ length: 'short', text: 'Yes, please.', gloss: 'Agree.' }]),
    lookup: jest.fn(),
    end: jest.fn(),
  };
  services.conversation = gateway;
  // These are the same mocks that the service holds, so a test can still change what `start` or
  // `submitTurn` answers.
  return {
    ...gateway,
    device,
    playSample,
    // A function, so that it reads the calls made up to the moment of asking.
    played: () => playSample.mock.calls.map(([text]) => text),
    timing: jest.spyOn(services.diagnostics, 'timing').mockClear(),
  };
}
