/*
 * Turns a scored answer into one line of feedback: a request to try again when its overall level
 * is `bad`, and the caller's praise at each other level.
 */
import { useTranslation } from 'react-i18next';
import { Banner, InView } from '@/ui';
import { overallLevel, type SpokenAnswer } from '@/vocab';

export function Verdict({ answer, praise }: { answer: SpokenAnswer; praise: string }) {
  const { t } = useTranslation();
  const isBad = overallLevel(answer.result) === 'bad';
  return (
    <InView>
      <Banner variant={isBad ? 'warn' : 'ok'} message={isBad ? t('scene.role.tryAgain') : praise} />
    </InView>
  );
}
