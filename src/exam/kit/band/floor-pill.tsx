/*
 * Draws a small pill for a floor status, green-lit only for "above", and nothing without a status.
 */
import { useTranslation } from 'react-i18next';
import { Pill } from '@/ui';
import type { FloorStatus } from './band-scale';

export function FloorPill({ status }: { status?: FloorStatus }) {
  const { t } = useTranslation();
  if (!status) return null;
  return <Pill label={t(`exam.floor.${status}`)} tone={status === 'above' ? 'ok' : 'warn'} />;
}
