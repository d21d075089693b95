/*
 * Shows one unit with its head, required blocks, extras and a footer button for the next step. The
 * loaded unit is overlaid with the results of this session, and the parts below work from that
 * merged list, so that they agree with each other. Coming back into focus loads the unit again,
 * and so does a film visit that may have changed it.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { mergeProgress, useSessionProgress } from '@/blocks';
import { canOpenUnit } from '@/core/can-open-unit';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { useUnitFilms } from '@/scenes';
import { services } from '@/services';
import type { PathUnitBlock } from '@/services/http/path/path.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { DataPending, PathButton, Screen } from '@/ui';
import { BackButton } from '../parts/way-back';
import { BlockRows } from './block-rows';
import { UnitExtras } from './extras/unit-extras';
import { useFilmVisit } from './extras/use-film-visit';
import { UnitHead } from './unit-head';
import { blockToDo, isTried, requiredOf, titleOf } from './unit-rules';

export function UnitScreen({ unitId }: { unitId: string }) {
  const load = useAsync(() => services.path.unit(unitId));
  const [returns, setReturns] = useState(0);
  useRefreshOnFocus(() => {
    load.refresh();
    // The new count goes to useUnitFilms as the sign that the learner has returned.
    setReturns(returns + 1);
  });
  const detail = load.status === 'ready' ? load.data : null;
  const films = useUnitFilms(unitId, detail?.blocks ?? null, returns);
  const progress = useSessionProgress(unitId);
  const openFilm = useFilmVisit(unitId, load.refresh);

  // Before the unit has loaded this starts from an empty list, which is why the parts below also
  // check the detail or isOpen.
  const blocks = mergeProgress(detail?.blocks ?? [], progress);
  const required = requiredOf(blocks);
  const isOpen = detail !== null && canOpenUnit(detail.unit);
  return (
    <Screen spacing={16} footer={isOpen && <Footer unitId={unitId} blocks={blocks} />}>
      <BackButton />
      <DataPending load={load} />
      {detail && (
        <>
          <UnitHead detail={detail} required={required} />
          <BlockRows unitId={unitId} blocks={required} films={films} locked={!isOpen} />
        </>
      )}
      {isOpen && <UnitExtras unitId={unitId} blocks={blocks} films={films} onOpenFilm={openFilm} />}
    </Screen>
  );
}

function Footer({ unitId, blocks }: { unitId: string; blocks: PathUnitBlock[] }) {
  const { t } = useTranslation();
  // A failed block comes up again after the untried ones. When nothing is left, the button leads
  // to the result.
  const next = blockToDo(blocks);
  if (!next) {
    return (
      <PathButton raised label={t('unit.seeResult')} onPress={() => router.navigate(PATH_ROUTES.result(unitId))} />
    );
  }
  // A failed attempt counts as a beginning too, so the label says "Continue" even with no block
  // done.
  const hasBegun = blocks.some((block) => block.state === 'done' || isTried(block));
  return (
    <PathButton
      raised
      label={t(hasBegun ? 'unit.continue' : 'unit.start', { block: titleOf(t, next) })}
      onPress={() => router.navigate(PATH_ROUTES.block(unitId, next.id))}
    />
  );
}
