import type { VocabExpr, VocabWord } from '../../../http/vocabulary/vocab.records';
import { entry, INTERVALS } from './entry';

type Expression = Pick<VocabWord, 'id' | 'text' | 'stage' | 'examples'> & {
  expr: Pick<VocabExpr, 'group' | 'register' | 'level' | 'stiff'> & Partial<VocabExpr>;
  labels: [group: string, register: string, registerHint?: string];
};

const expression = ({ id, text, expr, labels: [group, register, registerHint], ...more }: Expression) =>
  entry(id, text, null, '', {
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
