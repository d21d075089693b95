/*
 * Reads which version, build and over-the-air update the app runs, and compares versions. What the
 * platform reports is checked first, and a value that doesn't fit becomes null instead of an
 * error. Comparison never fails either, because a malformed version counts as 0.0.0.
 */
import { appInfo } from '@/platform/app-info';
import { runningUpdate } from '@/platform/updates';

const VERSION = /^\d{1,3}\.\d{1,3}\.\d{1,3}$/;

export const isVersion = (text: string) => VERSION.test(text);

const groups = (version: string) => (isVersion(version) ? version.split('.').map(Number) : [0, 0, 0]);

/** Negative when `a` is lower than `b`, 0 when equal, positive when higher. */
export function compareVersions(a: string, b: string): number {
  const [left, right] = [groups(a), groups(b)];
  for (const [index, group] of left.entries()) {
    // The first group that differs decides: 1.2.10 against 1.2.9 gives 1.
    const difference = group - (right[index] ?? 0);
    if (difference !== 0) return difference;
  }
  return 0;
}

export function isBelow(have: string | null, want: string): boolean {
  // An unknown own version is never below, so it can't shut a learner out.
  if (have === null || want === '0.0.0') return false;
  return compareVersions(have, want) < 0;
}

export function appVersion(): string | null {
  const { version } = appInfo();
  return version !== undefined && isVersion(version) ? version : null;
}

export function appBuild(): string | null {
  const { iosBuildNumber, androidVersionCode } = appInfo();
  // Text is made before the `||`, so that a code of 0 survives as "0".
  return (iosBuildNumber ?? androidVersionCode)?.toString() || null;
}

/** The over-the-air update that runs now; null when the app runs what was built into it. */
export function otaUpdate(): { id: string; createdAt: string | null } | null {
  const update = runningUpdate();
  if (!update.isEnabled || update.isEmbeddedLaunch || !update.updateId) return null;
  return { id: update.updateId.slice(0, 8), createdAt: update.createdAt?.toJSON() ?? null };
}
