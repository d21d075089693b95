import { useSyncExternalStore } from 'react';
import { appConfig } from '@/core/app-config';
import { createListeners } from '@/core/listeners';
import { getConfig } from '@/core/remote-config';
import { getSelfReport, KEYS, storage } from '@/core/storage';
import { getTarget, onTargetChange } from '@/core/target';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import type { PlacementReading } from '@/services/http/placement/placement.records';
import { accountState } from '@/shell/auth/account-state';
import { refreshConfig } from '@/shell/frame/remote-config-sync';
import { isPathEnabled, refreshPathAccess } from '@/shell/navigation/path-access';
import { onSessionEnd } from '@/shell/session-end';
import { forgetHandedIn, isHandedIn } from './handed-in';
import { placementQueue } from './placement-queue';
import type { Test } from './whats-left';

export type PlacementSnapshot = { status: 'idle' | 'loading' | 'failed' } | ({ status: 'ready' } & Test);

const IDLE: PlacementSnapshot = { status: 'idle' };

let snapshot: PlacementSnapshot = IDLE;
/** The language and the level that the form was asked for; null before the first load. */
let loadedFor: string | null = null;
let loading: Promise<void> | null = null;
let run = 0;
const { subscribe, notify } = createListeners();

// After onboarding the gateway knows the level better than the learner once guessed it.
const selfReport = () => (accountState() === 'onboarded' ? undefined : (getSelfReport() ?? undefined));
const wanted = () => `${getTarget()} ${selfReport()}`;

function show(next: PlacementSnapshot) {
  snapshot = next;
  notify();
}

/** A form for another language or level is none. */
export const getPlacementSnapshot = () => (loadedFor === wanted() ? snapshot : IDLE);

export const usePlacementSnapshot = () => useSyncExternalStore(subscribe, getPlacementSnapshot);

/** Taken before a wait, it tells afterwards whether the run is still the same. */
export function watchRun(): () => boolean {
  const mine = run;
  return () => mine === run;
}

/** The learning path decides which test a learner gets, and about a new one nobody has asked yet. */
async function askAboutPath() {
  // Until the first configuration has come, the path counts as closed for everybody.
  if (storage.getText(KEYS.remoteConfig) === undefined) await refreshConfig(true);
  if (getConfig().path.access !== 'off') await refreshPathAccess();
}

async function fetchForm() {
  const isSameRun = watchRun();
  if (!isPathEnabled() && appConfig.dataSource === 'http') {
    await askAboutPath();
    if (!isSameRun()) return;
  }
  try {
    const test = isPathEnabled()
      ? await services.placement.formFour(selfReport())
      : { form: await services.placement.form(selfReport()), path: null };
    if (!isSameRun()) return;
    loading = null;
    placementQueue.seed(test.form.done);
    show({ status: 'ready', ...test });
  } catch (error) {
    if (!isSameRun()) return;
    loading = null;
    logFailure('placement.form', error);
    show({ status: 'failed' });
  }
}

/** Loads the form unless it is there; those who ask meanwhile share the load. Never fails. */
export async function ensurePlacementForm(): Promise<void> {
  if (loadedFor !== null && loadedFor !== wanted()) resetPlacementSession();
  if (snapshot.status === 'ready') return;
  if (loading === null) {
    loadedFor = wanted();
    // The test for another level takes the place of the one that was handed in.
    if (!isHandedIn()) forgetHandedIn();
    loading = fetchForm();
    show({ status: 'loading' });
  }
  await loading;
}

export function updatePlacementPath({ reading, writingDone }: { reading?: PlacementReading; writingDone?: boolean }) {
  if (snapshot.status !== 'ready' || snapshot.path === null) return;
  const { path } = snapshot;
  const writing = writingDone ? { ...path.writing, done: true } : path.writing;
  show({ ...snapshot, path: { ...path, reading: reading ?? path.reading, writing } });
}

/** Asks which reading question the gateway has come to. */
export async function catchUpWithReading() {
  const isSameRun = watchRun();
  const { path } = await services.placement.formFour(selfReport());
  if (path && isSameRun()) updatePlacementPath({ reading: path.reading });
}

/** Ends the run: whatever is still on its way concerns nobody. */
export function resetPlacementSession() {
  run += 1;
  loading = null;
  loadedFor = null;
  show(IDLE);
  placementQueue.reset();
}

// Nothing enters the queue without a form from here, so this module is up whenever there is something to forget.
onSessionEnd(resetPlacementSession);
onTargetChange(resetPlacementSession);
