import { useTranslation } from 'react-i18next';
import { formatInteger } from '@/core/formatters';

/** Writes a whole number as the language of the app does. */
export function useNumeral() {
  const { language } = useTranslation().i18n;
  return (value: number) => formatInteger(value, language);
}
