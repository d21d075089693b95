/*
 * Holds the catalogue of exam items, lessons and full tests, and looks them up by id. An item
 * names its sections by key instead of containing them, so the section content is built elsewhere
 * when it is needed. Teaching text is picked at the moment it is read, which lets it follow a
 * change of language after the catalogue was built.
 */
import { i18n } from '@/core/i18n';
import type { ExamSkill } from '../../../constants';
import { ServiceError } from '../../../errors';
import type { ExamLesson, ExamLessonRef } from '../../../http/exam/exam.records';
import type { ExamAttempt } from '../../../http/exam/exam-attempt.records';
import type { SectionName } from './sections';

export type ExamItem = ExamLesson & { kind: ExamAttempt['kind']; sections: readonly SectionName[] };

/** How to do a task, which a gateway explains in the language of the app. */
const TEACH = {
  en: [
    {
      title: 'Read the task type first',
      body: 'Before anything else, see what kind of answer is wanted: a word, a letter, a text or a talk, and how long.',
    },
    {
      title: 'Stay with the source',
      body: 'Base your answer only on what you hear, read or see in the task, not on what you already know.',
    },
  ],
  vi: [
    {
      title: 'Xem dạng câu hỏi trước',
      body: 'Trước hết, hãy xem đề cần kiểu trả lời nào: một từ, một chữ cái, một bài viết hay một bài nói, và dài bao nhiêu.',
    },
    {
      title: 'Bám sát đề bài',
      body: 'Chỉ trả lời theo những gì bạn nghe, đọc hoặc thấy trong đề, đừng dựa vào điều bạn đã biết từ trước.',
    },
  ],
};

/**
 * Takes both skill and section, since a skill can have several sections: l.01 and l.02 are both
 * listening, but l.02 uses listeningMap.
 */
function lesson(itemId: string, skill: ExamSkill, title: string, minutes: number, section: SectionName): ExamItem {
  return {
    itemId,
    kind: 'lesson',
    skill,
    title,
    minutes,
    sections: [section],
    // A getter, because ITEMS is built once at load and a plain value would freeze the language of
    // that moment. Spreading an item into a new object would freeze it too.
    get teach() {
      // The match is exact, so any language code other than "vi" gets English.
      return TEACH[i18n.language === 'vi' ? 'vi' : 'en'];
    },
  };
}

function fullTest(itemId: string, kind: ExamItem['kind'], title: string, minutes: number): ExamItem {
  const sections = ['listening', 'reading', 'writing', 'speaking'] as const;
  return { itemId, kind, skill: 'mixed', title, minutes, sections, teach: [] };
}

/**
 * The order shows in results: the week plan lists w.02 before w.01 as they stand here.
 */
export const ITEMS: readonly ExamItem[] = [
  lesson('l.01', 'listening', 'Listening: forms and numbers', 10, 'listening'),
  lesson('r.01', 'reading', 'Reading: True, False, Not Given', 15, 'reading'),
  lesson('l.02', 'listening', 'Listening: label a map', 10, 'listeningMap'),
  lesson('r.02', 'reading', 'Reading: label a diagram', 10, 'readingDiagram'),
  lesson('w.02', 'writing', 'Writing: describe a map', 20, 'writingMap'),
  lesson('w.01', 'writing', 'Writing: describe a chart', 20, 'writing'),
  lesson('s.01', 'speaking', 'Speaking: the long turn', 10, 'speaking'),
  lesson('s.02', 'speaking', 'Speaking: discussion with follow-up questions', 10, 'speakingFollowUp'),
  fullTest('diag.01', 'diagnostic', 'Diagnostic test', 53),
  fullTest('mock.01', 'mock', 'Full mock test 1', 70),
];

/** The stages of the sample path name the same items with "mock." in front. */
export function itemOf(id: string): ExamItem {
  // For example "r.01" and "mock.r.01" both give r.01, while "mock.01" matches the full test by
  // its own id.
  const item = ITEMS.find(({ itemId }) => id === itemId || id === `mock.${itemId}`);
  if (!item) throw new ServiceError('not_found');
  return item;
}

/**
 * The filter keeps the same objects, so their teach getters still work.
 */
export const LESSONS = ITEMS.filter(({ kind }) => kind === 'lesson');

export function lessonRef({ itemId, skill, title, minutes }: ExamItem, done = false): ExamLessonRef {
  return { itemId, skill, title, minutes, done, best: null };
}
