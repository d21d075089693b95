/*
 * Supplies the fixed feedback that the mock exam hands out for writing and speaking, whatever the
 * learner sent in. The scores are functions, so a caller gets a new object and freshly chosen
 * wording on each call. The mistakes they mention match the sample transcripts, and the ids match
 * the task and questions in the section data.
 */
import type { WeakArea } from '../../../http/exam/exam.records';
import type { ModelAnswerItem, SpeakingScore } from '../../../http/exam/exam-speaking.records';
import type { WritingSection } from '../../../http/exam/exam-writing.records';
import { say } from '../../say';

/**
 * Gives the part that fixes and errors have in common, which then name the correction right and
 * fix respectively.
 */
const agreement = () => ({
  wrong: 'the number increase',
  why: say(
    'A singular subject takes a verb with -s in the present simple.',
    'Ở thì hiện tại đơn, chủ ngữ số ít đi với động từ có -s.',
  ),
});
const AGREED = 'the number increases';

/**
 * The band is the mean of the criteria: (4.5 + 5 + 4.5 + 4) / 4 = 4.5. The error has no start or
 * end yet, since gradeWriting looks for its wrong words in the learner's text and drops it when
 * they are absent. The task id has to stay equal to that of the section's task, or a rewrite would
 * not find its score.
 */
export const writingScore = (): NonNullable<WritingSection['score']> => ({
  band: 4.5,
  lo: 4,
  hi: 5,
  tasks: [
    {
      id: 't1',
      band: 4.5,
      criteria: { task: 4.5, coherence: 5, lexical: 4.5, grammar: 4 },
      oneThing: say(
        'Give an overview of the main change before you go into the details.',
        'Hãy nêu khái quát thay đổi chính trước khi đi vào chi tiết.',
      ),
      fixes: [{ ...agreement(), right: AGREED }],
      code: null,
      errors: [{ ...agreement(), fix: AGREED, start: null, end: null, type: 'grammar', grammarPoint: null }],
      sample: {
        score: 6.5,
        text: 'The chart compares the populations of two towns between 2005 and 2020. Overall, Northfield grew quickly and overtook Eastbrook, which slowly lost residents.',
      },
      rewrite: null,
      compare: null,
    },
  ],
});

/**
 * The said words occur in TRANSCRIPT and the better ones in RETAKE_TRANSCRIPT, so the retake shows
 * the advice followed. Change them together.
 */
const UPGRADE = { said: 'it have many shop', better: 'there are plenty of shops' };

/**
 * The metrics agree with one another: 236 words in 120 seconds make 118 a minute. The band is the
 * mean of the three criteria and leaves pronunciation out, as inBand says.
 */
export const speakingScore = (): SpeakingScore => ({
  band: 4.5,
  lo: 4,
  hi: 5,
  criteria: { fluency: 4.5, lexical: 4.5, grammar: 4.5 },
  oneThing: say('Add a reason and an example to each answer.', 'Mỗi câu trả lời nên có thêm một lý do và một ví dụ.'),
  upgrades: [
    {
      ...UPGRADE,
      why: say(
        'Use "there is" or "there are" to say what a place has.',
        'Để nói một nơi có những gì, hãy dùng “there is” hoặc “there are”.',
      ),
    },
  ],
  metrics: { words: 236, seconds: 120, wpm: 118 },
  pronunciation: { score: 6, accuracy: 72, samples: 2, inBand: false },
  reviewAdded: [UPGRADE],
});

/** What the sample hears in every take, and in a retake. */
export const TRANSCRIPT = 'I like my town because it is near my work and it have many shop.';
export const RETAKE_TRANSCRIPT = 'I like my town because I can walk to work, and there are plenty of shops nearby.';

/**
 * Tied to the speaking section by question id: q1 has answers at two levels, q2 has one.
 */
export const MODEL_ANSWERS: readonly ModelAnswerItem[] = [
  { questionId: 'q1', score: 6, text: 'I like it because it is quiet, and the market is only five minutes away.' },
  {
    questionId: 'q1',
    score: 7.5,
    text: "What I like most is how close everything is. I can walk to work along the river, and since I've lived there for years, I usually run into somebody I know.",
  },
  {
    questionId: 'q2',
    score: 7,
    text: "Two years ago I took the night train to the mountains with my sister. We hardly slept, but at dawn we saw the rice fields rising out of the mist. I remember it so well because it was the first trip that we'd planned by ourselves.",
  },
];

export const WEAK: WeakArea[] = [
  { id: 'R.not_given', label: 'Not Given vs False', correct: 3, total: 6 },
  { id: 'L.change_of_mind', label: 'Change of mind', correct: 5, total: 8 },
];
