/*
 * Describes the café scene, a video clip with a single line, as a list item and as the full lesson
 * built from it. The order for a coffee runs through all of it: it is heard in the shot, completed
 * in the gap and spoken in the role.
 */
import { assetAddress } from '@/platform/asset-address';
import type { SceneListItem } from '../../../http/vocabulary/vocab-scenes.records';
import { VOCAB_WORDS } from '../data/words';
import clip from './media/cafe.webm';
import { line, NO_MEDIA, NO_SCENE_PROGRESS, sceneOf } from './pieces';

/**
 * The spread comes first, so that the clip's address replaces the null `videoUrl`.
 */
const CLIP = { ...NO_MEDIA, videoUrl: assetAddress(clip) };
/**
 * Shared by the shot and the role, so the learner repeats exactly what was heard.
 */
const ORDER = "I'd like a coffee, please.";

/**
 * `words` has to equal the number of words in the detail below.
 */
export const SCENE_SUMMARY: SceneListItem = {
  id: 'mock_scene',
  title: 'At the café',
  intro: null,
  level: 0,
  words: 1,
  learned: 0,
  coverUrl: null,
  progress: NO_SCENE_PROGRESS,
};

/**
 * `right` counts from zero, so 1 is 'A coffee'. The clip plays the sentence of the gap, so the gap
 * has no lines.
 */
export const SCENE_DETAIL = sceneOf(SCENE_SUMMARY, {
  question: 'What does Sam order?',
  options: ['A tea', 'A coffee'],
  right: 1,
  why: 'Sam asks for a coffee.',
  words: [VOCAB_WORDS[0]],
  shots: [{ id: 'a', ...CLIP, lines: [line('Sam', ORDER, 'Cho tôi một ly cà phê.')] }],
  cloze: [
    {
      ...CLIP,
      lines: [],
      before: "I'd like a ",
      answer: 'coffee',
      after: ', please.',
      choices: ['coffee', 'juice'],
      meaning: null,
    },
  ],
  role: { ...CLIP, say: ORDER, audioUrl: null, lines: [] },
  turn: {
    task: 'This time you take your drink with you.',
    prompt: 'Good morning! What can I get you?',
    promptAudioUrl: null,
    speaker: null,
    hint: "I'd like a ___ to go, please.",
    say: "I'd like a coffee to go, please.",
    targets: ['coffee'],
  },
});
