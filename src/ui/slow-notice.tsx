import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Banner } from './banner';
import { Button } from './button';

const SLOW_MS = 10_000;

/** Comes up beside a placeholder that has stood for long, and offers to load again where that is possible. */
export function SlowNotice({ onRetry }: { onRetry?: () => void }) {
  const { t } = useTranslation();
  const [isSlow, setSlow] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setSlow(true), SLOW_MS);
    return () => clearTimeout(timer);
  }, []);

  if (!isSlow) return null;
  if (!onRetry) return <Banner message={t('common.slowTitle')} />;
  return (
    <View style={styles.notice}>
      <Banner title={t('common.slowTitle')} message={t('common.slowBody')} />
      <Button label={t('common.retry')} variant="secondary" size="sm" onPress={onRetry} />
    </View>
  );
}

const styles = StyleSheet.create({ notice: { gap: 10 } });
