/*
 * Provides the parts from which the scenes are assembled. `sceneOf` puts the lesson over its
 * defaults, then derives `newWords` and resets each word's stage to null, so a lesson can't
 * override those two.
 */
import type {
  SceneDetail,
  SceneLine,
  SceneListItem,
  SceneProgressRecord,
} from '../../../http/vocabulary/vocab-scenes.records';

/**
 * Shared by all scenes, along with its `acts` object, so copy it before changing anything.
 */
export const NO_SCENE_PROGRESS: SceneProgressRecord = {
  acts: {},
  done: 0,
  total: 0,
  next: null,
  wordIndex: 0,
  finished: false,
};

/**
 * Spread this first and set the real address after it.
 */
export const NO_MEDIA = { videoUrl: null, imageUrl: null, faces: {} };

export const line = (speaker: string, text: string, gloss: string | null = null): SceneLine => ({
  speaker,
  text,
  gloss,
  audioUrl: null,
  marks: undefined,
});

/**
 * What each lesson must supply, having no default in `sceneOf`.
 */
type Lesson = Pick<
  SceneDetail,
  'question' | 'options' | 'right' | 'why' | 'words' | 'shots' | 'cloze' | 'role' | 'turn'
>;

/** The scene behind an item of a list. Its words are all new. */
export const sceneOf = (
  { id, title, intro, coverUrl }: SceneListItem,
  lesson: Lesson & Partial<SceneDetail>,
): SceneDetail => ({
  id,
  title,
  intro,
  coverUrl,
  progress: NO_SCENE_PROGRESS,
  units: [],
  next: null,
  scenarioId: null,
  reviewWords: [],
  learner: null,
  ...lesson,
  newWords: lesson.words.map((word) => ({ id: word.id, text: word.text })),
  words: lesson.words.map((word) => ({ ...word, stage: null })),
});
