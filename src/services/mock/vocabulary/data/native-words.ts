/*
 * Builds complete vocabulary records for spoken expressions from a short description of each. The
 * helper `expression` adds the fields that expressions share and hands the result to `entry`,
 * which also builds the plain words. The first list holds expressions that already have a stage,
 * and the wifi scene picks from it by position. The second has a null stage throughout, and the
 * weekend scene teaches all of it.
 */
import type { VocabExpr, VocabWord } from '../../../http/vocabulary/vocab.records';
import { entry, INTERVALS } from './entry';

/**
 * What has to be written out for an expression. `expression` derives or defaults everything else,
 * so a field belongs here when it differs from one expression to the next.
 */
type Expression = Pick<VocabWord, 'id' | 'text' | 'stage' | 'examples'> & {
  /**
   * The four picked fields have no default in `expression`, so leaving one out is a type error.
   * Any other field of the record may be given to override its default.
   */
  expr: Pick<VocabExpr, 'group' | 'register' | 'level' | 'stiff'> & Partial<VocabExpr>;
  /**
   * The first two are display texts for the codes in `expr.group` and `expr.register`. The hint
   * may be left out and then becomes null.
   */
  labels: [group: string, register: string, registerHint?: string];
};

/**
 * `more` carries the stage and the examples through unchanged, and the id doubles as the concept.
 * The caller's `expr` is spread after the defaults, so what it gives wins: "find out" sets
 * `particle` to 'out' and `separable` to false, but keeps `split` null and `confusable` empty.
 * Spreading it first would let the defaults erase those values.
 */
const expression = ({ id, text, expr, labels: [group, register, registerHint], ...more }: Expression) =>
  entry(id, text, null, {
    ...more,
    kind: 'expr',
    concept: id,
    nextS: INTERVALS,
    expr: {
      variety: ['en-US'],
      particle: null,
      separable: null,
      split: null,
      confusable: [],
      heardAs: [],
      freshUntil: null,
      ...expr,
    },
    exprText: { group, register, registerHint: registerHint ?? null, note: null },
  });

/**
 * The order counts: the wifi scene takes places 0 and 2, and the tuple type makes both indexes
 * certain to exist. `confusable` refers to another expression by its id, here the second one. Two
 * are phrasal and one is casual, the totals that NATIVE_OVERVIEW states by hand.
 */
export const NATIVE_WORDS: readonly [VocabWord, VocabWord, VocabWord] = [
  expression({
    id: 'x_figure_out__understand',
    text: 'figure out',
    stage: 'seen',
    examples: ["I can't figure out the wifi password.", "Don't worry, we'll figure it out."],
    expr: {
      group: 'phrasal',
      register: 'neutral',
      level: 2,
      particle: 'out',
      separable: true,
      split: 'We can figure it out together.',
      stiff: 'I am unable to determine the wifi password.',
      confusable: ['x_find_out__learn'],
    },
    labels: ['Phrasal verbs', 'Neutral', 'Fine with friends and at work.'],
  }),
  expression({
    id: 'x_find_out__learn',
    text: 'find out',
    stage: 'said',
    examples: ["Let's find out when the café opens.", 'How did you find out?'],
    expr: {
      group: 'phrasal',
      register: 'neutral',
      level: 1,
      particle: 'out',
      separable: false,
      stiff: 'Let us discover when the café opens.',
    },
    labels: ['Phrasal verbs', 'Neutral'],
  }),
  expression({
    id: 'x_no_worries__its_fine',
    text: 'no worries',
    stage: 'recognized',
    examples: ['No worries, it happens to everyone.', "You're late? No worries."],
    expr: { group: 'casual', register: 'casual', level: 0, stiff: 'There is no need for concern.' },
    labels: ['Casual talk', 'Casual', 'For friends and colleagues, not for a formal letter.'],
  }),
];

/** What the friends say as they plan their weekend. */
export const WEEKEND_WORDS: readonly VocabWord[] = [
  expression({
    id: 'x_up_for__willing',
    text: 'up for',
    stage: null,
    examples: ['Are you up for a hike on Saturday?', "I'm up for anything."],
    expr: { group: 'casual', register: 'casual', level: 2, stiff: 'Would you be willing to go on a hike?' },
    labels: ['Casual talk', 'Casual'],
  }),
  expression({
    id: 'x_catch_up_on__do_late',
    text: 'catch up on',
    stage: null,
    examples: ['I have to catch up on sleep.', "Let's catch up on our emails."],
    expr: { group: 'phrasal', register: 'neutral', level: 2, stiff: 'I must make up for lost sleep.' },
    labels: ['Phrasal verbs', 'Neutral'],
  }),
  expression({
    id: 'x_hang_out__together',
    text: 'hang out',
    stage: null,
    examples: ["Let's hang out on Sunday.", 'We often hang out after work.'],
    expr: { group: 'phrasal', register: 'casual', level: 1, particle: 'out', stiff: 'Let us spend Sunday together.' },
    labels: ['Phrasal verbs', 'Casual', 'For friends, not for a meeting at work.'],
  }),
  expression({
    id: 'x_check_out__look_at',
    text: 'check out',
    stage: null,
    examples: ['We could check out the new café.', 'Check out this photo!'],
    expr: { group: 'phrasal', register: 'casual', level: 2, particle: 'out', stiff: 'We could visit the new café.' },
    labels: ['Phrasal verbs', 'Casual'],
  }),
  expression({
    id: 'x_play_it_by_ear__decide_later',
    text: 'play it by ear',
    stage: null,
    examples: ["Let's play it by ear.", "I have no plans. I'll play it by ear."],
    expr: { group: 'casual', register: 'neutral', level: 3, stiff: 'Let us decide at that time.' },
    labels: ['Casual talk', 'Neutral'],
  }),
];
