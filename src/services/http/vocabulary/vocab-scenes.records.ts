import * as v from 'valibot';
import { SCENE_ACTS } from '../../constants';
import { absentAs, count, onlyMember, textMap, textOrNull, wholeNumber, wireRecord } from '../transport/wire';
import { vocabWord } from './vocab.records';

const text = v.string();
const texts = v.array(text);
const nullableText = v.nullable(text);
const countOrZero = absentAs(count, 0);

// Acts that this version of the app doesn't know are left out, and cost nothing else.
export const sceneProgress = wireRecord({
  acts: absentAs(
    v.object(v.entriesFromList(SCENE_ACTS, v.optional(v.object({ at: text, score: v.nullable(v.number()) })))),
    {},
  ),
  done: countOrZero,
  total: countOrZero,
  next: v.pipe(
    textOrNull,
    v.transform((next) => SCENE_ACTS.find((act) => act === next) ?? null),
  ),
  word_index: countOrZero,
  finished: absentAs(v.boolean(), false),
});
export type SceneProgressRecord = v.InferOutput<typeof sceneProgress>;

const progressSoFar = absentAs(sceneProgress, {});

export const scenesResponse = onlyMember(
  'items',
  v.array(
    wireRecord({
      id: text,
      title: nullableText,
      intro: nullableText,
      level: countOrZero,
      words: wholeNumber(),
      learned: wholeNumber(),
      cover_url: textOrNull,
      progress: progressSoFar,
    }),
  ),
);
export type SceneListItem = v.InferOutput<typeof scenesResponse>[number];

const media = {
  video_url: nullableText,
  image_url: textOrNull,
  /** Each speaker's face as [x, y, width, height], in fractions of the picture. */
  faces: absentAs(textMap(v.strictTuple([v.number(), v.number(), v.number(), v.number()])), {}),
};

const sceneLine = wireRecord({
  speaker: text,
  text,
  gloss: nullableText,
  audio_url: textOrNull,
  /** The scene's words in this line: their ids, and their forms here. */
  marks: v.pipe(
    v.optional(v.array(v.object({ word: text, text }))),
    v.transform((marks) => (marks?.length ? marks : undefined)),
  ),
});
export type SceneLine = v.InferOutput<typeof sceneLine>;

const sceneShot = wireRecord({ id: text, ...media, lines: v.array(sceneLine) });
export type SceneShot = v.InferOutput<typeof sceneShot>;

const sceneCloze = wireRecord({
  ...media,
  lines: absentAs(v.array(sceneLine), []),
  before: text,
  answer: text,
  after: text,
  choices: texts,
  meaning: nullableText,
});
export type SceneCloze = v.InferOutput<typeof sceneCloze>;

const sceneRole = wireRecord({
  ...media,
  say: text,
  audio_url: textOrNull,
  lines: absentAs(v.array(sceneLine), []),
});

const sceneTurn = wireRecord({
  task: nullableText,
  prompt: nullableText,
  prompt_audio_url: textOrNull,
  speaker: nullableText,
  hint: text,
  /** A sample answer. */
  say: text,
  /** Words that the answer should use. */
  targets: texts,
});

/** A unit of the learning path that shares words with the scene. */
const sceneUnit = wireRecord({ unit: text, title: text, in_scene: count, words: count, done: v.boolean() });
export type SceneUnitLink = v.InferOutput<typeof sceneUnit>;

const sceneWords = v.array(v.object({ id: text, text }));

export const sceneResponse = wireRecord({
  id: text,
  title: nullableText,
  intro: textOrNull,
  cover_url: textOrNull,
  progress: progressSoFar,
  units: absentAs(v.array(sceneUnit), []),
  /** Asked before watching; `why` explains the right answer. */
  question: nullableText,
  why: nullableText,
  /** Name of the next scene. */
  next: nullableText,
  options: texts,
  /** Place of the right answer in `options`. */
  right: wholeNumber(),
  scenario_id: nullableText,
  new_words: sceneWords,
  review_words: absentAs(sceneWords, []),
  /** The speaker whose part the learner takes. */
  learner: textOrNull,
  words: absentAs(v.array(vocabWord), []),
  shots: v.array(sceneShot),
  cloze: v.array(sceneCloze),
  role: sceneRole,
  turn: sceneTurn,
});
export type SceneDetail = v.InferOutput<typeof sceneResponse>;

const film = wireRecord({
  id: text,
  title: nullableText,
  intro: nullableText,
  cover_url: nullableText,
  /** Which of the words in question are heard in it. */
  words: texts,
  progress: sceneProgress,
});

const appearance = wireRecord({
  scene: text,
  title: nullableText,
  shot: nullableText,
  speaker: nullableText,
  text: nullableText,
  image_url: nullableText,
  watched: v.boolean(),
});
export type WordAppearance = v.InferOutput<typeof appearance>;

export const filmsForWordsResponse = v.object({ films: v.array(film), words: textMap(v.array(appearance)) });
export type FilmsForWords = v.InferOutput<typeof filmsForWordsResponse>;
