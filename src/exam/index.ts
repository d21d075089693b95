// What other features may take from here. The linter refuses every other way in.
export { examHref } from './exam-href';
export { declaredBandOf, useExamProfile } from './kit/band/exam-profile';
export { ExamEntryCard } from './kit/exam-entry-card';
export { SKILL_NAME, variantName } from './kit/exam-labels';
export { goalQueue } from './kit/queues';
export { loadExamInfo } from './planning/exam-info';
export { ReadinessCard } from './results/readiness-card';
