/*
 * Shows the exam disclaimer as a muted caption, followed by the extra text if there is one.
 */
import { useTranslation } from 'react-i18next';
import { Text } from '@/ui';

export function Disclaimer({ extra }: { extra?: string }) {
  const { t } = useTranslation();
  return (
    <Text variant="caption" tone="muted">
      {extra ? `${t('exam.disclaimer')} ${extra}` : t('exam.disclaimer')}
    </Text>
  );
}
