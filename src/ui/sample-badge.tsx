import type { ParseKeys } from 'i18next';
import { useTranslation } from 'react-i18next';
import { appConfig } from '@/core/app-config';
import { Text, type TextProps } from './text';

type SampleBadgeProps = Omit<TextProps, 'children'> & { labelKey?: ParseKeys };

/** Marks figures and lists as samples, in builds that have no gateway. */
export function SampleBadge({ labelKey = 'common.sampleData', ...rest }: SampleBadgeProps) {
  const { t } = useTranslation();
  return appConfig.dataSource === 'mock' ? <Text {...rest}>{t(labelKey)}</Text> : null;
}
