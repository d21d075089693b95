/*
 * Moves a sample conversation through its script, one learner's turn at a time. begin gives the
 * opening state, then takeTurn answers each turn with either a reply or a rescue, and both write
 * their progress into the same Play. A rescue leaves the position alone and waits for the learner
 * to repeat the suggestion; a reply records the text and brings the partner's next line. What the
 * learner really said does not matter, apart from the language it was spoken in.
 */
import { plainQuotes } from '@/core/words';
import type { ConversationLine, ConversationSession, TurnOutcome } from '../../http/conversation/conversation.records';
import type { SpokenLanguage } from '../../http/conversation/conversation.types';
import { inLocale } from './by-locale';
import type { Script, ScriptWord } from './scripts';

/** How far one sample conversation has come in its script. */
export type Play = {
  scenarioId: string;
  script: Script;
  customScenario: ConversationSession['customScenario'];
  floor: number;
  uiLocale: string | undefined;
  /** The index of the learner's next line. */
  next: number;
  /**
   * Set by a rescue and cleared by the next turn that is not in the learner's first language.
   */
  awaitsRepeat: boolean;
  rescueCount: number;
  /** At this line of the learner, the AI voice is busy. */
  busyAt?: number;
  /**
   * The texts that got a reply. A rescue adds nothing, so the length is the number of turns taken.
   */
  said: string[];
  suggestionsUsed: number;
  hasEnded: boolean;
  isCompleted: boolean;
};

type Rescue = NonNullable<Script['rescue']>;

/**
 * An inner apostrophe or hyphen keeps a word whole, so "don't" is one token. The pattern knows the
 * straight apostrophe alone, hence plainQuotes first.
 */
const tokensOf = (text: string): string[] =>
  plainQuotes(text)
    .toLowerCase()
    .match(/[\p{L}\p{M}\p{N}]+(?:['-][\p{L}\p{M}\p{N}]+)*/gu) ?? [];

/**
 * Compares whole tokens in a row: 'thank you' occurs once in 'Thank you. Goodbye!', but 'seat'
 * does not occur in 'seats'. A form needs at least one token, since an empty one matches
 * everywhere.
 */
function occurrences(form: string, text: string): number {
  const wanted = tokensOf(form);
  const said = tokensOf(text);
  return said.filter((_, at) => wanted.every((token, step) => said[at + step] === token)).length;
}

export const countUses = (words: readonly ScriptWord[] = [], texts: readonly string[] = []) =>
  words.map(({ wordId, text, forms }) => ({
    wordId,
    text,
    count: [text, ...forms].flatMap((form) => texts.map((said) => occurrences(form, said))).reduce((a, b) => a + b, 0),
  }));

const partnerLine = ({ ai }: Script, index: number) => ({
  id: `a${index}`,
  speaker: 'ai' as const,
  text: ai[index] ?? '',
});

/** What the partner says in the line of this id. */
export const partnerText = ({ ai }: Script, lineId: string) => ai.find((_, index) => lineId === `a${index}`) ?? '';

function reply(play: Play, text: string, index: number): Extract<TurnOutcome, { kind: 'reply' }> {
  const { script } = play;
  // push returns the new length, which serves as the turn number from 1.
  const turn = play.said.push(text);
  const done = index >= script.ai.length - 1;
  if (done) play.isCompleted = true;
  return {
    kind: 'reply',
    learner: { id: `u${index}`, speaker: 'learner', text },
    ai: partnerLine(script, index),
    voice: play.busyAt === play.next ? 'fallback' : 'ai',
    done,
    turn,
    canContinue: turn < script.ai.length + 1,
    wordsHit: countUses(script.targetWords, [text]).flatMap(({ wordId, count }) => (count > 0 ? [wordId] : [])),
  };
}

function rescued(play: Play, { detectedLanguage, heardText, suggestion, explanation }: Rescue): TurnOutcome {
  play.awaitsRepeat = true;
  play.rescueCount += 1;
  return {
    kind: 'rescue',
    rescue: {
      detectedLanguage,
      heardText: inLocale(heardText, detectedLanguage),
      suggestion: { text: suggestion, explanation: inLocale(explanation, play.uiLocale) },
    },
  };
}

export function takeTurn(play: Play, spoken: SpokenLanguage | undefined): TurnOutcome {
  const { rescue, learner, ai } = play.script;
  if (rescue && spoken === 'l1') return rescued(play, rescue);
  // This must come before the check of rescue.turn: next still equals that turn while a repeat is
  // awaited, so the rescue would otherwise come again without end.
  if (rescue && play.awaitsRepeat) {
    play.awaitsRepeat = false;
    const outcome = reply(play, rescue.suggestion, rescue.turn + 1);
    play.next = rescue.turn + 2;
    return outcome;
  }
  if (rescue?.turn === play.next) return rescued(play, rescue);
  // Past the end, the learner's last line and the partner's last line repeat. With five partner
  // lines, next = 5 gives index min(6, 4) = 4. reply reads next to choose the voice, so next moves
  // on afterwards.
  const outcome = reply(play, learner[play.next] ?? learner.at(-1) ?? '', Math.min(play.next + 1, ai.length - 1));
  play.next += 1;
  return outcome;
}

/** Sets a play to its beginning, or to a point in its middle from which a screen can be shown. */
export function begin(
  play: Play,
  resumeAt: string | undefined,
): Pick<ConversationSession, 'history' | 'pending' | 'elapsedSeconds'> {
  const { script } = play;
  const { rescue } = script;
  const first = partnerLine(script, 0);
  if (!rescue || (resumeAt !== 'rescue' && resumeAt !== 'busy')) {
    return { history: [first], pending: null, elapsedSeconds: 0 };
  }
  const answer: ConversationLine = { id: 'u0', speaker: 'learner', text: script.learner[0] ?? '' };
  const history = [first, answer, partnerLine(script, 1)];
  if (resumeAt === 'rescue') {
    play.next = rescue.turn;
    return { history, pending: rescued(play, rescue), elapsedSeconds: 185 };
  }
  Object.assign(play, { rescueCount: 1, next: 3, busyAt: 3 });
  // The copy has its own said list, so this pending reply does not count as a turn of the play. It
  // does carry next and busyAt, both 3, and so gets the fallback voice.
  return { history, pending: reply({ ...play, said: [] }, rescue.suggestion, 2), elapsedSeconds: 252 };
}
