/*
 * Builds test data for the path screens: defaults in wire form are completed with the caller's
 * fields and run through the response schemas of the http services, so a test gets parsed records.
 * The two builders for the wire return raw objects, to be nested in an overview before parsing.
 * Extra fields are spread last and replace a default whole, with no deep merge. An override that
 * doesn't fit the schema throws here, in the builder.
 */
import * as v from 'valibot';
import { skillMapResponse } from '@/services/http/home/micro-skills.records';
import { overviewResponse, todayResponse, unitResponse } from '@/services/http/path/path.records';

// Records as the gateway sends them; a test names only what matters to it.

export const stageOfWire = (fields: object = {}) => ({
  id: 's1',
  order: 1,
  title: 'First',
  cefr_from: 'A1',
  cefr_to: 'A2',
  state: 'current',
  solid: 0,
  total: 0,
  pass_ratio: 0.8,
  ...fields,
});

/** Its units are named after it and their place: "t1", "t2", … */
export const topicOfWire = (id: string, units: (string | object)[], fields: object = {}) => ({
  id,
  title: `Topic ${id}`,
  block: '',
  icon: '',
  order: 1,
  stage: 's1',
  units: units.map((unit, index) => ({
    id: `${id}${index + 1}`,
    title: `Unit ${id}${index + 1}`,
    order: index + 1,
    tier: 0,
    blocks_done: 0,
    blocks_total: 3,
    ...(typeof unit === 'string' ? { state: unit } : unit),
  })),
  ...fields,
});

/**
 * A given stages or topics list takes the place of the default one, so its entries must still be
 * in wire form, as stageOfWire and topicOfWire make them.
 */
export const overviewOf = (fields: object = {}) =>
  v.parse(overviewResponse, {
    target: 'en',
    stage: 's1',
    stages: [stageOfWire()],
    topics: [],
    session_minutes: 20,
    ...fields,
  });

/**
 * A step's id defaults to its kind, so two steps of one kind need ids of their own. { kind: 'unit'
 * } becomes the day's lesson; with id 'practice' it is extra practice.
 */
export const planOf = (steps: { kind: string; [name: string]: unknown }[], fields: object = {}) =>
  v.parse(todayResponse, {
    target: 'en',
    minutes: 20,
    done_minutes: 0,
    steps: steps.map((step) => ({ id: step.kind, minutes: 3, state: 'todo', reason: { code: 'other' }, ...step })),
    ...fields,
  });

/** Its blocks are "b1", "b2", … */
export const unitOf = (blocks: object[], unit: object = {}, next: string | null = null) =>
  v.parse(unitResponse, {
    unit: {
      id: 't1',
      title: 'Unit t1',
      topic: { id: 't', title: 'Topic t' },
      stage: 's1',
      tier: 0,
      state: 'current',
      ...unit,
    },
    blocks: blocks.map((block, index) => ({
      id: `b${index + 1}`,
      title: `Block ${index + 1}`,
      kind: 'quiz',
      minutes: 2,
      grading: 'machine',
      state: 'todo',
      ...block,
    })),
    next,
  });

/**
 * The object at the end of a tuple is spread last, so it can replace even the id, status or
 * mastery before it.
 */
export const skillMapOf = (
  skills: [id: string, status: string, mastery: number, more?: object][],
  weakest: string[] = [],
) =>
  v.parse(skillMapResponse, {
    target: 'en',
    stage: 's1',
    skills: [],
    stage_progress: { solid: 0, total: 0, ratio: 0, pass_ratio: 0.5 },
    micro_skills: skills.map(([id, status, mastery, more]) => ({
      id,
      title: `Skill ${id}`,
      domain: 'grammar',
      stage: 's1',
      status,
      mastery,
      attempts: 0,
      ...more,
    })),
    weakest,
  });
