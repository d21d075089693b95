import type { TFunction } from 'i18next';
import { textOr } from '@/core/i18n/lookup';

// The gateway may know tiers and abilities that this version has no words for.
export const tierHint = (t: TFunction, id: string) => textOr(t, `vocabProgress.tierHint.${id}`, '');
export const tierDone = (t: TFunction, id: string) => textOr(t, `vocabProgress.tierDone.${id}`, '');
export const canDoText = (t: TFunction, id: string) => textOr(t, `vocabProgress.canDo.${id}`, '');
