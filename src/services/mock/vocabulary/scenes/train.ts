/*
 * Describes the film, a scene told in still pictures with voices. Pictures and spoken lines are
 * defined once and then used in the shots, the gap and the role, so these show the same moment and
 * text. The service also searches the lines of the shots to tell where a word occurs, so each word
 * taught has to be spoken in one of them.
 */
import { assetAddress } from '@/platform/asset-address';
import type { SceneListItem, SceneShot } from '../../../http/vocabulary/vocab-scenes.records';
import { FILM_WORDS } from '../data/words';
import compartment from './media/compartment.png';
import platform from './media/platform.png';
import window from './media/window.png';
import { line, NO_SCENE_PROGRESS, sceneOf } from './pieces';

/**
 * Keeps a picture together with the faces in it, so that whatever spreads the result gets the two
 * that belong together.
 */
const still = (picture: number, faces: SceneShot['faces']) => ({
  videoUrl: null,
  imageUrl: assetAddress(picture),
  faces,
});

/**
 * Also serves as the film's cover. Mia isn't in this picture, so it names Sam's face alone.
 */
const PLATFORM = still(platform, { Sam: [0.24, 0.44, 0.12, 0.22] });
const COMPARTMENT = still(compartment, { Mia: [0.14, 0.48, 0.14, 0.26], Sam: [0.72, 0.48, 0.14, 0.26] });
const WINDOW = still(window, { Mia: [0.2, 0.52, 0.16, 0.3], Sam: [0.64, 0.52, 0.16, 0.3] });

/**
 * Holds 'my name is'. It is also the cue before the learner's part in the role.
 */
const GREETING = line('Mia', 'Hello! My name is Mia.', 'Xin chào! Mình tên là Mia.');
const ANSWER = line('Sam', "Hi, Mia. I'm from Hanoi.", 'Chào Mia. Mình đến từ Hà Nội.');
/**
 * Holds 'nice to meet you', and the gap is cut from it: the three parts there must join to exactly
 * this text. Without a gloss, it has no translation in Vietnamese either.
 */
const WELCOME = line('Mia', 'Nice to meet you, Sam.');

export const FILM_SUMMARY: SceneListItem = {
  id: 'night_train',
  title: 'The night train',
  intro: 'Sam catches the last train, and finds somebody to talk to.',
  level: 0,
  words: 3,
  learned: 0,
  coverUrl: PLATFORM.imageUrl,
  progress: NO_SCENE_PROGRESS,
};

/**
 * `learner` and `units` replace the empty defaults of `sceneOf`. The first shot has no lines, so
 * the search for a word passes over it and starts to match at shot '05'.
 */
export const FILM_DETAIL = sceneOf(FILM_SUMMARY, {
  learner: 'Sam',
  question: 'Where is Sam from?',
  options: ['Hanoi', 'London', 'Da Nang'],
  right: 0,
  why: 'Sam says: “I’m from Hanoi.”',
  units: [
    { unit: 'ordinals_1', title: 'First, second, third', inScene: 1, words: 2, done: false },
    { unit: 'num_11_20', title: 'Numbers 11 to 20', inScene: 2, words: 4, done: false },
  ],
  words: [...FILM_WORDS],
  shots: [
    { id: '01', ...PLATFORM, lines: [] },
    { id: '05', ...COMPARTMENT, lines: [GREETING, ANSWER] },
    { id: '06', ...WINDOW, lines: [WELCOME, line('Sam', 'You too. Look, the sea!')] },
  ],
  cloze: [
    {
      ...WINDOW,
      lines: [WELCOME],
      before: 'Nice to ',
      answer: 'meet',
      after: ' you, Sam.',
      choices: ['see', 'meet', 'know'],
      meaning: null,
    },
  ],
  role: { ...COMPARTMENT, say: ANSWER.text, audioUrl: null, lines: [GREETING] },
  turn: {
    task: 'Another passenger comes in. Tell him who you are.',
    prompt: "Good evening! I'm Ben. And you?",
    promptAudioUrl: null,
    speaker: 'Ben',
    hint: "My name is ___. I'm from ___.",
    say: "My name is Linh. I'm from Hue.",
    targets: ['my name is', "i'm from"],
  },
});
