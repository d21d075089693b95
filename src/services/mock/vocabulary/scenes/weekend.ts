/*
 * Describes the weekend scene, a talk between two friends without pictures or sound. Its four
 * lines together use all five expressions of WEEKEND_WORDS, and the gap and the role reuse two of
 * the lines.
 */
import { WEEKEND_WORDS } from '../data/native-words';
import { line, NO_MEDIA, sceneOf } from './pieces';
import { NATIVE_SCENES } from './wifi';

/**
 * Uses 'up for', and is the cue to which the learner replies in the role.
 */
const INVITATION = line('Alex', 'Are you up for a hike on Saturday?', 'Thứ Bảy đi leo núi không?');
/**
 * Uses 'catch up on'. It serves the role and the gap, whose parts must join to this text.
 */
const EXCUSE = line('Sam', "I'd love to, but I have to catch up on sleep.", 'Thích lắm, nhưng mình phải ngủ bù.');
/**
 * Uses two of the expressions, 'hang out' and 'check out'.
 */
const IDEA = line(
  'Alex',
  "Then let's hang out on Sunday. We could check out the new café.",
  'Vậy Chủ nhật đi chơi nhé. Mình có thể ghé xem thử quán cà phê mới.',
);
const ANSWER = line(
  'Sam',
  "Great! And after that we'll play it by ear.",
  'Hay đấy! Còn sau đó thì đến đâu hay đến đó.',
);

/**
 * The title and id come from the second native scene, so that list's order matters. Each line
 * becomes a shot of its own, with ids from 'l0' to 'l3'.
 */
export const WEEKEND_DETAIL = sceneOf(NATIVE_SCENES[1], {
  learner: 'Sam',
  question: 'When will they meet?',
  options: ['On Saturday', 'On Sunday', 'Next week'],
  right: 1,
  why: 'Sam wants to sleep on Saturday, so they meet on Sunday.',
  words: [...WEEKEND_WORDS],
  shots: [INVITATION, EXCUSE, IDEA, ANSWER].map((spoken, place) => ({ id: `l${place}`, ...NO_MEDIA, lines: [spoken] })),
  cloze: [
    {
      ...NO_MEDIA,
      lines: [EXCUSE],
      before: "I'd love to, but I have to ",
      answer: 'catch up on',
      after: ' sleep.',
      choices: ['catch up on', 'check out', 'hang out'],
      meaning: 'x_catch_up_on__do_late',
    },
  ],
  role: { ...NO_MEDIA, say: EXCUSE.text, audioUrl: null, lines: [INVITATION] },
  turn: {
    task: 'Now you invite Alex. Ask whether he wants to spend Friday evening with you.',
    prompt: 'Hi! Any plans for Friday?',
    promptAudioUrl: null,
    speaker: 'Alex',
    hint: 'Are you ___ a film? We could ___ at my place.',
    say: 'Are you up for a film? We could hang out at my place.',
    targets: ['up for', 'hang out'],
  },
});
