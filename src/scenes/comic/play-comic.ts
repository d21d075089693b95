import type { SceneLine } from '@/services/http/vocabulary/vocab-scenes.records';
import type { PlayEnd } from '@/sound/device.types';
import { sayModel } from '@/voice/playback/play-model';
import { pause, type Run } from '../media/run';

/** In milliseconds. */
export const COMIC_TIMING = {
  /** Until the first line is heard. */
  lead: 600,
  /** A bubble fades in before its line is heard. */
  pop: 120,
  holdAfter: 450,
  moveSame: 250,
  moveOther: 350,
  end: 450,
  minBubble: 1300,
  /** A picture without lines. */
  silentHold: 3000,
} as const;

/** Time to read a line that couldn't be played. */
const UNHEARD_MS = 1200;

function gapBefore(lines: readonly SceneLine[], index: number): number {
  if (index === 0) return COMIC_TIMING.lead - COMIC_TIMING.pop;
  return lines[index]?.speaker === lines[index - 1]?.speaker ? COMIC_TIMING.moveSame : COMIC_TIMING.moveOther;
}

/** Speaks the lines in turn. `show` is told whose bubble is up, and null between them. */
export async function playComic(
  lines: readonly SceneLine[],
  show: (index: number | null) => void,
  run: Run,
): Promise<PlayEnd> {
  const { pop, holdAfter, minBubble, end, silentHold } = COMIC_TIMING;
  for (const [index, line] of lines.entries()) {
    if (!(await pause(run, gapBefore(lines, index)))) return 'stopped';
    show(index);
    const shownAt = performance.now();
    if (!(await pause(run, pop))) return 'stopped';
    const sound = await sayModel(line).catch(() => 'failed');
    if (sound === 'stopped' || (sound === 'failed' && !(await pause(run, UNHEARD_MS)))) return 'stopped';
    if (!(await pause(run, Math.max(holdAfter, minBubble - (performance.now() - shownAt))))) return 'stopped';
    show(null);
  }
  return (await pause(run, lines.length > 0 ? end : silentHold)) ? 'ended' : 'stopped';
}
