import * as v from 'valibot';
import { BLOCK_KINDS, CEFR_LEVELS, PATH_SKILLS } from '../../constants';
import {
  absentAs,
  count,
  filledText,
  maybeAbsent,
  orNull,
  textMap,
  textOrNull,
  wholeNumber,
  wireRecord,
} from '../transport/wire';

export const pathSkill = v.picklist(PATH_SKILLS);
export const blockKind = v.picklist(BLOCK_KINDS);
export const blockGrading = v.picklist(['machine', 'ai']);
export const pathCefr = v.picklist([...CEFR_LEVELS, 'C2']);
export const microDomain = v.picklist([
  'listening',
  'speaking',
  'reading',
  'writing',
  'grammar',
  'vocabulary',
  'pronunciation',
]);
export const microStatus = v.picklist(['new', 'learning', 'solid']);

export type PathCefr = v.InferOutput<typeof pathCefr>;
export type MicroDomain = v.InferOutput<typeof microDomain>;

export const params = textMap(v.nullable(v.union([v.string(), v.number(), v.boolean()])));

/** Why the gateway proposes something. The codes are an open set: the screens pass over those that they don't know. */
export const reason = v.object({ code: filledText, params: absentAs(params, {}) });
export type Reason = v.InferOutput<typeof reason>;

export const pathExam = v.object({ id: filledText, name: filledText, chosen: absentAs(v.boolean(), false) });

export const scaleScore = wireRecord({
  value: v.number(),
  lo: v.number(),
  hi: v.number(),
  /** The learner isn't yet where this exam's scale begins. */
  not_ready: absentAs(v.boolean(), false),
});
export type ScaleScore = v.InferOutput<typeof scaleScore>;

export const paragraph = v.object({ label: textOrNull, text: filledText });
export type Paragraph = v.InferOutput<typeof paragraph>;

export const question = wireRecord({
  /** Answers are keyed by this number, written in decimal digits. */
  n: wholeNumber(1),
  type: filledText,
  ui: v.picklist(['options', 'gap', 'match', 'label']),
  stem: textOrNull,
  options: orNull(v.array(wireRecord({ id: filledText, text: v.string(), image_url: textOrNull }))),
  word_limit: orNull(wholeNumber(1)),
});
export type Question = v.InferOutput<typeof question>;

export const exercise = v.object({
  id: filledText,
  kind: v.picklist(['choose', 'reorder', 'transform']),
  prompt: filledText,
  /** What a "choose" exercise offers. The pieces of a "reorder" exercise stand in its prompt. */
  options: absentAs(v.array(v.string()), []),
});
export type GrammarExercise = v.InferOutput<typeof exercise>;

/** What a "reorder" exercise has put in order: its options, or else the pieces of its prompt. One may hold several words. */
export const piecesOf = ({ prompt, options }: Pick<GrammarExercise, 'prompt' | 'options'>): readonly string[] =>
  options.length > 0
    ? options
    : prompt
        .split('/')
        .map((piece) => piece.trim())
        .filter((piece) => piece !== '');

export const resultItem = v.object({
  key: v.pipe(v.union([v.string(), v.number()]), v.transform(String)),
  correct: v.boolean(),
  given: textOrNull,
  answer: textOrNull,
  explain: textOrNull,
  /** Where in the answer the wrong letters stand. */
  wrong: maybeAbsent(v.array(count)),
  hint: maybeAbsent(v.nullable(v.object({ code: filledText, params: absentAs(params, {}) }))),
});
export type ResultItem = v.InferOutput<typeof resultItem>;

export const microSkillChange = v.object({ id: filledText, title: v.string(), from: microStatus, to: microStatus });
