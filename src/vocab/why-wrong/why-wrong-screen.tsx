/*
 * Shows the mistake held in the why-wrong store as a page of its own. With nothing in the store,
 * it offers only a button back; with a mistake, closing the explanation goes back too.
 */
import { useTranslation } from 'react-i18next';
import { useGoBack } from '@/shell/navigation/go-back';
import { Button, PageTitle, Screen } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { WhyWrongBody } from './why-wrong-body';
import { useWhyWrong } from './why-wrong-store';

export function WhyWrongScreen() {
  const { t } = useTranslation();
  const info = useWhyWrong();
  const goBack = useGoBack('/');
  useGuide('whyWrong');
  return (
    <Screen>
      <PageTitle title={t('vocab.why.title')} />
      {info ? <WhyWrongBody info={info} onClose={goBack} /> : <Button label={t('common.back')} onPress={goBack} />}
    </Screen>
  );
}
