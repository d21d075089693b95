import type { TFunction } from 'i18next';
import { errorCodeOf } from '@/services/errors';

const WORDED = ['network', 'not_found', 'not_implemented', 'validation_error'] as const;

export function blockErrorText(t: TFunction, error: unknown): string {
  // A failure that no service names is taken for a lost connection.
  const code = errorCodeOf(error) ?? 'network';
  return t(`blocks.error.${WORDED.find((worded) => worded === code) ?? 'generic'}`);
}

/** Why a block didn't load. Nothing has been submitted yet, so no text may speak of an answer. */
export function loadErrorText(t: TFunction, error: unknown): string {
  const code = errorCodeOf(error) ?? 'network';
  return t(`blocks.error.${code === 'network' || code === 'not_found' ? code : 'load'}`);
}
