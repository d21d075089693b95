/*
 * Holds the translation keys and icons by which skills, letter tones and exam variants are shown.
 */
import type { TFunction } from 'i18next';
import { ownMember } from '@/core/own-member';
import type { ExamSkill } from '@/services/constants';
import type { IconName } from '@/ui/icon';

/**
 * Kept as literal types so that the translator can check the keys, while a skill without a name
 * fails to compile.
 */
export const SKILL_NAME = {
  listening: 'exam.skills.listening',
  reading: 'exam.skills.reading',
  writing: 'exam.skills.writing',
  speaking: 'exam.skills.speaking',
} as const satisfies Record<ExamSkill, string>;

export const SKILL_ICON: Readonly<Record<ExamSkill, IconName>> = {
  listening: 'headphones',
  reading: 'book',
  writing: 'pen',
  speaking: 'mic',
};

export const LETTER_TONE = {
  formal: 'exam.writing.letter.tones.formal',
  semi_formal: 'exam.writing.letter.tones.semi_formal',
  informal: 'exam.writing.letter.tones.informal',
} as const;

const VARIANT_NAME = {
  academic: 'exam.variants.academic',
  general_training: 'exam.variants.general_training',
  global: 'exam.variants.global',
} as const;

/**
 * A level wins over the variant's name, even level 0. A variant with no entry in the table is
 * shown as it came.
 */
export function variantName(t: TFunction, variant: string, level?: number | null): string {
  if (typeof level === 'number') return t('exam.variants.level', { level });
  const key = ownMember(VARIANT_NAME, variant);
  return key ? t(key) : variant;
}
