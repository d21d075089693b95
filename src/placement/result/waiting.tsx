import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { failureText } from '@/services/failure-text';
import { Button, Card, TapShield, Text } from '@/ui';
import type { TakeKind } from '../placement-queue';
import type { Wait } from './use-outcome';

const REDO = {
  read: { line: 'onboarding.result.redoBody', button: 'onboarding.result.redo' },
  answer: { line: 'errors.audio_quality', button: 'placementV2.answer.title' },
} as const;

function lineOf({ reason, error, redoKind }: Wait) {
  switch (reason) {
    case 'redo':
      return REDO[redoKind].line;
    case 'sendFailed':
      return failureText(error, 'sending', { network: 'onboarding.result.sendFailed' });
    case 'loadFailed':
      return failureText(error, 'loading');
    case 'scoring':
      return 'onboarding.result.scoring';
    case 'loading':
      return 'common.loading';
  }
}

export function WaitCard({ wait }: { wait: Wait }) {
  const { t } = useTranslation();
  return (
    <Card>
      <Text tone={wait.needsLearner ? 'danger' : 'muted'} aria-live="polite">
        {t(lineOf(wait), { count: wait.refusedSentences })}
      </Text>
    </Card>
  );
}

type MendButtonProps = {
  wait: Wait;
  onRedo: (kind: TakeKind) => void;
  onRetry: () => void;
  /** The way out, for what can't be mended. */
  children: ReactNode;
};

export function MendButton({ wait, onRedo, onRetry, children }: MendButtonProps) {
  const { t } = useTranslation();
  return (
    <TapShield style={styles.buttons}>
      {wait.reason === 'redo' ? (
        <Button label={t(REDO[wait.redoKind].button)} onPress={() => onRedo(wait.redoKind)} />
      ) : (
        <Button label={t('common.retry')} onPress={onRetry} />
      )}
      {children}
    </TapShield>
  );
}

const styles = StyleSheet.create({ buttons: { gap: 14 } });
