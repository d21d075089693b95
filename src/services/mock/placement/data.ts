/*
 * Holds the fixed material of the sample placement test: its questions, the runs a learner starts
 * with and the outcomes that grading returns. The service seeds its list of runs from here and
 * builds each result by spreading one of the two outcomes, while a series with four skills draws
 * its reading questions from the same pool. These constants are shared by all the services
 * created, so callers copy them and don't change them.
 */
import type { CefrLevel } from '../../constants';
import type {
  PlacementForm,
  PlacementOutcome,
  PlacementPath,
  PlacementRun,
} from '../../http/placement/placement.records';

/**
 * The right choice isn't marked: it is the one equal to `text`, and a made-up word such as "plome"
 * has none. Every choice gets an image entry of null, keyed by its text, so the choices of one
 * question must differ.
 */
const pick = (id: string, text: string, choices: string[]) => ({
  id,
  text,
  audioUrl: null,
  choices,
  images: Object.fromEntries(choices.map((choice) => [choice, null])),
});

/** "lpx" marks a made-up word: it catches the learner who guesses. */
export const MOCK_LISTEN_PICK: PlacementForm['listenPick'] = [
  pick('lp11', 'water', ['bread', 'water', 'milk', 'rice']),
  pick('lp1', 'house', ['house', 'tree', 'car', 'bus']),
  pick('lp5', 'apple', ['egg', 'cup', 'fish', 'apple']),
  pick('lpx1', 'plome', ['chair', 'dog', 'book', 'phone']),
  pick('lp9', 'key', ['money', 'ticket', 'key', 'bag']),
  pick('lp6', 'window', ['door', 'window', 'bed', 'table']),
  pick('lp4', 'bike', ['train', 'bus', 'car', 'bike']),
  pick('lp14', 'spoon', ['spoon', 'plate', 'bottle', 'bowl']),
  pick('lpx4', 'dresk', ['hat', 'shirt', 'coat', 'shoe']),
  pick('lp19', 'bridge', ['road', 'river', 'bridge', 'tower']),
  pick('lp17', 'ladder', ['rope', 'ladder', 'fence', 'roof']),
  pick('lp22', 'kettle', ['oven', 'jar', 'pot', 'kettle']),
];

/**
 * The ids are not consecutive, so a question can't be found from its position.
 */
export const MOCK_QUESTIONS: PlacementForm['questions'] = [
  { id: 'q1', text: 'What do you usually do at the weekend?', maxSeconds: 30 },
  { id: 'q2', text: 'Tell me about the place where you live.', maxSeconds: 30 },
  { id: 'q6', text: 'What was the best meal you had this month, and why?', maxSeconds: 30 },
];

/**
 * What the learner is shown, plus the level and the right option. The series leaves these two out
 * when it hands a question on.
 */
export type ReadingItem = NonNullable<PlacementPath['reading']['item']> & { cefr: CefrLevel; answer: string };

function reading(
  name: string,
  cefr: CefrLevel,
  passage: string | null,
  stem: string,
  texts: string[],
  answer: string,
): ReadingItem {
  // Options are lettered by place, so the second text is B. There are letters for three texts
  // only; a fourth would get no id.
  const options = texts.map((text, place) => ({ id: 'ABC'.charAt(place), text }));
  // `answer` is the letter of an option, not its text, so reordering the texts means changing it
  // too.
  return { id: `rd_mock_${name}`, cefr, passage, stem, options, answer };
}

/**
 * Order counts: of two questions at the same level the earlier is asked first, so "a2" comes
 * before "a2b", and the tests spell out the resulting sequences. Nine questions are more than the
 * six that a series asks, so it doesn't run dry.
 */
export const MOCK_READING: readonly ReadingItem[] = [
  reading('p1', 'Pre-A1', null, 'Which word is a number?', ['three', 'red', 'cat'], 'A'),
  reading('p2', 'Pre-A1', 'My name is Hoa.', 'What is her name?', ['Mai', 'Hoa', 'Lan'], 'B'),
  reading(
    'a1',
    'A1',
    'SUNNY BAKERY\nOpen Monday to Saturday, 7 to 6\nClosed on Sunday',
    'When is the shop closed?',
    ['On Monday', 'On Saturday', 'On Sunday'],
    'C',
  ),
  reading(
    'a1b',
    'A1',
    'Nam, I am at the market. Back at five. Mum',
    'Where is Nam’s mother?',
    ['At work', 'At the market', 'At home'],
    'B',
  ),
  reading(
    'a2',
    'A2',
    'Linh wanted to cycle to work yesterday. When she opened the door, it was raining hard. So she took the bus.',
    'Why did Linh take the bus?',
    ['Her bike was broken', 'The weather was bad', 'She got up late'],
    'B',
  ),
  reading(
    'a2b',
    'A2',
    'The pool is closed for cleaning this morning. It opens again at two.',
    'When can you swim today?',
    ['In the afternoon', 'In the morning', 'Not at all'],
    'A',
  ),
  reading(
    'b1',
    'B1',
    'Although the new job pays less, Tuan accepted it. He had grown tired of spending three hours a day in traffic.',
    'Why did Tuan change jobs?',
    ['To travel less', 'To earn more', 'To work longer hours'],
    'A',
  ),
  reading(
    'b1b',
    'B1',
    'Tickets can be returned up to a day before the concert. After that, they can only be exchanged for another date.',
    'What can you do with your ticket on the day of the concert?',
    ['Swap it for a different date', 'Get your money back', 'Sell it at the door'],
    'A',
  ),
  reading(
    'b2',
    'B2',
    'Far from easing congestion, as its planners had promised, the wider road merely drew more drivers into the city.',
    'What does the writer say about the road?',
    ['It failed to reduce traffic', 'It was wider than planned', 'It kept drivers out of the city'],
    'A',
  ),
];

/**
 * The limits go out with the prompt for the screen to use; the sample itself estimates the level
 * from the number of words alone.
 */
export const MOCK_WRITING_PROMPT: PlacementPath['writing']['prompt'] = {
  id: 'wr_mock_about_me',
  prompt: 'Write about yourself: your name, where you live and what you like to do.',
  hint: null,
  minSentences: 3,
  maxSentences: 5,
  maxChars: 600,
};

/**
 * Common to the past runs that were really taken, as opposed to skipped.
 */
const MEASURED = { earlyExit: false, applied: true };

/**
 * Lacks `id`, `at` and `level`, which whoever spreads it must add. `as const` keeps the kind as
 * the literal 'skipped' rather than any string.
 */
export const SKIPPED_RUN = {
  kind: 'skipped',
  listening: null,
  speaking: null,
  earlyExit: false,
  vocabEst: null,
  testLevel: null,
  applied: false,
} as const;

/**
 * Newest first, the order that new runs keep by being put in front. Three were taken and one was
 * skipped, so a new service reports attempt 3.
 */
export const MOCK_RUNS: readonly PlacementRun[] = [
  {
    ...MEASURED,
    id: 'r4',
    at: '2026-10-12T03:00:00.000Z',
    kind: 'retake',
    listening: 'A2',
    speaking: 'A2',
    level: 2,
    vocabEst: 1900,
    testLevel: 2,
  },
  {
    ...MEASURED,
    id: 'r3',
    at: '2026-10-01T03:00:00.000Z',
    kind: 'retake',
    listening: 'A1',
    speaking: 'A1',
    level: 2,
    vocabEst: 1300,
    testLevel: 2,
  },
  {
    ...MEASURED,
    id: 'r2',
    at: '2026-09-14T03:00:00.000Z',
    kind: 'full',
    listening: 'A1',
    speaking: null,
    level: 1,
    vocabEst: 620,
    testLevel: 1,
  },
  { ...SKIPPED_RUN, id: 'r1', at: '2026-08-20T03:00:00.000Z', level: 1 },
];

/**
 * The first result for a learner whose test level isn't 1, and the base of every retake. Since
 * `applied` is true, a first result sets the learner's level at once. The `runId` here is replaced
 * when a test is graded.
 */
export const MOCK_OUTCOME_CORE: PlacementOutcome = {
  runId: 'mock-run-2',
  listening: 'B1',
  speaking: 'A2',
  goals: ['fullSentences', 'finalSounds', 'threeMinutes'],
  weakPhonemes: ['θ', 'ð', 'ɪ'],
  earlyExit: false,
  level: 2,
  track: 'core',
  vocabEst: null,
  kind: 'full',
  change: 'first',
  applied: true,
  previous: null,
};

/**
 * The first result at test level 1. It keeps the kind, change and applied flag of the core
 * outcome, and its estimate of 180 words later appears as `previous` in the retake.
 */
export const MOCK_OUTCOME_FOUNDATION: PlacementOutcome = {
  ...MOCK_OUTCOME_CORE,
  runId: 'mock-run-1',
  listening: 'A1',
  speaking: null,
  goals: ['greetSelf', 'numbersPrices', 'askDirections'],
  level: 1,
  track: 'foundation',
  vocabEst: 180,
};
