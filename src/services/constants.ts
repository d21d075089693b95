export const CEFR_LEVELS = ['Pre-A1', 'A1', 'A2', 'B1', 'B2', 'C1'] as const;
export type CefrLevel = (typeof CEFR_LEVELS)[number];

export const LEARNER_LEVELS = [0, 1, 2, 3] as const;
export type LearnerLevel = (typeof LEARNER_LEVELS)[number];

export const FEEDBACK_TOPICS = ['bug', 'question', 'billing', 'idea', 'other'] as const;
export type FeedbackTopic = (typeof FEEDBACK_TOPICS)[number];
export const FEEDBACK_MIN = 10;
export const FEEDBACK_MAX = 4000;

export const INTERVIEW_STYLES = ['first_round', 'situational', 'self_intro'] as const;
export type InterviewStyle = (typeof INTERVIEW_STYLES)[number];

export const CUSTOM_SCENARIO_LIMITS = { title: 80, brief: 500, role: 120 } as const;

export const SCENE_ACTS = ['listen', 'words', 'cloze', 'role', 'turn'] as const;
export type SceneAct = (typeof SCENE_ACTS)[number];

/** In the order of an exam's sections. */
export const EXAM_SKILLS = ['listening', 'reading', 'writing', 'speaking'] as const;
export type ExamSkill = (typeof EXAM_SKILLS)[number];

/** In the order of the learning path. */
export const PATH_SKILLS = ['listening', 'speaking', 'reading', 'writing'] as const;
export type PathSkill = (typeof PATH_SKILLS)[number];

export const BLOCK_KINDS = [
  'vocab',
  'grammar',
  'listen',
  'read',
  'write',
  'speak',
  'quiz',
  'sound',
  'spell',
  'link',
  'handwrite',
  'typing',
] as const;
export type BlockKind = (typeof BLOCK_KINDS)[number];

/** How a word or a sound was heard; "none" when it was not graded or not yet practised. */
export type PronunciationLevel = 'good' | 'near' | 'bad' | 'none';
