import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import type { BlockResult } from '@/services/http/path/blocks.records';
import { reportUnit } from '@/shell/navigation/report-unit';
import { Button, ErrorLine, Screen, TapShield, WaitBlock } from '@/ui';
import { BlockDraftProvider } from '../kit/draft-context';
import { blockErrorText } from '../kit/error-text';
import { getSessionProgress, mergeProgress, useSessionProgress } from '../session-progress';
import { createAttempt } from './attempt';
import { BlockBody, blockTitle } from './block-body';
import { addressAfter, placeOf } from './place';
import { ResumeCard } from './resume-card';
import { TopRow } from './top-row';
import { useWayOut } from './use-way-out';

type RunnerProps = { unitId: string; blockId: string };

/** Plays one block of a unit. Every block gets a runner of its own, with a new clock and its own draft. */
export function BlockRunnerScreen({ unitId, blockId }: RunnerProps) {
  return <Runner key={`${unitId}/${blockId}`} unitId={unitId} blockId={blockId} />;
}

async function loadBlock(unitId: string, blockId: string) {
  const [unit, block] = await Promise.all([
    // Without its unit a block can still be played; only its place and the next block aren't known.
    services.path.unit(unitId).catch((error: unknown) => {
      logFailure('block.unit', error);
      return null;
    }),
    services.blocks.get(unitId, blockId),
  ]);
  return { unit, block };
}

function Runner({ unitId, blockId }: RunnerProps) {
  const { t } = useTranslation();
  const [attempt] = useState(() => createAttempt(unitId, blockId));
  const [mode, setMode] = useState<'ask' | 'resume' | 'fresh'>(attempt.storedDraft === null ? 'fresh' : 'ask');
  const load = useAsync(() => loadBlock(unitId, blockId));
  const progress = useSessionProgress(unitId);
  const { leave, exit, moveOn } = useWayOut(unitId, attempt);

  useEffect(() => {
    reportUnit.set(unitId);
    return () => reportUnit.clear(unitId);
  }, [unitId]);

  const { unit, block } = load.status === 'ready' ? load.data : { unit: null, block: null };
  const blocks = unit?.blocks ?? [];
  const { position, done } = placeOf(mergeProgress(blocks, progress), blockId);

  const begin = (chosen: 'resume' | 'fresh') => {
    attempt.begin(chosen);
    setMode(chosen);
  };
  const goOn = (result: BlockResult | null) =>
    moveOn(addressAfter(unitId, mergeProgress(blocks, getSessionProgress(unitId)), blockId, result));
  const initial = mode === 'resume' ? attempt.storedDraft : null;

  return (
    <Screen
      avoidKeyboard
      topGap={8}
      spacing={12}
      top={<TopRow position={position} done={done} skill={block?.skill ?? null} onClose={exit} />}
    >
      {load.status === 'loading' && <WaitBlock label={t('common.loading')} onRetry={load.reload} />}
      {load.status === 'error' && (
        <View style={styles.failure}>
          <ErrorLine message={blockErrorText(t, load.error)} />
          <Button label={t('common.retry')} variant="secondary" onPress={load.reload} />
          <Button label={t('common.back')} variant="text" onPress={leave} />
        </View>
      )}
      {block && mode === 'ask' && (
        <ResumeCard title={blockTitle(t, block)} onResume={() => begin('resume')} onRestart={() => begin('fresh')} />
      )}
      {block && mode !== 'ask' && (
        <TapShield>
          <BlockDraftProvider value={{ initial, save: attempt.save, noteEntry: attempt.noteEntry }}>
            <BlockBody
              unit={{ id: unitId, title: unit?.unit.title ?? unitId, stage: unit?.unit.stage ?? '' }}
              block={block}
              position={position}
              submit={(answer) => attempt.submit(block, answer)}
              onDone={goOn}
              onSkip={() => goOn(null)}
              onExit={exit}
            />
          </BlockDraftProvider>
        </TapShield>
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({ failure: { gap: 12 } });
