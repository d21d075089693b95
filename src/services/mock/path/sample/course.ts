/*
 * Builds the records of the sample course: its stages and units, the plan of a day, the weekly
 * goal and the skill map. They show one learner at the start, with nothing done; the progress code
 * lays later work over them. The functions take their units as arguments, and `say` gets the
 * English and the Vietnamese text for what is shown. The records refer to one another by plain ids
 * such as "foundation" or "numbers", so an id that changes in one has to change in the others.
 */
import { EXAM, type SampleBlock, type Say } from './pieces';

type SampleUnit = { id: string; title: string; blocks: SampleBlock[] };

/**
 * The id is also the one under `checks.topics` in the overview, which ties the check to its topic.
 */
const topicOf = (say: Say) => ({ id: 'numbers', title: say('Numbers', 'Các con số') });

function stagesOf(say: Say) {
  // Spread first in each stage, so what a stage names itself wins. `scale` isn't among these
  // values, hence each stage gives its own, be it null.
  const usual = {
    exam_branch: false,
    state: 'ahead',
    solid: 0,
    total: 0,
    pass_ratio: 0.8,
    weeks_left: null,
    entry: { kind: 'units', available: true, reason: null },
  };
  // The first stage's 1 solid skill of 7 repeats the numbers in `skillMapOf`, where one of seven
  // micro-skills is solid. Change both together.
  return [
    {
      ...usual,
      id: 'foundation',
      order: 1,
      title: say('Foundation', 'Nền tảng'),
      summary: say('Sounds, numbers and your first sentences.', 'Âm, số và những câu đầu tiên.'),
      cefr_from: 'Pre-A1',
      cefr_to: 'A2',
      state: 'current',
      solid: 1,
      total: 7,
      scale: null,
    },
    {
      ...usual,
      id: 'core',
      order: 2,
      title: say('Core', 'Cốt lõi'),
      summary: say('Get by in everyday life, study and work.', 'Tự xoay xở trong đời sống, học tập và công việc.'),
      cefr_from: 'A2',
      cefr_to: 'B1',
      scale: { from: 3.5, to: 5 },
    },
    {
      ...usual,
      id: 'goal',
      order: 3,
      title: say('Your goal', 'Về đích'),
      summary: say('Train for the exam score that you need.', 'Luyện thi để đạt mức điểm bạn cần.'),
      cefr_from: 'B1',
      cefr_to: 'C1',
      exam_branch: true,
      scale: { from: 5, to: 9 },
      entry: { kind: 'exam', available: false, reason: 'exam_closed' },
    },
  ];
}

/**
 * Only the two units that are handed in can be played. The others fill up the topic and stay
 * locked.
 */
export function overviewOf(say: Say, current: SampleUnit, open: SampleUnit) {
  // The total takes in optional blocks too, since it is the plain length of the list.
  const playable = ({ id, title, blocks }: SampleUnit, state: string) => ({
    id,
    title,
    tier: 0,
    state,
    lock: null,
    blocks_total: blocks.length,
    skills: ['listening', 'reading', 'writing', 'speaking'],
  });
  // One lock for the locked units, also for the one that stands before the current unit: it names
  // the current unit as what has to come first.
  const lock = { reason: 'prereq', params: { unit: current.id } };
  const locked = (id: string, tier: number, title: string) => ({
    id,
    title,
    tier,
    state: 'locked',
    lock,
    blocks_total: 0,
    skills: [],
  });
  // The order comes from the place in this list, counted from 1: the current unit is number 2, the
  // open one number 5. A unit put in between moves the later ones.
  const units = [
    locked('num_0_10', 0, say('Numbers 0 to 10', 'Số từ 0 đến 10')),
    playable(current, 'current'),
    locked('num_tens', 0, say('Tens', 'Số tròn chục')),
    locked('num_big', 0, say('Hundreds and thousands', 'Hàng trăm, hàng nghìn')),
    playable(open, 'open'),
    locked('ordinals_2', 1, say('More ordinal numbers', 'Số thứ tự lớn hơn')),
    locked('num_times', 1, say('Once, twice, three times', 'Nói số lần')),
    locked('num_fractions', 2, say('Fractions and percentages', 'Phân số và phần trăm')),
  ].map((unit, index) => ({ ...unit, order: index + 1, blocks_done: 0 }));

  // In `path.overview`, `withProgress` replaces the topics and the stage under `checks` by what
  // the checks service answers; the periodic check stays as given here.
  return {
    target: 'en',
    exam: EXAM,
    stage: 'foundation',
    session_minutes: 20,
    streak_days: 3,
    stages: stagesOf(say),
    topics: [{ ...topicOf(say), block: 'basics', icon: 'hash', order: 3, stage: 'foundation', units }],
    checks: {
      topics: [{ topic: 'numbers', state: 'due', attempt_id: null }],
      stage: { stage: 'foundation', state: 'todo', attempt_id: null },
      periodic: { due: false, due_at: null, attempt_id: null },
    },
  };
}

/**
 * Leaves out what the full block holds beyond its outline. The state is "current" for whichever
 * unit is handed in, also for the open one. A link block has no skill here, and a block that
 * doesn't say whether it is optional isn't.
 */
export const unitRecordOf = (say: Say, { id, title, blocks }: SampleUnit) => ({
  unit: { id, title, topic: topicOf(say), stage: 'foundation', tier: 0, state: 'current', lock: null },
  exam: EXAM,
  blocks: blocks.map((block) => ({
    id: block.id,
    kind: block.kind,
    title: block.title,
    minutes: block.minutes,
    skill: block.kind === 'link' ? null : block.skill,
    grading: block.grading,
    micro_skills: block.micro_skills,
    state: 'todo',
    score: null,
    layered: block.layer !== null,
    optional: block.optional ?? false,
  })),
  next: null,
});

export function todayOf(say: Say, { id, title }: SampleUnit) {
  // The kind serves as the id, so a day can hold a kind only once. Steps that need a unit, blocks
  // or a reference spread this result and set them on top.
  const step = (kind: string, minutes: number, code: string, params = {}) => ({
    id: kind,
    kind,
    minutes,
    state: 'todo',
    unit: null,
    blocks: [],
    ref: null,
    reason: { code, params },
  });
  const unit = { id, title, topic: topicOf(say).title };
  // The steps take 3 + 12 + 4 + 0 = 19 minutes, which fits the 20 of the day. The blocks of the
  // unit step must be ids of blocks in the unit that was handed in.
  return {
    target: 'en',
    minutes: 20,
    done_minutes: 0,
    summary: null,
    steps: [
      step('review', 3, 'due_reviews', { count: 6 }),
      { ...step('unit', 12, 'next_in_path'), unit, blocks: ['words', 'grammar', 'listen'] },
      { ...step('speak', 4, 'use_new_words'), ref: 'cafe_order' },
      step('wrapup', 0, 'wrapup'),
    ],
  };
}

/**
 * The ranges follow from one amount of work: minutes times weeks gives 3000 at the low end and
 * about 4720 at the high end. So 20 minutes take 150 to 236 weeks, and 60 take 50 to 79, the last
 * one rounded.
 */
export const GOAL = {
  exam: null,
  minutes: 20,
  default_minutes: 20,
  exams: [{ id: EXAM.id, name: EXAM.name }],
  options: [
    { minutes: 10, weeks: [300, 472] },
    { minutes: 20, weeks: [150, 236] },
    { minutes: 40, weeks: [75, 118] },
    { minutes: 60, weeks: [50, 79] },
  ],
  goal: null,
  goals: [],
  target_score: null,
  score_options: [],
  declared_score: null,
};

/** What the page of a stage names as not solid yet. */
export const missingOf = (say: Say) => [
  { id: 'mock.L.numbers', title: say('Hearing numbers and prices', 'Nghe số và giá tiền'), status: 'learning' },
  { id: 'mock.G.past', title: say('The simple past', 'Thì quá khứ đơn'), status: 'learning' },
  { id: 'mock.R.gist', title: say('Reading for the main idea', 'Đọc lấy ý chính'), status: 'new' },
];

/**
 * Three standings are shared by the seven skills. The ids must be those that the answer keys
 * carry, such as "G.plural_s", or graded answers would find no skill to count for.
 */
export function skillMapOf(say: Say) {
  const solid = { status: 'solid', mastery: 0.9, attempts: 12 };
  const learning = { status: 'learning', mastery: 0.55, attempts: 5 };
  const fresh = { status: 'new', mastery: 0, attempts: 0 };
  const micro = (id: string, domain: string, standing: typeof solid, title: string) => ({
    id,
    domain,
    stage: 'foundation',
    title,
    ...standing,
    exam: false,
  });
  // `stage_progress` is written by hand and has to match the list: one solid skill of seven, a
  // ratio of about 0.14 against the 0.8 for a pass. `weakest` names the two that are being
  // learned, not those that are still new.
  return {
    target: 'en',
    stage: 'foundation',
    exam: EXAM,
    skills: [
      { id: 'listening', cefr: 'A1', score: null, minutes_week: 18 },
      { id: 'speaking', cefr: 'A1', score: null, minutes_week: 12 },
      { id: 'reading', cefr: 'Pre-A1', score: null, minutes_week: 9 },
      { id: 'writing', cefr: 'Pre-A1', score: null, minutes_week: 6 },
    ],
    overall: null,
    stage_progress: { solid: 1, total: 7, ratio: 1 / 7, pass_ratio: 0.8, final_check: null },
    micro_skills: [
      micro('L.numbers', 'listening', solid, say('Hearing numbers', 'Nghe số')),
      micro('R.short_texts', 'reading', learning, say('Reading short texts', 'Đọc đoạn ngắn')),
      micro('W.simple_sentences', 'writing', learning, say('Writing simple sentences', 'Viết câu đơn')),
      micro('S.numbers_dates', 'speaking', fresh, say('Saying numbers and dates', 'Nói số và ngày tháng')),
      micro('G.plural_s', 'grammar', fresh, say('Plural nouns with -s', 'Danh từ số nhiều với -s')),
      micro('G.ordinal_dates', 'grammar', fresh, say('Dates with ordinal numbers', 'Nói ngày bằng số thứ tự')),
      micro('L.spelling', 'listening', fresh, say('Hearing spelled words', 'Nghe đánh vần')),
    ],
    weakest: ['R.short_texts', 'W.simple_sentences'],
    updated_at: null,
    history: [],
    minutes_weeks: [],
    to_next_stage: null,
  };
}
