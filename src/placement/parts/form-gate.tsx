import { useIsFocused } from 'expo-router';
import { type ReactNode, useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { failureText } from '@/services/failure-text';
import { useStillHere } from '@/shell/navigation/still-here';
import { Button, Screen, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { ensurePlacementForm, usePlacementSnapshot } from '../placement-session';
import type { Test } from '../whats-left';
import { TestHeader } from './test-header';

type FormGateProps = {
  children: (test: Test) => ReactNode;
  /** Whether the form has what the screen needs. */
  when?: (test: Test) => boolean;
  onSkip: () => void;
  onExit: () => void;
};

/** Loads the test and waits for it. The ways out are there meanwhile: it may never come. */
export function FormGate({ children, when = () => true, onSkip, onExit }: FormGateProps) {
  const { t } = useTranslation();
  const session = usePlacementSnapshot();
  const isFocused = useIsFocused();
  const isStillHere = useStillHere();
  const isIdle = session.status === 'idle';
  // biome-ignore lint/correctness/useExhaustiveDependencies: a form that has gone out of date is loaded anew at once, one that failed at the next visit.
  useEffect(() => {
    if (isFocused && isStillHere()) void ensurePlacementForm();
  }, [isIdle, isFocused]);

  if (session.status === 'ready' && when(session)) return children(session);
  const hasFailed = session.status === 'failed';
  const line = hasFailed
    ? failureText(session.error, 'loading', { network: 'placementV2.loadFailed' })
    : 'placementV2.loading';
  return (
    <Screen footer={hasFailed && <Button label={t('common.retry')} onPress={() => void ensurePlacementForm()} />}>
      <TestHeader progress={0} progressLabel={t('placementV2.loading')} onSkip={onSkip} onExit={onExit} />
      <WaitLine hasFailed={hasFailed}>{t(line)}</WaitLine>
    </Screen>
  );
}

export function WaitLine({ hasFailed = false, children }: { hasFailed?: boolean; children: string }) {
  const { colors } = usePalette();
  return (
    <View style={styles.centre}>
      {!hasFailed && <ActivityIndicator aria-hidden color={colors.primary} />}
      <Text tone={hasFailed ? 'danger' : 'muted'} aria-live="polite" style={styles.line}>
        {children}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
  line: { textAlign: 'center' },
});
