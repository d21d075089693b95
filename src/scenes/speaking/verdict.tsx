import { useTranslation } from 'react-i18next';
import { Banner } from '@/ui';
import { overallLevel, type SpokenAnswer } from '@/vocab';

export function Verdict({ answer, praise }: { answer: SpokenAnswer; praise: string }) {
  const { t } = useTranslation();
  if (overallLevel(answer.result) === 'bad') return <Banner variant="warn" message={t('scene.role.tryAgain')} />;
  return <Banner variant="ok" message={praise} />;
}
