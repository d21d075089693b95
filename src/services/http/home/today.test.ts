/*
 * Checks how the plan of the day is read and how the suggestion is reported as seen. The cases
 * that load a plan share a base plan and one GET request, and add the members they are about.
 * Together they show that an unreadable step is merely dropped, while a week of the wrong length
 * fails the whole answer.
 */
import { testCalls } from '../testing';
import { createHttpToday } from './today';

/**
 * The schema wants exactly seven days, so the base plan needs a full week.
 */
const week = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'].map((day) => ({ day, minutes: 0 }));
const plan = { name: 'Lan', week, lessons: [{ kind: 'lab', status: 'current', minutes: 4 }] };
const request = { method: 'GET', path: '/v1/today' } as const;
/**
 * Spread before a step's own members, so that a later `minutes: -1` wins over the 5.
 */
const next = { status: 'upcoming', minutes: 5 };

testCalls('today', createHttpToday, [
  {
    name: 'loads a plan in its older form',
    // There are no steps here: lessons alone carry the plan, and absent optional members add
    // nothing to the expected record.
    call: (today) => today.today(),
    request,
    answer: { ...plan, today_index: 0, target: '' },
    record: { ...plan, todayIndex: 0 },
  },
  {
    name: 'loads a plan of steps, without those that it does not know',
    // Two of the seven steps fall out: "karaoke" is no known kind, and the listening step has
    // minutes below 0. brokenAs turns each into null and the filter removes it, so the other five
    // keep their order.
    call: (today) => today.today(),
    request,
    answer: {
      ...plan,
      today_index: 6,
      minutes_left: 12,
      target: 'fr',
      track: 'core',
      steps: [
        { kind: 'review', ...next, count: 7 },
        { kind: 'karaoke', ...next },
        { kind: 'vocab', ...next, set_id: 's1', title: null, words: 8, tier: 0 },
        { kind: 'listening', ...next, minutes: -1 },
        { kind: 'lab', ...next },
        { kind: 'conversation', ...next, scenario_id: 'c1', scaffolded: true, vocab_set: null, words: 0 },
        { kind: 'summary', ...next, set_id: null },
      ],
      vocab_paused: null,
      tier_progress: { tier: 0, id: 'a', learned: 1, words: 500, unit: 'word' },
      placement_suggestion: 'easy',
    },
    record: {
      ...plan,
      todayIndex: 6,
      minutesLeft: 12,
      target: 'fr',
      track: 'core',
      steps: [
        { kind: 'review', ...next, count: 7 },
        { kind: 'vocab', ...next, setId: 's1', title: null, words: 8, tier: 0 },
        { kind: 'lab', ...next },
        { kind: 'conversation', ...next, scenarioId: 'c1', scaffolded: true, vocabSet: null, words: 0 },
        { kind: 'summary', ...next, setId: null },
      ],
      vocabPaused: null,
      tierProgress: { tier: 0, id: 'a', learned: 1, words: 500, unit: 'word' },
      placementSuggestion: 'easy',
    },
  },
  {
    name: 'keeps an empty list of steps',
    // An empty list must stay a list, because a plan without steps would look like one in the
    // older form.
    call: async (today) => (await today.today()).steps,
    request,
    answer: { ...plan, today_index: 0, steps: [] },
    record: [],
  },
  {
    name: 'refuses a week of six days',
    call: (today) => today.today(),
    request,
    answer: { ...plan, today_index: 0, week: week.slice(1) },
    fails: 'bad_response',
  },
  {
    name: 'reports the suggestion seen',
    // The service passes null where other calls pass a schema, and the call then resolves to
    // undefined.
    call: (today) => today.placementSuggestionSeen(),
    request: { method: 'POST', path: '/v1/today/placement-suggestion/seen', body: {} },
    record: undefined,
  },
]);
