/*
 * Checks the steps from one `Viewing` to the next on a scene of three shots, and how a place on
 * the whole bar becomes a shot and a fraction of it.
 */
import { posOf } from './shot-pos';
import { afterMedia, atTime, goTo, openViewing, toNext, toPrevious } from './viewing';

const playingShot = (shot: number) => goTo(openViewing(3, 0), shot, true);

it('goes on only after a shot that has ended', () => {
  expect(afterMedia(playingShot(0), 'ended')).toMatchObject({ shot: 1, furthest: 1, playing: true });
  expect(afterMedia(playingShot(2), 'stopped')).toMatchObject({ shot: 2, playing: false, finished: false });
  expect(afterMedia(playingShot(0), 'failed')).toMatchObject({ shot: 0, playing: false, broken: true });
  expect(afterMedia(playingShot(2), 'ended')).toMatchObject({ playing: false, atEnd: true, finished: true });
});

// Second 1 of 10 is 0.1, below the limit of 0.15, so it leads a shot back; 0.5 leads to the same
// shot's start. From shot 0, `goTo` clamps -1 to 0.
it.each([
  [1, 1, 0],
  [1, 5, 1],
  [0, 1, 0],
])('leads back from shot %i at second %i of 10 to shot %i', (shot, second, to) => {
  expect(toPrevious(atTime(playingShot(shot), second, 10))).toMatchObject({ shot: to, position: 0, furthest: shot });
});

it('takes the player away when "next" is pressed on the last shot, and stays at the end', () => {
  const last = playingShot(2);
  // A late time report must not pull the position back from 1.
  const after = atTime(toNext(last), 0, 10);
  expect(after).toMatchObject({ playing: false, finished: true, position: 1, generation: last.generation + 1 });
});

// With four shots, 0.625 * 4 is 2.5: shot 2, halfway.
it.each([
  [0, 0, 0],
  [0.625, 2, 0.5],
  [1.5, 3, 1],
])('finds %f of the bar in shot %i at %f', (fraction, shot, frac) => {
  expect(posOf(fraction, 4)).toEqual({ shot, frac });
});
