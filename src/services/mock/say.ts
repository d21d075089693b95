import { i18n } from '@/core/i18n';

/** Picks the wording for the language of the app, as it is now. */
export const say = (en: string, vi: string) => (i18n.language === 'vi' ? vi : en);
