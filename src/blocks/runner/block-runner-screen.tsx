/*
 * Loads a block and its unit side by side, plays the block, and decides where the learner goes
 * next. An attempt, made once per runner, holds the clock, the draft and the sending; the screen
 * asks it what leaving would cost and whether another visit has overtaken it. Accepted results go
 * into the session's progress, which is merged with the unit's list to find the place shown and
 * the next block.
 */
import { useEffect, useReducer, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { loadErrorText } from '@/block-kit';
import { getTarget } from '@/core/target';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import type { BlockResult } from '@/services/http/path/blocks.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { reportUnit } from '@/shell/navigation/report-unit';
import { useWayOut } from '@/shell/navigation/way-out';
import { Button, ErrorLine, Screen, WaitBlock } from '@/ui';
import { usePalette } from '@/ui/theme';
import { getSessionProgress, mergeProgress, recordBlockResult, useSessionProgress } from '../session-progress';
import { createAttempt } from './attempt';
import { BlockBody, blockTitle, KindChip } from './block-body';
import { addressAfter, placeOf } from './place';
import { Resumable } from './resumable';
import { TopRow } from './top-row';

/**
 * Keyed by what is at stake. 'nothing' has no text because no question is asked then.
 */
const EXIT_TEXTS = {
  kept: 'blocks.exit.messageSaved',
  feedback: 'blocks.exit.messageSent',
  lost: 'blocks.exit.message',
} as const;

type BlockAddress = { unitId: string; blockId: string };

/** Plays one block of a unit. Every block gets a runner of its own, with a new clock and its own draft. */
export function BlockRunnerScreen({ unitId, blockId }: BlockAddress) {
  // Raising the count changes the key, which discards the runner with its attempt and mounts a new
  // one for the same block.
  const [visit, beginAnew] = useReducer((count: number) => count + 1, 0);
  return <Runner key={`${unitId}/${blockId} ${visit}`} unitId={unitId} blockId={blockId} onOutdated={beginAnew} />;
}

/** Without its unit a block can still be played; only its place and the next block aren't known. */
const loadUnit = (unitId: string) =>
  services.path.unit(unitId).catch((error: unknown) => {
    logFailure('block.unit', error);
    return null;
  });

function attemptAt(unitId: string, blockId: string) {
  // Remembered from the start of the visit: if the target has changed by the time a slow answer is
  // accepted, the result isn't recorded under the new one.
  const target = getTarget();
  return createAttempt({
    scope: unitId,
    key: blockId,
    send: (answer, kind, seconds) => services.blocks.submit(unitId, blockId, kind, answer, seconds),
    onAccepted(result) {
      if (target === getTarget()) recordBlockResult(unitId, blockId, result);
    },
  });
}

function Runner({ unitId, blockId, onOutdated }: BlockAddress & { onOutdated: () => void }) {
  const { t } = useTranslation();
  const { skills } = usePalette();
  // Created in the state initialiser so that later renders keep the same clock and draft.
  const [attempt] = useState(() => attemptAt(unitId, blockId));
  // The status follows the block alone. The unit comes as an extra, so a slow list doesn't hold up
  // the block.
  const load = useAsync(
    () => services.blocks.get(unitId, blockId),
    () => ({ unit: loadUnit(unitId) }),
  );
  // Checked when the screen regains focus, because a visit opened above it may have changed or
  // handed in the same draft.
  useRefreshOnFocus(() => attempt.isOutdated() && onOutdated());
  const progress = useSessionProgress(unitId);
  const { leave, exit, askBefore, moveOn } = useWayOut(PATH_ROUTES.unit(unitId), () => {
    const stake = attempt.stake();
    // What still loads holds no answers yet.
    if (stake === 'nothing' || load.status !== 'ready') return null;
    return {
      title: t('blocks.exit.title'),
      message: t(EXIT_TEXTS[stake]),
      cancel: t('blocks.exit.cancel'),
      confirm: t('blocks.exit.confirm'),
    };
  });

  // When the runner's key changes, React runs the old cleanup before the new effect, so going on
  // within a unit ends with the unit set.
  useEffect(() => {
    reportUnit.set(unitId);
    return () => reportUnit.clear(unitId);
  }, [unitId]);

  const block = load.status === 'ready' ? load.data : null;
  // Undefined while the list is on its way and null once it has failed. Both give an empty list
  // below, but `goOn` tells them apart.
  const { unit } = load.extras;
  const blocks = unit?.blocks ?? [];
  const { position, done } = placeOf(mergeProgress(blocks, progress), blockId);
  // The index counts from 0, so index 4 is shown as block 5.
  const place = t('blocks.position', { n: position.index + 1, count: position.count });

  function goOn(result: BlockResult | null) {
    // What comes next isn't known yet: the lesson's list, where the learner came from, will say.
    if (!('unit' in load.extras) && !result?.unit.done) return leave();
    // Progress is read afresh, since the value from the last render may be older than the result
    // just accepted.
    moveOn(addressAfter(unitId, mergeProgress(blocks, getSessionProgress(unitId)), blockId, result));
  }
  // Skipping asks less often than closing does: an untouched block, or an answer already sent, is
  // passed without a question.
  const skip = () => (attempt.isUnfinished() ? askBefore(() => goOn(null)) : goOn(null));

  return (
    <Screen
      avoidKeyboard
      topGap={8}
      spacing={12}
      top={<TopRow place={place} done={done} skill={block?.skill ?? null} onClose={exit} />}
    >
      {load.status === 'loading' && <WaitBlock label={t('common.loading')} onRetry={load.reload} />}
      {load.status === 'error' && (
        <View style={styles.failure}>
          <ErrorLine message={loadErrorText(t, load.error)} />
          <Button label={t('common.retry')} variant="secondary" onPress={load.reload} />
          <Button label={t('common.back')} variant="text" onPress={leave} />
        </View>
      )}
      {block && (
        <Resumable attempt={attempt} title={blockTitle(t, block)}>
          <BlockBody
            unit={{ id: unitId, title: unit?.unit.title ?? unitId, stage: unit?.unit.stage ?? '' }}
            block={block}
            position={position}
            submit={(answer) => attempt.submit(block.kind, answer)}
            onDone={goOn}
            onExit={exit}
            isSingleTry={false}
            chip={{ label: t(`ui.blockKind.${block.kind}`), skill: block.skill }}
            besideChip={block.grading === 'ai' && <KindChip label={t('ui.grading.ai')} {...skills.writing} />}
            skip={{ label: t('blocks.skip'), onPress: skip }}
          />
        </Resumable>
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({ failure: { gap: 12 } });
