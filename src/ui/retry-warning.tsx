import type { ComponentProps } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { Banner } from './banner';
import { Button } from './button';

type RetryWarningProps = Pick<ComponentProps<typeof Button>, 'size' | 'variant' | 'disabled' | 'fullWidth'> & {
  title?: string;
  message: string;
  /** Without it there is no button: trying again wouldn't help. */
  onRetry?: () => unknown;
  retryLabel?: string;
  gap?: number;
};

/** A warning with "Try again" below it. For data that didn't load there is `DataPending`. */
export function RetryWarning({ title, message, onRetry, retryLabel, gap = 8, ...button }: RetryWarningProps) {
  const { t } = useTranslation();
  return (
    <View style={{ gap }}>
      <Banner variant="warn" title={title} message={message} />
      {onRetry && (
        <Button
          {...button}
          variant={button.variant ?? 'secondary'}
          label={retryLabel ?? t('common.retry')}
          onPress={() => void onRetry()}
        />
      )}
    </View>
  );
}
