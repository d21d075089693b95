import { useTranslation } from 'react-i18next';
import type { ViewStyle } from 'react-native';
import { DEFAULT_TARGET, useTarget } from '@/core/target';
import type { PronunciationLevel } from '@/services/constants';
import { type LevelStyle, levels as lightLevels } from '../theme';

type Levels = Record<PronunciationLevel, LevelStyle>;

/** The box of a graded word or sound. Without `levels` it keeps the light colours in the dark. */
export function levelBox(level: PronunciationLevel, borderWidth = 2, levels: Levels = lightLevels): ViewStyle {
  const { bg, border, borderStyle } = levels[level];
  return { backgroundColor: bg, borderWidth, borderColor: border, borderStyle };
}

/** Tells a level in words. Only of English can be said which accent a sound that is near the model still lacks. */
export function useLevelLabel() {
  const { t } = useTranslation();
  const [target] = useTarget();
  return (level: PronunciationLevel) =>
    t(level === 'near' && target !== DEFAULT_TARGET ? 'levels.nearAnyAccent' : `levels.${level}`);
}
