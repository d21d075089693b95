/*
 * Answers for the learner's languages from memory. The list starts with one sample enrollment, and
 * each service object keeps its own. Listing adds the current target if it is missing, and
 * upserting replaces the entry of a target. Both assign a new array instead of changing the old
 * one, so a list handed out earlier stays as it was.
 */
import * as v from 'valibot';
import { getTarget } from '@/core/target';
import type { EnrollmentService } from '../../http/account/enrollment';
import { type Enrollment, enrollmentListResponse } from '../../http/account/enrollment.records';
import { delay, type Latency } from '../delay';
import { LANGUAGE_CATALOG } from './language-catalog';

const ENROLLMENT: Enrollment = {
  target: 'en',
  selfReport: 2,
  track: 'core',
  vocabTier: 0,
  listening: 'B1',
  speaking: 'A2',
  placementAt: '2026-10-20T03:00:00.000Z',
  vocabSizeEst: 1900,
};

/** A language in which nothing has been measured yet. */
const NEW_ENROLLMENT: Enrollment = {
  ...ENROLLMENT,
  listening: 'A1',
  speaking: 'A1',
  placementAt: null,
  vocabSizeEst: null,
};

export function createMockEnrollment({ latencyMs = 250 }: Latency = {}): EnrollmentService {
  let items = [ENROLLMENT];
  return {
    async list() {
      await delay(latencyMs);
      // The device remembers which language was added last, the samples don't.
      const target = getTarget();
      if (!items.some((item) => item.target === target)) items = [...items, { ...NEW_ENROLLMENT, target }];
      // The catalog is in the gateway's form and has to go through the schema, while the items are
      // already in the app's form, so they are put in after the parse.
      return { ...v.parse(enrollmentListResponse, { ...LANGUAGE_CATALOG, items: [] }), items };
    },
    async upsert({ target, selfReport }) {
      await delay(latencyMs);
      const before = items.find((item) => item.target === target) ?? NEW_ENROLLMENT;
      // A self report of 0 or 1 gives the foundation track, 2 or more the core track; the measured
      // levels survive from the earlier entry.
      const enrollment: Enrollment = { ...before, target, selfReport, track: selfReport <= 1 ? 'foundation' : 'core' };
      items = [...items.filter((item) => item.target !== target), enrollment];
      return enrollment;
    },
  };
}
