/*
 * Describes the scenarios, topics and learner-made scenarios that the gateway sends, and derives
 * the record types from those schemas. Scenarios and topics share one shape, in which three loose
 * floor fields are folded into a single optional object. Learner-made scenarios have a shape of
 * their own, and the draft type holds what is filled in to create one.
 */
import * as v from 'valibot';
import type { InterviewStyle, LearnerLevel } from '../../constants';
import { INTERVIEW_STYLES } from '../../constants';
import { learnerLevel, textIfAny } from '../transport/core.records';
import { absentAs, absentOrNullAs, count, onlyMember, orNull, wholeNumber, wireRecord } from '../transport/wire';

/**
 * Floors count from 1. A missing or null one becomes undefined, which the transform below relies
 * on to tell whether there are floors at all.
 */
const maybeFloor = absentOrNullAs(wholeNumber(1), undefined);

/** A role-play scenario or a topic to talk about. */
const scenario = v.pipe(
  wireRecord({
    id: v.string(),
    minutes: v.number(),
    level: learnerLevel,
    title: textIfAny,
    summary: textIfAny,
    vocab_set: absentOrNullAs(wireRecord({ id: v.string(), words: count, title: textIfAny }), undefined),
    floor: maybeFloor,
    max_floor: maybeFloor,
    unlocked_floor: maybeFloor,
  }),
  v.transform(({ floor, maxFloor, unlockedFloor, ...rest }) => ({
    ...rest,
    ...(floor !== undefined && {
      floors: {
        base: floor,
        max: Math.max(maxFloor ?? floor, floor),
        /** The highest floor on which the learner may start. */
        unlocked: Math.max(unlockedFloor ?? floor, floor),
      },
    }),
  })),
);
/**
 * Inferred from the output, so it has the folded floors and not the three fields of the wire.
 */
export type Scenario = v.InferOutput<typeof scenario>;
/**
 * Neither max nor unlocked is ever below base: floor 2 with unlocked_floor 1 and no max_floor
 * gives 2 for all three. Unlocked is not capped at max, so floors 2 to 3 with 5 unlocked keep the
 * 5.
 */
export type ScenarioFloors = NonNullable<Scenario['floors']>;

export const scenariosResponse = wireRecord({ recommended_id: v.string(), scenarios: v.array(scenario) });
export type ScenarioList = v.InferOutput<typeof scenariosResponse>;

/**
 * Unwraps the list, so callers get the array itself and not an object around it.
 */
export const topicsResponse = onlyMember('topics', v.array(scenario));

/**
 * Serves both the answer and the draft, so a kind added here is accepted in both.
 */
export const customScenarioKind = v.picklist(['custom', 'interview']);
export type CustomScenarioKind = v.InferOutput<typeof customScenarioKind>;

export const customScenarioResponse = wireRecord({
  id: v.string(),
  title: v.string(),
  /** The situation in the learner's own words. */
  brief: v.string(),
  ai_role: v.nullable(v.string()),
  learner_role: v.nullable(v.string()),
  level: v.nullable(learnerLevel),
  kind: absentAs(customScenarioKind, 'custom'),
  interview_style: orNull(v.picklist(INTERVIEW_STYLES)),
  created_at: v.string(),
});
export type CustomScenario = v.InferOutput<typeof customScenarioResponse>;

/**
 * One entry that does not fit the schema makes the whole list fail.
 */
export const customScenariosResponse = onlyMember('items', v.array(customScenarioResponse));

/**
 * What the learner fills in, in camel case; the service renames the keys for the wire.
 */
export type CustomScenarioDraft = {
  title: string;
  brief: string;
  aiRole?: string;
  learnerRole?: string;
  /**
   * Null is a value of its own and is sent, while undefined leaves the key out.
   */
  level?: LearnerLevel | null;
  kind?: CustomScenarioKind;
  interviewStyle?: InterviewStyle;
};
