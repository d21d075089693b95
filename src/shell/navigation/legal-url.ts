import type { TFunction } from 'i18next';

/** The address of the legal page in the interface language, or null when the table holds none that can be opened. */
export function legalUrl(t: TFunction): string | null {
  const address = t('legal.url').trim();
  return /^https:\/\/\S+$/.test(address) ? address : null;
}
