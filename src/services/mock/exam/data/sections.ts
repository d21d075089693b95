/*
 * Builds the sections of the mock exam and keeps the spoken lines and answer keys that belong to
 * them. Small builders fill in the fields that sections of a skill share, and SECTIONS combines
 * them with content, one function per section name. A new section comes out open, with no draft,
 * score or review, and without the lines or answers. Those are added by grading, which finds them
 * by section key and question number, so numbers and keys must stay in step.
 */
import type { ExamSkill } from '../../../constants';
import type { ExamSection } from '../../../http/exam/exam-attempt.records';
import type { ExamQuestion, ListeningPart, ReadingPassage } from '../../../http/exam/exam-questions.records';
import type { SpeakingPart, SpeakingQuestion } from '../../../http/exam/exam-speaking.records';
import type { WritingTask } from '../../../http/exam/exam-writing.records';
import { DIAGRAM_FIGURE, MAP_FIGURE, WRITING_MAP_FIGURE } from './figures';

/**
 * The caller corrects himself, so the first detail heard is the trap: the twelfth becomes the
 * fourteenth and the usual single room becomes a double. Lines are fetched by their index, so
 * their order matters.
 */
export const LISTENING_LINES = [
  { voice: 'gb_f1', text: 'Good morning, Harbour Hotel. May I have your surname, and which room would you like?' },
  { voice: 'gb_m1', text: "It's Marsh, M, A, R, S, H. I usually take a single room, but this time I need a double." },
  { voice: 'gb_f1', text: "A double room for Mr Marsh. And you're arriving on the twelfth of June?" },
  { voice: 'gb_m1', text: "No, my plans have changed. I'm now arriving on the fourteenth of June." },
];

/**
 * The two answers lie in the corners that MAP_FIGURE marks A (top left) and C (bottom left).
 */
export const MAP_LINES = [
  { voice: 'au_f1', text: "Welcome to Willow Lane Garden. We're at the main gate, at the bottom of your map." },
  { voice: 'au_f1', text: 'The tea room is beyond the pond. It is the building in the top left-hand corner.' },
  { voice: 'au_m1', text: 'And the herb garden? Is that on the right as we go in?' },
  { voice: 'au_f1', text: "It used to be, but we've moved it. You'll find it in the bottom left-hand corner." },
];

/** By question number. */
type AnswerKey = Readonly<Record<number, string>>;

/** By section key. */
export const ANSWERS: Readonly<Record<string, AnswerKey>> = {
  listening: { 1: 'marsh', 2: '14 june', 3: 'B' },
  reading: { 1: 'true', 2: 'not_given', 3: 'true' },
};

/** By item and section key. */
export const FIGURE_ANSWERS: Readonly<Record<string, AnswerKey>> = {
  'l.02:listening': { 1: 'A', 2: 'C' },
  'r.02:reading': { 1: 'gutter', 2: 'sand filter', 3: 'storage tank' },
};

/**
 * The type parameter keeps the literal skill, which lets the spread results below fit the right
 * member of ExamSection.
 */
function opened<Skill extends ExamSkill>(skill: Skill, minutes: number) {
  // No deadline is set here. The tests show a mock receiving them one section at a time, once the
  // section before it is handed in.
  const clock = { minutes, deadlineAt: null, pausable: false, activeS: 0, late: false };
  // The key is the skill and not the name in SECTIONS, so listening and listeningMap both have the
  // key "listening". That is why FIGURE_ANSWERS puts the item id in front.
  return { key: skill, skill, status: 'open' as const, ...clock, draft: null, score: null };
}

/**
 * The fields in more come last and replace the defaults.
 */
function question(n: number, type: string, stem: string, more: Partial<ExamQuestion> = {}): ExamQuestion {
  return { n, type, stem, options: [], wordLimit: null, ...more };
}

/**
 * The type leaves lines out so that a part can't bring its own: they stay null until gradeAnswers
 * reveals them, and until then lineCount tells how many there are.
 */
function listening(part: Omit<ListeningPart, 'lines'>): ExamSection {
  return { ...opened('listening', 10), parts: [{ ...part, lines: null }], review: null };
}

function reading(minutes: number, passage: Omit<ReadingPassage, 'id'>): ExamSection {
  return { ...opened('reading', minutes), passages: [{ id: 'P1', ...passage }], review: null };
}

/**
 * The task id "t1" is the one that writingScore uses, which ties the score to the task.
 */
function writing(minutes: number, task: Pick<WritingTask, 'prompt' | 'chart' | 'figure'>): ExamSection {
  const tasks = [{ id: 't1', kind: 'task1_chart', minWords: 150, weight: 1, text: null, ...task }];
  return { ...opened('writing', minutes), tasks };
}

/**
 * The clock gets 0 minutes here; the time to prepare and talk is set on the questions instead.
 */
function speaking(parts: SpeakingPart[]): ExamSection {
  return { ...opened('speaking', 0), parts, retake: null, modelAnswers: [] };
}

/**
 * With the defaults a question has no transcript yet and counts as written by hand, not generated.
 */
export function speakingQuestion(id: string, text: string, more: Partial<SpeakingQuestion> = {}): SpeakingQuestion {
  return { id, text, bullets: [], prepS: 0, talkS: 0, transcript: null, seconds: 0, generated: false, ...more };
}

const FORM = 'form_note_table_flowchart_completion';
const VERDICTS = [
  { id: 'true', text: 'TRUE' },
  { id: 'false', text: 'FALSE' },
  { id: 'not_given', text: 'NOT GIVEN' },
];

/**
 * Functions and not ready objects, so that two attempts don't share a section. The figures and
 * VERDICTS are still shared between them and must not be changed in place. There is no type
 * annotation, because SectionName is read from the keys.
 */
export const SECTIONS = {
  listening: () =>
    listening({
      id: 'p1',
      title: 'Part 1',
      lineCount: LISTENING_LINES.length,
      questions: [
        question(1, FORM, 'Surname: ______', { wordLimit: 2 }),
        question(2, FORM, 'Date of arrival (such as 3 May): ______', { wordLimit: 2 }),
        question(3, 'multiple_choice', 'Which room does the caller book?', {
          options: [
            { id: 'A', text: 'A single room' },
            { id: 'B', text: 'A double room' },
          ],
        }),
      ],
    }),

  // The figure also decides which lines are revealed: gradeAnswers gives MAP_LINES to a part that
  // has one. lineAudio goes by the item id "l.02" instead, so the two have to agree.
  listeningMap: () =>
    listening({
      id: 'p2',
      title: 'A tour of the garden',
      figure: MAP_FIGURE,
      lineCount: MAP_LINES.length,
      questions: [
        question(1, 'plan_map_diagram_label', 'Tea room'),
        question(2, 'plan_map_diagram_label', 'Herb garden'),
      ],
    }),

  // Numbers come from the order of the stems. Paragraph A bears out the first and B the third,
  // while the price of honey is not mentioned, hence "not_given" for the second.
  reading: () =>
    reading(20, {
      title: 'Bees in the city',
      paragraphs: [
        {
          label: 'A',
          text: 'Twenty years ago, few people kept bees in large cities. Today there are hives on the roofs of schools, hotels and offices, and their number grows every year. Parks and balconies offer flowers from early spring until late autumn.',
        },
        {
          label: 'B',
          text: 'Not everyone welcomes the change. Honey bees visit the same flowers as wild bees, and where hives stand close together the wild ones find less to eat. Scientists therefore advise planting more flowers before any new hive is set up.',
        },
      ],
      questions: [
        'Keeping bees in cities has become more common.',
        'Honey from cities costs more than honey from the countryside.',
        'Honey bees and wild bees compete for food.',
      ].map((stem, index) => question(index + 1, 'true_false_not_given', stem, { options: VERDICTS })),
    }),

  // The limits 1, 2, 2 fit "gutter", "sand filter" and "storage tank". The labels l1 to l3 are the
  // ids in DIAGRAM_FIGURE, and with an empty stem they are all that tells the learner which gap is
  // meant.
  readingDiagram: () =>
    reading(10, {
      title: 'Collecting rainwater',
      figure: DIAGRAM_FIGURE,
      paragraphs: [
        {
          label: null,
          text: 'Rain that falls on the roof runs into a gutter along its edge. From there a pipe takes it down to a sand filter, which holds back leaves and dust. The clean water then drips into a storage tank, where it stays cool until it is needed in the garden.',
        },
      ],
      questions: [1, 2, 2].map((wordLimit, index) =>
        question(index + 1, 'diagram_label_completion', '', { label: `l${index + 1}`, wordLimit }),
      ),
    }),

  // Northfield is still behind in 2010 (18 to 19) and ahead in 2020 (31 to 17), which is the
  // overtaking that the sample answer in writingScore describes.
  writing: () =>
    writing(40, {
      prompt:
        'The chart shows how many people lived in two towns in 2005, 2010 and 2020. Describe the main features and compare the towns. Write at least 150 words.',
      chart: {
        kind: 'bar',
        title: 'Population of two towns',
        unit: 'thousands',
        categories: ['2005', '2010', '2020'],
        series: [
          { name: 'Northfield', values: [12, 18, 31] },
          { name: 'Eastbrook', values: [20, 19, 17] },
        ],
      },
    }),

  writingMap: () =>
    writing(20, {
      prompt:
        'The maps show a park as it is now and as it is planned for next year.\n\nDescribe the main features and the changes.\n\nWrite at least 150 words.',
      chart: null,
      figure: WRITING_MAP_FIGURE,
    }),

  speaking: () =>
    speaking([
      {
        id: 'interview',
        mode: 'fixed',
        maxTurns: 1,
        questions: [speakingQuestion('q1', 'What do you like about the place where you live?')],
      },
      {
        id: 'long_turn',
        mode: 'fixed',
        maxTurns: 1,
        questions: [
          speakingQuestion('q2', 'Describe a journey that you remember well.', {
            bullets: ['where you went, and with whom', 'why you remember it'],
            prepS: 60,
            talkS: 120,
          }),
        ],
      },
    ]),

  // Three turns are the opening question and two follow-ups, which is how many FOLLOW_UP_QUESTIONS
  // holds. Raise maxTurns and that list together.
  speakingFollowUp: () =>
    speaking([
      {
        id: 'discussion',
        mode: 'follow_up',
        maxTurns: 3,
        questions: [speakingQuestion('q3', 'Why do so many young people move to big cities?', { talkS: 45 })],
      },
    ]),
};

/**
 * Taken from the keys, so an item that names an unknown section fails to compile.
 */
export type SectionName = keyof typeof SECTIONS;

export const FOLLOW_UP_QUESTIONS = [
  'You mentioned work. Is a good job worth living far from your family?',
  'What could small towns do to keep their young people?',
];
