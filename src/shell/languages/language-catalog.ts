import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import type { EnrollmentList } from '@/services/http/enrollment.records';

/** What the learner studies, with the target and first languages on offer. */
export type LanguageCatalog = EnrollmentList;

export const useLanguageCatalog = () => useAsync<LanguageCatalog>(() => services.enrollment.list());
