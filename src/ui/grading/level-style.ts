import type { ViewStyle } from 'react-native';
import { i18n } from '@/core/i18n';
import type { PronunciationLevel } from '@/services/constants';
import { type LevelStyle, levels as lightLevels } from '../theme';

type Levels = Record<PronunciationLevel, LevelStyle>;

/** The box of a graded word or sound. Without `levels` it keeps the light colours in the dark. */
export function levelBox(level: PronunciationLevel, borderWidth = 2, levels: Levels = lightLevels): ViewStyle {
  const { bg, border, borderStyle } = levels[level];
  return { backgroundColor: bg, borderWidth, borderColor: border, borderStyle };
}

/** The level in words, in the language of this moment; a component that stays on screen asks `useTranslation`. */
export const levelLabel = (level: PronunciationLevel): string => i18n.t(`levels.${level}`);
