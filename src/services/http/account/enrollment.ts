import type { LearnerLevel } from '../../constants';
import type { HttpContext } from '../transport/client.types';
import { orNothing } from '../transport/wire';
import { type Enrollment, type EnrollmentList, enrollmentListResponse, enrollmentResponse } from './enrollment.records';

export type EnrollmentService = {
  /** What the learner studies, and the languages on offer. */
  list: () => Promise<EnrollmentList>;
  /** Adds a target language, or changes the level chosen for it. */
  upsert: (choice: { target: string; selfReport: LearnerLevel }) => Promise<Enrollment | undefined>;
};

export function createHttpEnrollment({ api }: HttpContext): EnrollmentService {
  return {
    list: () => api.get('/v1/enrollments', enrollmentListResponse),
    upsert: ({ target, selfReport }) =>
      api.post('/v1/enrollments', { target, self_report: selfReport }, orNothing(enrollmentResponse)),
  };
}
