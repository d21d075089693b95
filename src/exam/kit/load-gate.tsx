import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Banner, Button, Text } from '@/ui';

type LoadGateProps<T> = {
  state: ({ status: 'loading' | 'error' } | { status: 'ready'; data: T }) & { reload: () => void };
  children: (data: T) => ReactNode;
  onDark?: boolean;
};

export function LoadGate<T>({ state, children, onDark = false }: LoadGateProps<T>) {
  const { t } = useTranslation();
  if (state.status === 'ready') return children(state.data);
  if (state.status === 'error') {
    return (
      <View style={styles.failure}>
        <Banner variant="warn" message={t('common.loadFailed')} />
        <Button label={t('common.retry')} variant={onDark ? 'onDark' : 'secondary'} onPress={state.reload} />
      </View>
    );
  }
  return (
    <Text tone={onDark ? 'onDarkMuted' : 'muted'} aria-live="polite">
      {t('common.loading')}
    </Text>
  );
}

const styles = StyleSheet.create({ failure: { gap: 12 } });
