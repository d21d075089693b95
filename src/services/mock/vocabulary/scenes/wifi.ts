/*
 * Describes the wifi scene, and holds the list and the overview for all native scenes. The weekend
 * scene takes its item from this list, while the service combines the overview with the number of
 * scenes finished so far. The lesson is a talk of three lines that uses two of the native
 * expressions.
 */
import type { NativeOverview } from '../../../http/vocabulary/vocab.records';
import type { SceneListItem } from '../../../http/vocabulary/vocab-scenes.records';
import { NATIVE_WORDS } from '../data/native-words';
import { line, NO_MEDIA, NO_SCENE_PROGRESS, sceneOf } from './pieces';

/**
 * The totals are written by hand and have to follow the data: two phrasal expressions and one
 * casual in NATIVE_WORDS, and two scenes in NATIVE_SCENES. `done` is a starting value that
 * `native` replaces on each call.
 */
export const NATIVE_OVERVIEW: NativeOverview = {
  available: true,
  groups: [
    { id: 'phrasal', label: 'Phrasal verbs', total: 2, started: 2, learned: 0 },
    { id: 'casual', label: 'Casual talk', total: 1, started: 1, learned: 0 },
  ],
  scenes: { total: 2, done: 0 },
  due: 0,
};

const UNTOUCHED = { learned: 0, coverUrl: null, progress: NO_SCENE_PROGRESS };

/**
 * The position ties each item to its lesson: 0 is the wifi scene and 1 the weekend. `words` must
 * match the number of words in that lesson, here 2 and 5.
 */
export const NATIVE_SCENES: readonly [SceneListItem, SceneListItem] = [
  {
    id: 'n_mock_wifi',
    title: 'The wifi password',
    intro: 'It is Sam’s first day at the office.',
    level: 1,
    words: 2,
    ...UNTOUCHED,
  },
  { id: 'n_mock_weekend', title: 'Plans for the weekend', intro: null, level: 2, words: 5, ...UNTOUCHED },
];

/**
 * Holds 'figure out', and is used again for the gap and the role.
 */
const TROUBLE = line('Sam', "I can't figure out the wifi password.", 'Mình không tìm ra mật khẩu wifi.');
/**
 * Holds 'no worries', and gives the answer to the question: the fridge, which is option 1 counted
 * from zero.
 */
const HELP = line('Alex', "No worries, it's on the fridge.", 'Không sao đâu, nó ở trên tủ lạnh.');
const THANKS = line('Sam', 'Great, thanks a lot!', 'Hay quá, cảm ơn nhiều!');

/**
 * Takes 'figure out' and 'no worries' but not 'find out', which nobody says in this talk.
 */
export const WIFI_DETAIL = sceneOf(NATIVE_SCENES[0], {
  learner: 'Sam',
  question: 'Where is the password?',
  options: ['On the desk', 'On the fridge', 'In an email'],
  right: 1,
  why: 'Alex says that it is on the fridge.',
  words: [NATIVE_WORDS[0], NATIVE_WORDS[2]],
  shots: [TROUBLE, HELP, THANKS].map((spoken, place) => ({ id: `l${place}`, ...NO_MEDIA, lines: [spoken] })),
  cloze: [
    {
      ...NO_MEDIA,
      lines: [TROUBLE],
      before: "I can't ",
      answer: 'figure out',
      after: ' the wifi password.',
      choices: ['give up', 'figure out', 'look after'],
      meaning: 'x_figure_out__understand',
    },
  ],
  role: { ...NO_MEDIA, say: TROUBLE.text, audioUrl: null, lines: [TROUBLE] },
  turn: {
    task: 'Now Alex needs help. Tell him that you will find a way.',
    prompt: "The printer doesn't work. What can we do?",
    promptAudioUrl: null,
    speaker: 'Alex',
    hint: "___, we'll ___ the problem.",
    say: "No worries, we'll figure out the problem.",
    targets: ['no worries', 'figure out'],
  },
});
