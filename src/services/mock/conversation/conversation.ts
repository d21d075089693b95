/*
 * Runs conversations with a scripted partner in memory. `start` creates a play, which is the
 * changing state, and a session, which is the picture of it that the app gets. Each turn changes
 * the play and is then written into the stored session, so that a conversation left halfway can be
 * taken up again. `end` turns the play into a summary and records a completed floor in the shared
 * `learned`, from which the next start reads what is unlocked.
 */
import { getLearnerL1, getTarget } from '@/core/target';
import { ServiceError } from '../../errors';
import type { ConversationService } from '../../http/conversation/conversation';
import type {
  ConversationSession,
  ConversationSummary,
  TurnOutcome,
} from '../../http/conversation/conversation.records';
import type { StartOptions } from '../../http/conversation/conversation.types';
import { delay, type Latency } from '../delay';
import { inLocale } from './by-locale';
import { floorsOf, type Learned } from './catalogue';
import { DEFAULT_HINTS, DICTIONARY, SCAFFOLD_HINTS, SENTENCES, UNKNOWN_MEANING } from './help-texts';
import { begin, countUses, type Play, partnerText, takeTurn } from './play';
import { GENERIC_SCRIPT, SCRIPTS } from './scripts';

export function createMockConversation(learned: Learned, { latencyMs = 700 }: Latency = {}): ConversationService {
  // Plays are never removed. That keeps the ids made from `plays.size + 1` unique, and words can
  // still be looked up after the end.
  const plays = new Map<string, Play>();
  /** The latest conversation of each scenario, as it stands. */
  const latest = new Map<string, ConversationSession>();

  // The caller picks the code for an unknown session: turns and endings report `network`,
  // suggestions and lookups `not_found`.
  function playOf(sessionId: string, code: 'network' | 'not_found'): Play {
    const play = plays.get(sessionId);
    if (!play) throw new ServiceError(code, `unknown session ${sessionId}`);
    return play;
  }

  return {
    async start(id, options = {}) {
      await delay(latencyMs / 2);
      // The options belong to the key, so another floor or locale opens a separate conversation.
      // `JSON.stringify` leaves out `undefined` members but keeps the order of the others, so the
      // same options in another order are another place.
      const place = JSON.stringify([id, options]);
      const left = latest.get(place);
      const earlier = left && plays.get(left.sessionId);
      // Goes on only if something was said and the play is neither ended nor completed. A
      // completed one starts over even if `end` was never called.
      if (earlier && earlier.said.length > 0 && !earlier.hasEnded && !earlier.isCompleted) return left;
      const sessionId = `s${plays.size + 1}`;
      // Throws for a missing custom scenario or a locked floor, before either map is touched.
      const { play, session } = open(learned, sessionId, id, options);
      plays.set(sessionId, play);
      latest.set(place, session);
      return session;
    },
    async submitTurn(sessionId, _take, _send, spoken) {
      await delay(latencyMs);
      const outcome = takeTurn(playOf(sessionId, 'network'), spoken);
      // A turn knows only its session id, so the place is searched for. Setting an existing key
      // during the loop adds no entry to the map. If a newer start has taken the place, nothing
      // matches and only the play moves on.
      for (const [place, session] of latest) {
        if (session.sessionId === sessionId) latest.set(place, afterTurn(session, outcome));
      }
      return outcome;
    },
    async end(sessionId, uiLocale) {
      await delay(latencyMs);
      const play = playOf(sessionId, 'network');
      // From here on suggestions are refused and `start` opens a new conversation. Ending again is
      // possible and gives the summary once more.
      play.hasEnded = true;
      if (play.isCompleted && !play.customScenario) {
        // The maximum keeps a higher floor when a lower one is played again: a best of 3 stays 3
        // after floor 2.
        learned.bestFloors.set(play.scenarioId, Math.max(learned.bestFloors.get(play.scenarioId) ?? 0, play.floor));
      }
      return summaryOf(learned, play, uiLocale);
    },
    async suggestions(sessionId) {
      await delay(latencyMs);
      const play = playOf(sessionId, 'not_found');
      if (play.hasEnded) throw new ServiceError('not_found', 'ended');
      if (!play.script.scaffold) play.suggestionsUsed += 1;
      // The hints follow the partner's position and stay at the last step from there on: with
      // three steps, a `next` of 5 still gives index 2.
      const step = play.script.scaffold && SCAFFOLD_HINTS[Math.min(play.next, SCAFFOLD_HINTS.length - 1)];
      return (step ?? DEFAULT_HINTS).map((hint) => ({ ...hint, gloss: inLocale(hint.gloss, play.uiLocale) }));
    },
    async lookup(sessionId, word, lineId) {
      await delay(latencyMs / 2);
      const { uiLocale, script } = playOf(sessionId, 'not_found');
      // A sentence is looked up only for Vietnamese and only when a line id is given.
      const sentence = lineId && uiLocale === 'vi' ? partnerText(script, lineId) : '';
      // A word that the dictionary lacks still gets an answer: itself in lower case as the lemma,
      // `other` as `pos` and a general text as the meaning.
      const entry = DICTIONARY.get(word.toLowerCase());
      return {
        word,
        lemma: entry?.lemma ?? word.toLowerCase(),
        ipa: entry?.ipa ?? null,
        pos: entry?.pos ?? 'other',
        meaning: inLocale(entry?.meaning ?? UNKNOWN_MEANING, uiLocale),
        sentenceMeaning: SENTENCES.get(sentence) ?? null,
        audioUrl: null,
        wordId: entry?.wordId ?? null,
        concept: null,
      };
    },
  };
}

/**
 * Returns a new session, so the one handed out earlier doesn't change. A rescue is no turn:
 * history and count stay as they are, and it waits in `pending` until the next regular turn clears
 * it.
 */
function afterTurn(session: ConversationSession, outcome: TurnOutcome): ConversationSession {
  if (outcome.kind === 'rescue') return { ...session, pending: outcome };
  const { turns, history } = session;
  return {
    ...session,
    pending: null,
    history: [...history, outcome.learner, outcome.ai],
    turns: turns && { ...turns, done: turns.done + 1 },
  };
}

function open(
  learned: Learned,
  sessionId: string,
  id: string,
  { mode = 'scenario', custom, floor, uiLocale, resumeAt }: StartOptions,
) {
  const own = custom ? learned.customScenarios.find((saved) => saved.id === id) : undefined;
  if (custom && !own) throw new ServiceError('not_found', `unknown custom scenario ${id}`);
  // A custom scenario is played with the script of its kind, any other with that of its id; the
  // generic script steps in where neither is found.
  const script = SCRIPTS.get(own?.kind ?? id) ?? GENERIC_SCRIPT;
  const floors = own || mode === 'free' ? null : floorsOf(learned, id);
  // Without floors, as in custom scenarios and free talks, asking for any floor is refused, with
  // `null` as the unlocked one. Otherwise it must lie between base and unlocked: with both at 2,
  // asking for 3 fails and reports 2.
  if (floor !== undefined && (!floors || floor < floors.base || floor > floors.unlocked)) {
    throw new ServiceError('floor_locked', 'floor locked', { unlocked_floor: floors?.unlocked ?? null });
  }

  const play: Play = {
    scenarioId: own ? `custom:${id}` : id,
    script,
    customScenario: own && { id, title: own.title, kind: own.kind },
    floor: floor ?? floors?.base ?? script.floor,
    uiLocale,
    next: 0,
    awaitsRepeat: false,
    rescueCount: 0,
    said: [],
    suggestionsUsed: 0,
    hasEnded: false,
    isCompleted: false,
  };
  const beginning = begin(play, resumeAt);
  const done = beginning.history.filter(({ speaker }) => speaker === 'learner').length;
  // The partner's first line opens the talk and answers no turn, so a script of five lines gives a
  // `max` of 4 and a `limit` of 6. `rescueL1` stays undefined when the learner's own language is
  // the target.
  const session: ConversationSession = {
    ...beginning,
    sessionId,
    scenarioId: play.scenarioId,
    mode,
    level: own?.level ?? script.level,
    persona: script.persona,
    floor: play.floor,
    maxFloor: floors?.max,
    turns: { done, max: script.ai.length - 1, limit: script.ai.length + 1 },
    scaffold: script.scaffold ?? false,
    targetWords: (script.targetWords ?? []).map(({ wordId, text }) => ({ wordId, text })),
    customScenario: play.customScenario,
    rescueL1: getLearnerL1() === getTarget() ? undefined : getLearnerL1(),
  };
  return { play, session };
}

/**
 * Uses the locale given to `end`, not the one the conversation was started with; without one the
 * texts are in English where they have it.
 */
function summaryOf(learned: Learned, play: Play, locale: string | undefined): ConversationSummary {
  const { scenarioId, script, floor, isCompleted, customScenario } = play;
  // Whoever has said nothing has spoken for no time, and made no mistakes.
  const {
    speakingSeconds,
    fixes = [],
    natural = null,
    words = [],
  } = play.said.length > 0 ? script.summary : { speakingSeconds: 0 };
  // Each target word lands in one of two lists by its count, and a single unused word is enough to
  // set `reviewQueued`.
  const uses = countUses(script.targetWords, play.said);
  const wordsUnused = uses.filter(({ count }) => count === 0).map(({ wordId, text }) => ({ wordId, text }));
  // `nextFloor` needs a completed scenario below its top floor: with a max of 4, floor 2 offers 3
  // and floor 4 gives `null`. Custom scenarios never offer one.
  return {
    scenarioId,
    speakingSeconds,
    rescueCount: play.rescueCount,
    fixes: fixes.map((fix) => ({ ...fix, explanation: inLocale(fix.explanation, locale) })),
    natural,
    naturalTips: natural ? [{ ...natural, expr: null }] : [],
    words: words.map((word) => ({ ...word, note: inLocale(word.note, locale) })),
    wordsUsed: uses.filter(({ count }) => count > 0),
    wordsTotal: uses.length,
    wordsUnused,
    reviewQueued: wordsUnused.length > 0,
    ownTurns: play.said.length,
    suggestionsUsed: play.suggestionsUsed,
    customScenario,
    floor,
    completed: isCompleted,
    nextFloor: isCompleted && !customScenario && floor < floorsOf(learned, scenarioId).max ? floor + 1 : null,
  };
}
