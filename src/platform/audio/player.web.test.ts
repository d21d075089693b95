import { createAudioPlayer } from './player.web';

/** The page's audio element, as far as it goes without a loudspeaker. */
class StandInAudio {
  /**
   * The element that the player under test created, so that a test can fire its events.
   */
  static latest: StandInAudio;
  static isAllowed = true;
  duration = 4;
  paused = true;
  error = { message: 'not found' };
  onerror = () => {};

  constructor() {
    StandInAudio.latest = this;
  }
  async play() {
    if (!StandInAudio.isAllowed) throw new Error('not allowed');
  }
  pause() {}
  load() {}
  removeAttribute() {}
}
// Set after the import, which works because the player looks these globals up only when it is
// called.
Object.assign(globalThis, { Audio: StandInAudio, HTMLMediaElement: { HAVE_FUTURE_DATA: 3 } });

it.each([
  ['the browser allows no sound before the first tap', false, 'Error: not allowed'],
  ['the file cannot be loaded', true, 'not found'],
])('tells when %s', async (_, isAllowed, expected) => {
  StandInAudio.isAllowed = isAllowed;
  const player = createAudioPlayer('a.mp3');
  const reported = new Promise((resolve) => player.onStatus(({ error }) => resolve(error)));
  player.play();
  // A refusal arrives through the rejected `play`; a loading error has to be fired by hand.
  if (isAllowed) StandInAudio.latest.onerror();
  expect(await reported).toBe(expected);
  // Stops the interval that `play` started, which would otherwise outlive the test.
  player.remove();
});
