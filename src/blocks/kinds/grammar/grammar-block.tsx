/*
 * Fetches the grammar point that the block names and shows a waiting view, a failure with a way
 * back, or the lesson. The lesson mounts only once the point is there, because it builds its first
 * state from it.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { BlockKindProps } from '@/block-kit';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import { Button, DataPending, WaitBlock } from '@/ui';
import { GrammarLesson } from './grammar-lesson';

export function GrammarBlock({ block, submit, onDone, onExit, isSingleTry }: BlockKindProps<'grammar'>) {
  const { t } = useTranslation();
  const load = useAsync(() => services.grammar.point(block.point));

  // While loading, the same reload is handed over as a retry.
  if (load.status === 'loading') return <WaitBlock label={t('common.loading')} onRetry={load.reload} />;
  if (load.status === 'error') {
    return (
      <View style={styles.failure}>
        <DataPending load={load} />
        <Button label={t('common.back')} variant="text" onPress={onExit} />
      </View>
    );
  }
  return <GrammarLesson point={load.data} submit={submit} onDone={onDone} isSingleTry={isSingleTry} />;
}

const styles = StyleSheet.create({ failure: { gap: 12 } });
