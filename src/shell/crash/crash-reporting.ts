/*
 * Turns uncaught errors, rejections, render failures and sudden ends of the run before into
 * entries of the diagnostics log. Installing hooks up the watchers, reports a note left by the
 * last run, and from then on keeps the note in step with the app state: written while active,
 * removed otherwise. Errors of this run pass through reportCrash, which shares one set of keys for
 * its limit; the report on the run before goes past that limit.
 */
import { appBuild, appVersion } from '@/core/app-version';
import { isAppActive, onAppStateChange } from '@/platform/app-state';
import { watchUncaught } from '@/platform/uncaught';
import { logEvent } from '@/services/diagnostics-log';
import { currentRoute, markAlive, markCleanExit, runningCode, takeLeftMarker } from './alive-marker';

type CrashKind = 'crash.js' | 'crash.promise' | 'crash.render';
type Fields = Record<string, unknown>;

const MAX_REPORTS = 8;
const STACK_LINES = 12;

const reported = new Set<string>();
let isInstalled = false;

const memberOf = (error: unknown, name: 'message' | 'stack'): unknown =>
  typeof error === 'object' && error !== null ? (error as Fields)[name] : undefined;

/**
 * Trims the lines, drops blank ones and joins the first twelve, so a stack becomes one line of
 * text.
 */
function compactStack(stack: unknown): string | undefined {
  if (typeof stack !== 'string' || stack === '') return undefined;
  const lines = stack.split('\n').map((line) => line.trim());
  return lines.filter(Boolean).slice(0, STACK_LINES).join(' | ');
}

const commonFields = (): Fields => ({
  route: currentRoute(),
  version: appVersion() ?? undefined,
  build: appBuild() ?? undefined,
  update: runningCode(),
});

/** Reporting must never add a failure of its own. */
function quietly(report: () => void) {
  try {
    report();
  } catch {
    // Nothing is left to tell it to.
  }
}

/** Reports a failure that no screen caught: each once, and only the first few of a run. */
export function reportCrash(kind: CrashKind, error: unknown, extra: Fields = {}) {
  quietly(() => {
    const message = memberOf(error, 'message');
    // The kind is part of the key: the same message as crash.js and as crash.render makes two
    // reports. String throws for an object without a prototype, and quietly then drops the report.
    const key = `${kind}|${typeof message === 'string' ? message : String(error)}`;
    if (reported.has(key) || reported.size >= MAX_REPORTS) return;
    reported.add(key);
    logEvent(kind, error, { ...commonFields(), ...extra, stack: compactStack(memberOf(error, 'stack')) });
  });
}

export function checkPreviousRun() {
  const marker = takeLeftMarker();
  if (marker === null) return;
  const error = {
    name: 'ForegroundExit',
    message: 'previous run ended while in foreground (native crash, watchdog or out of memory)',
  };
  // The note's route replaces the current one, even when it is undefined. Version, build and
  // update stay those of this run.
  logEvent('crash.native', error, {
    ...commonFields(),
    route: marker.route,
    since: marker.since,
    prev_version: marker.version,
    prev_update: marker.update,
  });
}

export function installCrashReporting() {
  if (isInstalled) return;
  isInstalled = true;
  watchUncaught({
    onError(error, isFatal) {
      reportCrash('crash.js', error, { fatal: isFatal });
      if (isFatal) markCleanExit();
    },
    onRejection: (error) => reportCrash('crash.promise', error),
  });
  // Has to come before markAlive, which would overwrite the note of the run before.
  quietly(checkPreviousRun);
  if (isAppActive()) markAlive();
  onAppStateChange(() => (isAppActive() ? markAlive() : markCleanExit()));
}
