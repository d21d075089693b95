/*
 * Keeps the settings in force: the last record and the tuning are held apart, and a change of
 * either recomputes `effective` from both, so they may arrive in any order.
 */
import { useSyncExternalStore } from 'react';
import { createListeners } from './listeners';
import { DEFAULT_CONFIG, mergeRemote, overlay, type RemoteConfig, type TargetTuning } from './remote-config-record';

let base: RemoteConfig = DEFAULT_CONFIG;
let tuning: TargetTuning | null = null;
let effective: RemoteConfig = base;
const { subscribe, notify } = createListeners();

function publish() {
  // Must precede notify, since listeners read it at once. Keeping one object between changes gives
  // useSyncExternalStore the stable snapshot it needs.
  effective = overlay(base, tuning);
  notify();
}

export function applyRemoteConfig(raw: unknown): string[] {
  const merged = mergeRemote(raw);
  base = merged.config;
  publish();
  return merged.rejected;
}

export function setTargetTuning(next: TargetTuning | null | undefined) {
  tuning = next ? { ...next } : null;
  publish();
}

export const getConfig = (): Readonly<RemoteConfig> => effective;

export const useRemoteConfig = (): Readonly<RemoteConfig> => useSyncExternalStore(subscribe, getConfig);
