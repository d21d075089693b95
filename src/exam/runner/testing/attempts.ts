/*
 * Builds attempts in the gateway's wire format and runs them through the real response schema, so
 * a malformed fixture fails at once. Section members are spread after the defaults and can
 * override them. Minutes follow a given `deadline_at`: one five minutes ahead yields about 5, none
 * yields 10.
 */
import * as v from 'valibot';
import { attemptResponse } from '@/services/http/exam/exam-attempt.records';

export type WireSection = { skill: string } & Record<string, unknown>;

/** A section's clock has just started, unless the test says more. */
const minutesOf = ({ deadline_at: deadline }: WireSection) =>
  typeof deadline === 'string' ? (Date.parse(deadline) - Date.now()) / 60_000 : 10;

/** An open attempt, from sections and further members as the gateway would send them. */
export const attemptOf = (sections: WireSection[], rest: object = {}) =>
  v.parse(attemptResponse, {
    id: 'a1',
    kind: 'mock',
    item_id: 'm1',
    title: 'Mock 1',
    status: 'open',
    result: null,
    sections: sections.map((section) => ({
      key: section.skill,
      status: 'open',
      minutes: minutesOf(section),
      ...section,
    })),
    ...rest,
  });

/**
 * Works because `attemptOf` lets a section's own `status` win over its default `open`.
 */
export const done = (section: WireSection): WireSection => ({ ...section, status: 'done' });

/**
 * Listening and reading share this one array, so a test must not mutate it.
 */
const questions = [1, 2].map((n) => ({ n, type: 'gap', stem: `Stem ${n}` }));

export const LISTENING = { skill: 'listening', parts: [{ id: 'p1', line_count: 3, questions }] };
export const READING = { skill: 'reading', passages: [{ id: 'r1', paragraphs: [{ text: 'On [[1]].' }], questions }] };
export const WRITING = {
  skill: 'writing',
  tasks: ['t1', 't2'].map((id) => ({ id, kind: 'essay', prompt: `Prompt ${id}`, min_words: 3 })),
};
