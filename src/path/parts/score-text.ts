import { formatDecimal } from '@/core/formatters';

/** A number on an exam's scale, always with one decimal. */
export const scoreText = (score: number, language: string) => formatDecimal(score.toFixed(1), language);
