/*
 * Drives `playClip` with a fake ten-second video and fake timers. `playing` starts a run and hands
 * back `send`, which moves the clip, tells the event and lets time pass, so each test reads as a
 * list of events followed by what was played and reported.
 */
import type { Video, VideoEvent } from '@/platform/video/video.types';
import { playClip, seekClip } from './play-clip';

beforeEach(() => jest.useFakeTimers());

function playing(hangsUp = false) {
  let at = 0;
  // Replaced on subscribing and emptied on unsubscribing, so events after the end of a run reach
  // nobody.
  let tell = (_: VideoEvent) => {};
  const video = {
    play: jest.fn(),
    pause: jest.fn(),
    seek: () => tell('sought'),
    position: () => at,
    length: () => 10,
    isAtRest: jest.fn(() => false),
    hangUp: () => hangsUp,
    subscribe(listener) {
      tell = listener;
      return () => {
        tell = () => {};
      };
    },
  } satisfies Video;
  const stop = new AbortController();
  const onEnd = jest.fn();
  void playClip(video, 0.8, { signal: stop.signal, isWanted: () => !stop.signal.aborted }).then(onEnd);
  async function send(event: VideoEvent, position: number, thenMs = 250) {
    // Set before the event is told, because the handlers read `position()` while they answer it.
    at = position;
    tell(event);
    await jest.advanceTimersByTimeAsync(thenMs);
  }
  return { video, stop, onEnd, send };
}

// Five plays in all: the first one, one resume before the seek, and three after it, since `sought`
// sets the count back to 0.
it('resumes three times and gives up at the fourth stall, not counting those of seeks', async () => {
  const { video, onEnd, send } = playing();
  await send('paused', 1);
  seekClip(video, 2);
  for (const at of [2, 3, 4]) await send('paused', at);
  expect(video.play.mock.calls).toEqual(Array(5).fill([0.8]));
  expect(onEnd).not.toHaveBeenCalled();
  await send('paused', 5);
  expect(onEnd).toHaveBeenCalledWith('stopped');
  expect(video.pause).toHaveBeenCalled();
});

it('doesn’t play on over a call', async () => {
  const { video, onEnd, send } = playing();
  video.isAtRest.mockReturnValue(true);
  await send('paused', 1);
  expect(video.play).toHaveBeenCalledTimes(1);
  expect(onEnd).toHaveBeenCalledWith('stopped');
});

// At 9.9 of 10 only 0.1 seconds are left, within the tolerance of 0.15, so no resume is planned.
it('waits for the end after a halt just before it', async () => {
  const { video, onEnd, send } = playing();
  await send('paused', 9.9);
  await send('ended', 10);
  expect(video.play).toHaveBeenCalledTimes(1);
  expect(onEnd).toHaveBeenCalledWith('ended');
});

it('calls a resume off with the run', async () => {
  const { video, stop, send } = playing();
  // Only 100 of the 250 ms pass, so the resume is still pending when the run is aborted.
  await send('paused', 1, 100);
  stop.abort();
  await jest.advanceTimersByTimeAsync(1000);
  expect(video.play).toHaveBeenCalledTimes(1);
});

it.each([
  ['stopped', false],
  ['failed', true],
])('calls a clip "%s" that has stopped moving, however long it has played', async (end, hangsUp) => {
  const { onEnd, send } = playing(hangsUp);
  // Each move starts the ten seconds anew, so 27 seconds pass without an end. The same position
  // told again doesn't: 9000 + 1000 ms reach the limit.
  for (const at of [1, 2, 3]) await send('time', at, 9000);
  expect(onEnd).not.toHaveBeenCalled();
  await send('time', 3, 1000);
  expect(onEnd).toHaveBeenCalledWith(end);
});

it('seeks within the clip', () => {
  const { video } = playing();
  expect([seekClip(video, 100), seekClip(video, -3)]).toEqual([9.95, 0]);
});
