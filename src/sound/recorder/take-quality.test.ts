/*
 * Follows a recording from 16-bit samples to decibels, from the decibels of its buffers to a
 * summary, and from there to a verdict on the take or the room. The verdicts read the live
 * configuration, which is shared, so it is set back after each test.
 */
import { applyRemoteConfig } from '@/core/remote-config';
import type { TakeSummary } from '../device.types';
import { assessTake, dbToUnit, environmentFromTake, rmsDbfs, spanSummary, summarize, THRESHOLDS } from './take-quality';

const pcm = (...samples: number[]) => new Uint8Array(Int16Array.from(samples).buffer);
const summary = (speechDb: number, noiseDb: number): TakeSummary => ({
  speechDb,
  noiseDb,
  snrDb: speechDb - noiseDb,
  windows: 20,
});

afterEach(() => {
  applyRemoteConfig({});
});

it('measures the level of a buffer', () => {
  expect(rmsDbfs(pcm())).toBe(-90);
  expect(rmsDbfs(new Uint8Array(1))).toBe(-90);
  expect(rmsDbfs(pcm(0, 0, 0))).toBe(-90);
  expect(rmsDbfs(pcm(-32_768, -32_768))).toBe(0);
  expect(rmsDbfs(pcm(16_384, -16_384))).toBeCloseTo(-6.02, 2);
  // The mean square is so small that it comes to about -126 dB, which is raised to the floor of
  // -90.
  expect(rmsDbfs(pcm(...Array(4000).fill(0), 1))).toBe(-90);
});

it('measures bytes that begin at an odd place of a larger buffer', () => {
  // An Int16Array can't be laid over an odd byte offset, so these samples need another way of
  // reading.
  const larger = new Uint8Array(5);
  larger.set(pcm(16_384, -16_384), 1);
  expect(rmsDbfs(larger.subarray(1))).toBeCloseTo(-6.02, 2);
});

it('takes the room from the quiet buffers and the voice from the loud ones', () => {
  const levels = [-20, -70, -30, -65, -60, -50];
  // Sorted, the six levels have places 0 to 5: 5 * 0.1 rounds to place 1, which is -65, and 5 *
  // 0.9 to place 5, which is -20.
  expect(summarize(levels)).toEqual({ noiseDb: -65, speechDb: -20, snrDb: 45, windows: 6 });
  // Sorting must work on a copy, as spanSummary finds the speech by the order in time.
  expect(levels[0]).toBe(-20);
  expect(summarize([])).toEqual({ noiseDb: -90, speechDb: -90, snrDb: 0, windows: 0 });
});

it('measures the voice only where the learner speaks', () => {
  const levels = [-70, -70, -70, -70, -20, -20, -70, -70, -70, -70];
  expect(summarize(levels).speechDb).toBe(-20);
  expect(spanSummary([...levels, -10], 1100, { startMs: 400, endMs: 600 })).toMatchObject({
    speechDb: -20,
    windows: 11,
  });
  for (const [startMs, endMs] of [
    [1000, 1200],
    [500, 400],
  ] as const) {
    // The first span starts at place 10 of 10 and the second ends before it starts, so neither
    // holds a level and the whole take counts.
    expect(spanSummary(levels, 1000, { startMs, endMs })).toEqual(summarize(levels));
  }
});

it.each([
  [600, summary(-38, -50), 'ok'],
  [599, summary(-20, -60), 'tooShort'],
  [5000, summarize([]), 'tooShort'],
  [2000, summary(-40, -50), 'tooQuiet'],
  [2000, summary(-20, -30), 'tooNoisy'],
])('judges a take of %i ms with %j as %s', (durationMs, levels, verdict) => {
  expect(assessTake(durationMs, levels)).toBe(verdict);
});

it('judges by the configuration that holds at that moment', () => {
  applyRemoteConfig({ audio: { min_speech_db: -30 } });
  expect(assessTake(2000, summary(-38, -60))).toBe('tooQuiet');
  expect(THRESHOLDS.minSpeechDb).toBe(-38);
});

it.each([
  [-37, -55, 'quiet'],
  [-33, -50, 'noisy'],
  [-32, -50, 'quiet'],
])('calls a room with speech at %i over %i dB %s', (speechDb, noiseDb, room) => {
  // At 17 dB over the room speech is still under minSnrDb plus the margin of 6; at 18 it no longer
  // is.
  expect(environmentFromTake(summary(speechDb, noiseDb))).toBe(room);
});

it('shows levels on a meter from 0 to 1', () => {
  expect([-80, -60, -38, -10, 0].map(dbToUnit)).toEqual([0, 0, 0.44, 1, 1]);
});
