import type { PlayEnd } from '@/sound/device.types';

/** Where the learner is in the scene. */
export type Viewing = {
  count: number;
  shot: number;
  furthest: number;
  playing: boolean;
  started: boolean;
  /** The last shot has ended once. */
  finished: boolean;
  atEnd: boolean;
  /** The shot's player has failed, and only a new one can try again. */
  broken: boolean;
  /** Fractions of the shot: where its player begins, and where it is now. */
  startAt: number;
  position: number;
  /** In seconds; 0 for all but a clip that has told it. */
  length: number;
  /** Each new value asks for a new player. */
  generation: number;
};

/** Beyond this share of a shot, "previous" leads to its start. */
const JUST_BEGUN = 0.15;

export function goTo(viewing: Viewing, index: number, playing: boolean, startAt = 0): Viewing {
  const shot = Math.max(0, Math.min(viewing.count - 1, index));
  return {
    ...viewing,
    shot,
    furthest: Math.max(viewing.furthest, shot),
    playing,
    started: viewing.started || playing,
    atEnd: false,
    broken: false,
    startAt,
    position: startAt,
    length: 0,
    generation: viewing.generation + 1,
  };
}

export function openViewing(count: number, startIndex: number): Viewing {
  const flags = { playing: false, started: false, finished: count === 0, atEnd: false, broken: false };
  return goTo(
    { ...flags, count, shot: 0, furthest: 0, startAt: 0, position: 0, length: 0, generation: 0 },
    startIndex,
    false,
  );
}

const isLast = ({ shot, count }: Viewing) => shot >= count - 1;
const finish = (viewing: Viewing): Viewing => ({
  ...viewing,
  position: 1,
  playing: false,
  atEnd: true,
  finished: true,
});

/** Only a shot that was played to its end leads on. */
export function afterMedia(viewing: Viewing, end: PlayEnd): Viewing {
  if (end !== 'ended') return { ...viewing, playing: false, broken: end === 'failed' };
  return isLast(viewing) ? finish(viewing) : goTo(viewing, viewing.shot + 1, viewing.playing);
}

export function atTime(viewing: Viewing, seconds: number, length: number): Viewing {
  const position = length > 0 ? Math.min(1, seconds / length) : 0;
  const isSame = position === viewing.position && length === viewing.length;
  return isSame || viewing.atEnd ? viewing : { ...viewing, position, length };
}

export const toPrevious = (viewing: Viewing) =>
  goTo(viewing, viewing.position > JUST_BEGUN ? viewing.shot : viewing.shot - 1, viewing.playing);

/** On the last shot a player at rest takes the place of the one that may still be playing. */
export const toNext = (viewing: Viewing) =>
  isLast(viewing) ? finish(goTo(viewing, viewing.shot, false)) : goTo(viewing, viewing.shot + 1, viewing.playing);
