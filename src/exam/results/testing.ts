import * as v from 'valibot';
import { attemptResponse } from '@/services/http/exam/exam-attempt.records';

/** A finished attempt, from sections and further members as the gateway would send them. */
export const finishedAttempt = (sections: ({ skill: string } & Record<string, unknown>)[], rest: object = {}) =>
  v.parse(attemptResponse, {
    id: 'a1',
    kind: 'mock',
    item_id: 'm1',
    title: 'Mock 1',
    status: 'finished',
    result: null,
    sections: sections.map((section) => ({ key: section.skill, status: 'done', minutes: 10, ...section })),
    ...rest,
  });
