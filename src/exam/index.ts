// What other features may take from here. The linter refuses every other way in.
export { examHref } from './exam-href';
export { ExamEntryCard } from './kit/exam-entry-card';
export { SKILL_NAME, variantName } from './kit/exam-labels';
export { ReadinessCard } from './results/readiness-card';
