/*
 * Turns presses and player reports into the next `Viewing` through the pure functions of
 * `./viewing`. The `media` part is for the player, whose reports come back by `onEnd` and `onTime`
 * and count only while its `generation` is the current one. A clip in place is steered through
 * `control`; other changes of shot or start go through `goTo`, which raises `generation`.
 */
import { useRef, useState } from 'react';
import type { SceneShot } from '@/services/http/vocabulary/vocab-scenes.records';
import type { PlayEnd } from '@/sound/device.types';
import type { SceneVideoControl } from '../media/scene-video';
import type { ShotPos } from './shot-pos';
import { afterMedia, atTime, goTo, openViewing, toNext, toPrevious, type Viewing } from './viewing';

/** Plays a scene shot by shot. A clip is paused and sought; a comic or a voice can only begin again. */
export function useViewing(shots: readonly SceneShot[], startIndex: number) {
  const [viewing, setViewing] = useState(() => openViewing(shots.length, startIndex));
  const control = useRef<SceneVideoControl>(null);
  const { shot, playing, atEnd, broken, position, length, generation } = viewing;
  const isClip = (index: number) => Boolean(shots[index]?.videoUrl);

  /** A player may still report in the moment between being replaced and going. */
  const fromPlayer = (change: (now: Viewing) => Viewing) =>
    setViewing((now) => (now.generation === generation ? change(now) : now));

  function toggle() {
    if (atEnd) return setViewing((now) => goTo(now, 0, true));
    // A broken player can't resume, so `goTo` clears `broken` and asks for a new one at the kept
    // position.
    if (broken || !isClip(shot)) return setViewing((now) => goTo(now, shot, !playing, position));
    if (playing) control.current?.pause();
    else control.current?.play();
    // Pausing through `control` sends no report, so the flag is turned here.
    setViewing((now) => ({ ...now, playing: !playing, started: true }));
  }

  function seek(to: ShotPos) {
    // Half of a 10-second clip is second 5; the new position comes back through `onTime`.
    if (to.shot === shot && length > 0 && !atEnd && !broken) control.current?.seek(to.frac * length);
    else setViewing((now) => goTo(now, to.shot, now.playing, isClip(to.shot) ? to.frac : 0));
  }

  return {
    viewing,
    toggle,
    seek,
    previous: () => setViewing(toPrevious),
    next: () => setViewing(toNext),
    replay: (index: number) => setViewing((now) => goTo(now, index, true)),
    media: {
      control,
      autoPlay: playing,
      startAt: viewing.startAt,
      onEnd: (end: PlayEnd) => fromPlayer((now) => afterMedia(now, end)),
      onTime: (seconds: number, total: number) => fromPlayer((now) => atTime(now, seconds, total)),
    },
  };
}
