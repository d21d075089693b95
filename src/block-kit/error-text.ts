import type { TFunction } from 'i18next';
import { failureText } from '@/services/failure-text';

const NOT_FOUND = 'blocks.error.not_found';

/** Why an answer wasn't taken. */
export const blockErrorText = (t: TFunction, error: unknown): string =>
  t(
    failureText(error, 'sending', {
      not_found: NOT_FOUND,
      not_implemented: 'blocks.error.not_implemented',
      lane_busy: 'blocks.error.generic',
      server_error: 'blocks.error.generic',
    }),
  );

/** Why a block didn't load. Nothing has been submitted yet, so no text may speak of an answer. */
export const loadErrorText = (t: TFunction, error: unknown): string =>
  t(
    failureText(error, 'loading', {
      not_found: NOT_FOUND,
      network: 'blocks.error.network',
      server_error: 'blocks.error.load',
    }),
  );
