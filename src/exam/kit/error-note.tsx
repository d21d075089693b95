import type { ParseKeys } from 'i18next';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { lookUp } from '@/core/i18n/lookup';
import { Banner, Button } from '@/ui';

type ErrorNoteProps = { error: ParseKeys; onRetry?: () => void; onDark?: boolean };

export function ErrorNote({ error, onRetry, onDark = false }: ErrorNoteProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.note}>
      <Banner variant="warn" message={lookUp(t, error, {})} />
      {onRetry && (
        <Button label={t('common.retry')} size="sm" variant={onDark ? 'onDark' : 'secondary'} onPress={onRetry} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ note: { gap: 8 } });
