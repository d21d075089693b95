import { useTranslation } from 'react-i18next';
import { Button } from '@/ui';
import { TapShield } from '@/ui/tap-shield';

type ContinueButtonProps = { disabled?: boolean; onPress: () => void };

/** It stands in the same place on every step. */
export function ContinueButton({ disabled, onPress }: ContinueButtonProps) {
  const { t } = useTranslation();
  return (
    <TapShield>
      <Button label={t('common.continue')} disabled={disabled} onPress={onPress} />
    </TapShield>
  );
}
