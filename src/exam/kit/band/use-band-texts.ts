import { useTranslation } from 'react-i18next';
import { variantName } from '../exam-labels';
import {
  type DeclaredBand,
  declaredLabel,
  formatBand,
  formatBandMark,
  formatCriterion,
  formatScore,
} from './band-scale';
import { levelOfVariant, scaleContext, useActiveProfile } from './exam-profile';

/** The band scale's texts in the app's language, by the active profile; a component redraws when either changes. */
export function useBandTexts() {
  const { t, i18n } = useTranslation();
  const profile = useActiveProfile();
  const { language } = i18n;
  return {
    profile,
    /** To pass with texts that name the scale's unit. */
    context: scaleContext(profile.scale.unit),
    band: (band: number) => formatBand(band, language, profile),
    mark: (band: number, capped = false, floored = false) =>
      formatBandMark(band, capped, language, t, floored, profile),
    criterion: (score: number, skill: 'writing' | 'speaking') => formatCriterion(score, language, skill, profile),
    score: (score: number) => formatScore(score, language, profile),
    declared: (value: DeclaredBand) => declaredLabel(value, language, t, profile),
    variant: (variant: string) => variantName(t, variant, levelOfVariant(profile, variant)),
  };
}
