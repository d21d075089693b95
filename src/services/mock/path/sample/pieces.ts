/** Picks the wording for the language of the app. Everything in the target language is written once, without it. */
export type Say = (en: string, vi: string) => string;

export const EXAM = { id: 'ielts', name: 'IELTS', chosen: false };

type AnswerKey = { answer: string; accepted: string[]; explain: string; micro_skills: string[] };
export type AnswerKeys = Readonly<Record<string, AnswerKey>>;

/** `answers`: the main one, then other forms that count as right. */
export const key = (microSkill: string, [answer, ...accepted]: [string, ...string[]], explain: string): AnswerKey => ({
  answer,
  accepted,
  explain,
  micro_skills: [microSkill],
});

export const choice = (stem: string, texts: [string, string, string]) => ({
  type: 'multiple_choice',
  ui: 'options',
  stem,
  options: texts.map((text, index) => ({ id: 'ABC'.charAt(index), text, image_url: null })),
  word_limit: null,
});

export const gap = (stem: string, wordLimit: 1 | 2, type = 'sentence_completion') => ({
  type,
  ui: 'gap',
  stem,
  options: null,
  word_limit: wordLimit,
});

/** Questions are written beside their keys and numbered here, so that the two can't drift apart. */
export function questionSet(...entries: [ReturnType<typeof choice | typeof gap>, AnswerKey][]) {
  const keys: AnswerKeys = Object.fromEntries(entries.map(([, answer], index) => [index + 1, answer]));
  return { questions: entries.map(([question], index) => ({ n: index + 1, ...question })), keys };
}

/** A block as the gateway sends it. */
export type SampleBlock = {
  id: string;
  unit: string;
  kind: string;
  title: string;
  minutes: number;
  skill: string | null;
  grading: 'machine' | 'ai';
  micro_skills: string[];
  layer: { exam: string; chosen: boolean; section: string; note: string } | null;
  optional?: boolean;
  [kindField: string]: unknown;
};

type BlockFields = Pick<SampleBlock, 'kind' | 'title' | 'minutes' | 'micro_skills'> & Partial<SampleBlock>;

/** Fills in what most blocks have in common. A block is named after its kind unless it says otherwise. */
export const blocksOf = (unit: string, blocks: BlockFields[]): SampleBlock[] =>
  blocks.map((block) => ({ id: block.kind, unit, skill: null, grading: 'machine', layer: null, ...block }));

export const line = (speaker: string, text: string) => ({ speaker, text, audio_url: null });
