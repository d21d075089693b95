import * as v from 'valibot';
import { amount, brokenAs, count, maybeAbsent, wholeNumber, wireRecord } from '../transport/wire';

const status = v.picklist(['done', 'current', 'upcoming', 'locked']);

const lesson = v.object({
  kind: v.picklist(['lab', 'listening', 'conversation', 'summary']),
  status,
  minutes: v.number(),
});
export type TodayLesson = v.InferOutput<typeof lesson>;

const step = v.variant('kind', [
  v.object({ kind: v.literal('review'), status, minutes: amount, count }),
  wireRecord({
    kind: v.literal('vocab'),
    status,
    minutes: amount,
    set_id: v.nullable(v.string()),
    title: v.nullable(v.string()),
    words: count,
    tier: count,
  }),
  v.object({ kind: v.picklist(['lab', 'listening']), status, minutes: amount }),
  wireRecord({
    kind: v.literal('conversation'),
    status,
    minutes: amount,
    scenario_id: v.string(),
    scaffolded: v.boolean(),
    vocab_set: v.nullable(v.string()),
    words: count,
  }),
  wireRecord({ kind: v.literal('summary'), status, minutes: amount, set_id: v.nullable(v.string()) }),
]);
export type TodayStep = v.InferOutput<typeof step>;

const tierProgress = v.object({
  tier: count,
  id: v.string(),
  learned: count,
  words: count,
  /** How many of the tier's words there are so far. */
  published: v.optional(count),
  unit: v.picklist(['word', 'lemma']),
});
export type TierProgress = v.InferOutput<typeof tierProgress>;

/** The plan of the home tab. `lessons` is its older form, for gateways that send no `steps`. */
export const todayResponse = wireRecord({
  name: v.string(),
  minutes_left: brokenAs(amount, undefined),
  week: v.pipe(
    v.array(v.object({ day: v.picklist(['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun']), minutes: v.number() })),
    v.length(7),
  ),
  today_index: wholeNumber(0, 6),
  lessons: v.array(lesson),
  target: v.pipe(
    v.optional(v.string()),
    v.transform((target) => target || undefined),
  ),
  track: maybeAbsent(v.picklist(['foundation', 'core'])),
  // A kind of step that this version of the app doesn't know must not cost the learner the day's plan.
  steps: maybeAbsent(
    v.pipe(
      v.array(brokenAs(step, null)),
      v.transform((steps) => steps.filter((step) => step !== null)),
    ),
  ),
  vocab_paused: maybeAbsent(v.nullable(v.picklist(['backlog_slow', 'backlog_pause']))),
  tier_progress: maybeAbsent(v.nullable(tierProgress)),
  placement_suggestion: maybeAbsent(v.nullable(v.picklist(['easy', 'hard']))),
});
export type TodayPlan = v.InferOutput<typeof todayResponse>;
