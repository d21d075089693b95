import { useEffect } from 'react';
import { createListeners } from '@/core/listeners';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import { confirmed } from '@/services/confirmed';
import type { EnrollmentList } from '@/services/http/account/enrollment.records';

/** What the learner studies, with the target and first languages on offer. */
export type LanguageCatalog = EnrollmentList;

const additions = createListeners();

/** Every open list shows the new language, also when the screen that asked for it has been left. */
export async function addLanguage(choice: Parameters<typeof services.enrollment.upsert>[0]) {
  const isEnrolled = async () =>
    (await services.enrollment.list()).items.some(({ target }) => target === choice.target);
  await confirmed(services.enrollment.upsert(choice), isEnrolled);
  additions.notify();
}

export function useLanguageCatalog() {
  const catalog = useAsync<LanguageCatalog>(() => services.enrollment.list());
  const { refresh } = catalog;
  useEffect(() => additions.subscribe(refresh), [refresh]);
  return catalog;
}
