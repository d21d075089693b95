import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useExit } from '@/shell/navigation/way-out';
import { Header, PageTitle, Pill, RetryWarning, Screen, TapShield, WaitBlock } from '@/ui';

type TestPageProps = {
  /** There are answers that leaving now would lose. */
  hasWork?: boolean;
  children: ReactNode;
  footer?: ReactNode;
};

/** A page that comes up takes no taps for a moment: a double tap would answer the next word unheard. */
export function TestPage({ hasWork = false, children, footer }: TestPageProps) {
  const { t } = useTranslation();
  const { exit } = useExit('/vocab/progress', () => hasWork);
  return (
    <TapShield style={styles.page}>
      <Screen spacing={16} footer={footer}>
        <Header
          leading="close"
          leadingLabel={t('vocabProgress.sizeTest.exit')}
          onLeadingPress={exit}
          trailingElement={<Pill tone="warn" uppercase label={t('vocabProgress.sizeTest.badge')} />}
        />
        {children}
      </Screen>
    </TapShield>
  );
}

type PauseProps = Pick<TestPageProps, 'hasWork'> &
  ({ waitsFor: 'loading' | 'scoring' } | { trouble: string; onRetry: () => void });

/** The page while there is no word to ask. */
export function Pause(props: PauseProps) {
  const { t } = useTranslation();
  return (
    <TestPage hasWork={props.hasWork}>
      <PageTitle title={t('vocabProgress.sizeTest.title')} />
      {'waitsFor' in props ? (
        <WaitBlock layout="text" note label={t(`vocabProgress.sizeTest.${props.waitsFor}`)} />
      ) : (
        <RetryWarning size="sm" message={props.trouble} onRetry={props.onRetry} />
      )}
    </TestPage>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
