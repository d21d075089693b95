import * as v from 'valibot';
import { languageCode, learnerLevel, textIfAny } from '../transport/core.records';
import {
  absentAs,
  absentOrNullAs,
  amount,
  brokenAs,
  count,
  onlyMember,
  orNothing,
  orNull,
  textOrNull,
  wholeNumber,
  wireRecord,
} from '../transport/wire';
import { customScenarioKind } from './scenarios.records';

const maybeCount = absentOrNullAs(count, undefined);
const maybeFromOne = absentOrNullAs(wholeNumber(1), undefined);
const title = absentOrNullAs(v.pipe(v.string(), v.minLength(1), v.maxLength(200)), undefined);
const playedCustomScenario = absentOrNullAs(
  wireRecord({ id: v.string(), title: v.string(), kind: customScenarioKind }),
  undefined,
);

const targetWord = wireRecord({ word_id: v.string(), text: v.string() });
export type TargetWord = v.InferOutput<typeof targetWord>;

const conversationLine = wireRecord({
  id: v.string(),
  speaker: v.picklist(['ai', 'learner']),
  text: v.string(),
  audio_url: textIfAny,
});
export type ConversationLine = v.InferOutput<typeof conversationLine>;

const reply = v.pipe(
  wireRecord({
    kind: v.literal('reply'),
    learner: wireRecord({ id: v.string(), text: v.string() }),
    ai: wireRecord({ id: v.string(), text: v.string(), audio_url: textIfAny }),
    /** "fallback": the AI voice is busy, and the phone's own voice reads the reply. */
    voice: v.picklist(['ai', 'fallback']),
    done: v.boolean(),
    words_hit: absentOrNullAs(v.array(v.string()), []),
    /** The learner's turns so far, this one included. */
    turn: maybeFromOne,
    /** Whether the learner may talk on after the scene is done. */
    can_continue: absentOrNullAs(v.boolean(), undefined),
  }),
  v.transform(({ learner, ai, ...outcome }) => ({
    ...outcome,
    learner: { ...learner, speaker: 'learner' } satisfies ConversationLine,
    ai: { ...ai, speaker: 'ai' } satisfies ConversationLine,
  })),
);

/** The learner spoke another language than the target. */
const rescue = wireRecord({
  kind: v.literal('rescue'),
  rescue: wireRecord({
    detected_language: v.string(),
    heard_text: v.string(),
    suggestion: wireRecord({ text: v.string(), explanation: v.string(), audio_url: textIfAny }),
  }),
});

export const turnResponse = v.variant('kind', [reply, rescue]);
export type TurnOutcome = v.InferOutput<typeof turnResponse>;

export const conversationStartResponse = v.pipe(
  wireRecord({
    session_id: v.string(),
    scenario_id: v.string(),
    title,
    mode: absentAs(v.picklist(['scenario', 'free']), 'scenario'),
    level: learnerLevel,
    persona: wireRecord({ name: v.string(), role_id: v.string() }),
    floor: v.number(),
    max_floor: maybeFromOne,
    elapsed_seconds: absentAs(amount, 0),
    turns: maybeCount,
    max_turns: maybeFromOne,
    turn_limit: maybeFromOne,
    history: v.array(conversationLine),
    /** What the learner has not seen yet of a session that goes on. */
    pending: orNull(turnResponse),
    /** Suggests replies to every line without being asked. */
    scaffold: absentAs(v.boolean(), false),
    target_words: absentAs(v.array(targetWord), []),
    custom_scenario: playedCustomScenario,
    /** The first language that the learner may fall back on. */
    rescue_l1: absentOrNullAs(languageCode, undefined),
  }),
  v.transform(({ turns, maxTurns, turnLimit, ...session }) => ({
    ...session,
    ...(turns !== undefined &&
      maxTurns !== undefined && {
        /** `max` ends the scene, `limit` the talk after it. */
        turns: { done: turns, max: maxTurns, limit: Math.max(turnLimit ?? maxTurns, maxTurns) },
      }),
  })),
);
export type ConversationSession = v.InferOutput<typeof conversationStartResponse>;

export const summaryResponse = v.pipe(
  wireRecord({
    scenario_id: v.string(),
    title,
    speaking_seconds: amount,
    rescue_count: count,
    fixes: v.array(wireRecord({ id: v.string(), wrong: v.string(), right: v.string(), explanation: v.string() })),
    natural: orNull(wireRecord({ said: v.string(), better: v.string() })),
    natural_tips: absentAs(
      v.array(
        wireRecord({
          said: v.string(),
          better: v.string(),
          expr: v.nullable(
            wireRecord({
              id: v.string(),
              text: v.string(),
              register: v.string(),
              register_label: textOrNull,
              meaning: textOrNull,
            }),
          ),
        }),
      ),
      [],
    ),
    words: v.array(
      wireRecord({ word: v.string(), ipa: v.string(), level: v.picklist(['bad', 'near']), note: v.string() }),
    ),
    words_used: absentAs(v.array(wireRecord({ word_id: v.string(), text: v.string(), count })), []),
    words_total: absentAs(count, 0),
    words_unused: absentAs(v.array(targetWord), []),
    /** The unused words are up for review now. */
    review_queued: absentAs(v.boolean(), false),
    own_turns: absentAs(count, 0),
    suggestions_used: absentAs(count, 0),
    custom_scenario: playedCustomScenario,
    floor: maybeFromOne,
    completed: absentOrNullAs(v.boolean(), false),
    next_floor: orNull(wholeNumber(1)),
  }),
  v.transform(({ floor, completed, nextFloor, ...summary }) => ({
    ...summary,
    ...(floor !== undefined && { floor, completed, nextFloor }),
  })),
);
export type ConversationSummary = v.InferOutput<typeof summaryResponse>;

const replySuggestion = wireRecord({
  length: absentAs(v.picklist(['short', 'medium', 'long']), 'medium'),
  text: v.string(),
  gloss: v.string(),
  audio_url: textIfAny,
});
export type ReplySuggestion = v.InferOutput<typeof replySuggestion>;

export const suggestionsResponse = onlyMember('suggestions', v.array(replySuggestion));

export const lookupResponse = wireRecord({
  word: v.string(),
  lemma: v.string(),
  ipa: v.nullable(v.string()),
  pos: brokenAs(
    v.picklist([
      'noun',
      'verb',
      'adjective',
      'adverb',
      'pronoun',
      'preposition',
      'conjunction',
      'determiner',
      'interjection',
      'number',
      'phrase',
      'other',
    ]),
    'other',
  ),
  meaning: v.string(),
  /** Of the whole line, when the lookup named it. */
  sentence_meaning: textOrNull,
  audio_url: v.nullable(v.string()),
  /** Null when the course doesn't have the word; it can't be saved for review then. */
  word_id: v.nullable(v.string()),
  concept: textOrNull,
});
export type WordLookup = v.InferOutput<typeof lookupResponse>;

/** What was heard so far of a turn that is still being spoken. */
const liveText = wireRecord({ text: v.nullable(v.pipe(v.string(), v.maxLength(2000))) });
export type LiveText = v.InferOutput<typeof liveText>;
export const liveTextResponse = orNothing(liveText);
