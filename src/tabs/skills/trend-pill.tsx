/*
 * Shows a skill's trend as a coloured pill, or nothing when there is none. The trend picks both
 * the tone and the translation key, so a further trend needs an entry in each.
 */
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import type { SkillsBoardEntry } from '@/services/http/home/skills.records';
import { Pill } from '@/ui';

const TONES = { up: 'ok', flat: 'neutral', down: 'warn' } as const;

export function TrendPill({ trend }: Pick<SkillsBoardEntry, 'trend'>) {
  const { t } = useTranslation();
  if (!trend) return null;
  return (
    <View>
      <Pill tone={TONES[trend]} label={t(`skills.trend.${trend}`)} />
    </View>
  );
}
