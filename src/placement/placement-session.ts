import { useSyncExternalStore } from 'react';
import { appConfig } from '@/core/app-config';
import { createListeners } from '@/core/listeners';
import { getSelfReport } from '@/core/storage';
import { getTarget, onTargetChange } from '@/core/target';
import { services } from '@/services';
import type { LearnerLevel } from '@/services/constants';
import { logFailure } from '@/services/diagnostics-log';
import { ServiceError } from '@/services/errors';
import type { PlacementPath, PlacementReading } from '@/services/http/placement/placement.records';
import { accountState } from '@/shell/auth/account-state';
import { isPathEnabled, refreshPathAccess } from '@/shell/navigation/path-access';
import { sendAnswers } from '@/shell/onboarding/pending-saves';
import { onSessionEnd } from '@/shell/session-end';
import { placementQueue } from './placement-queue';
import { currentTest, runStanding } from './run-standing';
import { dropText } from './text-draft';
import type { Test } from './whats-left';

type PlacementSnapshot =
  { status: 'idle' | 'loading' } | { status: 'failed'; error: unknown } | ({ status: 'ready' } & Test);

const IDLE: PlacementSnapshot = { status: 'idle' };

let snapshot: PlacementSnapshot = IDLE;
/** The language and the test that the form was asked for; null before the first load. */
let loadedFor: string | null = null;
let loading: Promise<void> | null = null;
let run = 0;
/** A skip that is on its way. It ends whichever run the gateway has when it arrives, so no new one begins before. */
let skipping: Promise<unknown> | null = null;
const { subscribe, notify } = createListeners();

const wanted = () => `${getTarget()} ${currentTest()}`;

/** The level that the learner gave for this language. With several languages, only the gateway knows each one's. */
async function givenLevel(): Promise<LearnerLevel | undefined> {
  if (accountState() !== 'onboarded') return getSelfReport() ?? undefined;
  const target = getTarget();
  const { items } = await services.enrollment.list();
  return items.find((enrolled) => enrolled.target === target)?.selfReport ?? undefined;
}

function show(next: PlacementSnapshot) {
  snapshot = next;
  notify();
}

/** Whether the gateway would refuse answers to the form at hand: it is for another language or level, or closed. */
const isOutdated = () => loadedFor !== wanted() || runStanding.isHandedIn() || placementQueue.isForgotten();

export const getPlacementSnapshot = () => (isOutdated() ? IDLE : snapshot);

export const usePlacementSnapshot = () => useSyncExternalStore(subscribe, getPlacementSnapshot);

/** Call it before an `await`: the function that it returns tells whether the run is still the same afterwards. */
export function watchRun(): () => boolean {
  const mine = run;
  return () => mine === run;
}

async function fetchForm() {
  const isSameRun = watchRun();
  if (skipping) {
    await skipping;
    if (!isSameRun()) return;
  }
  // An enrolment that got lost should be there before the result.
  void sendAnswers();
  try {
    // A learner with the learning path gets the test of four skills; the shorter one would place nobody on the path.
    // For a new learner the app doesn't know that yet, and without an answer there is no test.
    const mustAsk = !isPathEnabled() && appConfig.dataSource === 'http';
    if (mustAsk && !(await refreshPathAccess())) throw new ServiceError('network', 'the access to the path is unknown');
    const level = await givenLevel();
    if (!isSameRun()) return;
    const test = isPathEnabled()
      ? await services.placement.formFour(level)
      : { form: await services.placement.form(level), path: null };
    if (!isSameRun()) return;
    loading = null;
    placementQueue.seed(test.form.done);
    show({ status: 'ready', ...test });
  } catch (error) {
    if (!isSameRun()) return;
    loading = null;
    logFailure('placement.form', error);
    show({ status: 'failed', error });
  }
}

/** Loads the form unless it is there; those who ask meanwhile share the load. Never fails. */
export async function ensurePlacementForm(): Promise<void> {
  if (loadedFor !== null && isOutdated()) resetPlacementSession();
  if (snapshot.status === 'ready') return;
  if (loading === null) {
    loadedFor = wanted();
    runStanding.beginOrResume();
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

/** Asks how far the gateway has come with reading and writing, and goes on from there. */
export async function catchUpWithPath(): Promise<PlacementPath | null> {
  const isSameRun = watchRun();
  const { path } = await services.placement.formFour(await givenLevel());
  if (path && isSameRun()) updatePlacementPath({ reading: path.reading, writingDone: path.writing.done });
  return path;
}

/** Forgets the form and the takes. Answers that are still on their way are ignored. */
export function resetPlacementSession() {
  run += 1;
  loading = null;
  loadedFor = null;
  show(IDLE);
  placementQueue.reset();
}

/** The next test begins with a new form and as an open run. */
export function endRun() {
  dropText();
  runStanding.forget();
  resetPlacementSession();
}

/** Ends the run here at once, and on the gateway by `tell`, which must not fail. */
export async function skipRun(tell: () => Promise<void>) {
  // At once: a take that still waits for its turn would reach the gateway after the skip, and begin another run.
  endRun();
  const mine = Promise.all([skipping, tell()]);
  skipping = mine;
  await mine;
  if (skipping === mine) skipping = null;
}

placementQueue.subscribe(() => {
  if (placementQueue.get().size > 0 && !runStanding.hasAnswers()) runStanding.noteAnswers();
  if (placementQueue.earlyExit()) runStanding.noteOffer();
  if (!placementQueue.isForgotten()) return;
  // An early exit from the old run must not spare the learner the sentences of the next one.
  runStanding.forget();
  // The form has gone out of date, and whoever shows it asks for a new one.
  notify();
});

// This module needn't be loaded at start-up: until it is, there is neither a form nor a take to forget.
onSessionEnd(() => {
  skipping = null;
  resetPlacementSession();
});
onTargetChange(resetPlacementSession);
