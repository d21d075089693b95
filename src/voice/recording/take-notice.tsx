import type { ParseKeys } from 'i18next';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { lookUp } from '@/core/i18n/lookup';
import { canOpenAppSettings, openAppSettings } from '@/platform/links';
import { failureText, failureTitle, type OwnTexts } from '@/services/failure-text';
import { isRefusal } from '@/sound/recorder/recorder-error';
import { Button, ErrorLine, InView, RetryWarning } from '@/ui';

type TakeNoticeProps = {
  /** Nothing is drawn for null. */
  failure: unknown;
  own?: OwnTexts<ParseKeys>;
  /** What the texts of `own` have to be filled with. */
  values?: Readonly<Record<string, string | number>>;
  /** Sends the same take again. */
  onRetry?: () => void;
  /** A line beside the microphone, unless it is the microphone itself that fails. */
  isLine?: boolean;
  onDark?: boolean;
};

/** Why there is no take, or no grade for it, and the way on. With a refused microphone only the settings help. */
export function TakeNotice({ failure, own, values = {}, onRetry, isLine = false, onDark = false }: TakeNoticeProps) {
  const { t } = useTranslation();
  if (failure === null) return null;
  const title = failureTitle(failure);
  const message = lookUp(t, failureText(failure, 'recording', own), values);
  if (isLine && !title) {
    return (
      <InView style={styles.line}>
        <ErrorLine centered variant="caption" message={message} />
        {onRetry && (
          <Button variant="secondary" size="xs" label={t('common.retry')} onPress={onRetry} style={styles.retry} />
        )}
      </InView>
    );
  }
  const isRefused = isRefusal(failure);
  const openSettings = canOpenAppSettings ? () => void openAppSettings() : undefined;
  return (
    <InView>
      <RetryWarning
        title={title && t(title)}
        message={message}
        onRetry={isRefused ? openSettings : onRetry}
        retryLabel={isRefused ? t('onboarding.mic.openSettings') : undefined}
        variant={onDark ? 'onDark' : 'secondary'}
        size={onDark ? 'xs' : 'sm'}
        fullWidth={onDark}
        gap={onDark ? 8 : 12}
      />
    </InView>
  );
}

const styles = StyleSheet.create({ line: { gap: 8 }, retry: { alignSelf: 'center' } });
