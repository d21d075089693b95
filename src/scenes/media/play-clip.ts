import type { Video, VideoEvent } from '@/platform/video/video.types';
import type { PlayEnd } from '@/sound/device.types';
import type { Run } from './run';

const RESUMES = 3;
const RESUME_AFTER_MS = 250;
/** A clip that hasn't moved for so long is given up, or whoever waits for its end would wait for ever. */
const STUCK_MS = 10_000;
/** A halt this close to the end is the end coming. */
const END_TOLERANCE_S = 0.15;
const SEEK_MARGIN_S = 0.05;

const timeLeft = (video: Video) => (video.length() > 0 ? video.length() - video.position() : Infinity);

/** Answers where the clip now stands. */
export function seekClip(video: Video, seconds: number): number {
  const last = video.length() > 0 ? video.length() - SEEK_MARGIN_S : Infinity;
  const target = Math.max(0, Math.min(last, seconds));
  video.seek(target);
  return target;
}

/** Plays a clip from where it stands, through short stalls. */
export function playClip(video: Video, rate: number, { signal, isWanted }: Run): Promise<PlayEnd> {
  // Paused in its very last moment: a phone would neither play nor end it again.
  if (timeLeft(video) < SEEK_MARGIN_S / 2) return Promise.resolve('ended');

  return new Promise((resolve) => {
    let resumes = 0;
    let reached = video.position();
    let resumeTimer: ReturnType<typeof setTimeout> | undefined;
    let stuckTimer = setTimeout(giveUp, STUCK_MS);

    function finish(end: PlayEnd) {
      clearTimeout(resumeTimer);
      clearTimeout(stuckTimer);
      unsubscribe();
      signal.removeEventListener('abort', halt);
      // A player that is only waiting for data would start again by itself.
      if (end !== 'ended') video.pause();
      resolve(end);
    }

    function halt() {
      finish('stopped');
    }

    function giveUp() {
      finish(video.hangUp() ? 'failed' : 'stopped');
    }

    function resumeSoon() {
      if (timeLeft(video) <= END_TOLERANCE_S) return;
      if (resumes === RESUMES) return halt();
      resumes += 1;
      clearTimeout(resumeTimer);
      resumeTimer = setTimeout(resume, RESUME_AFTER_MS);
    }

    function resume() {
      // Android pauses a clip for a call or an alarm, and would let it play on over them if it were asked to.
      if (isWanted() && !video.isAtRest()) video.play(rate);
      else halt();
    }

    function noteTime() {
      if (!isWanted()) return halt();
      const position = video.position();
      if (position === reached) return;
      reached = position;
      clearTimeout(stuckTimer);
      stuckTimer = setTimeout(giveUp, STUCK_MS);
    }

    const answers: Partial<Record<VideoEvent, () => void>> = {
      playing: () => clearTimeout(resumeTimer),
      paused: resumeSoon,
      time: noteTime,
      // On a phone every seek is a short stall, and none of the network's fault.
      sought: () => {
        resumes = 0;
      },
      ended: () => finish('ended'),
      failed: () => finish('failed'),
      refused: halt,
    };
    const unsubscribe = video.subscribe((event) => answers[event]?.());
    signal.addEventListener('abort', halt);
    video.play(rate);
  });
}
