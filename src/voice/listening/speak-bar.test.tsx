/*
 * Renders the microphone bar with a made-up input state and checks which texts it shows and which
 * presses reach the input and the screen. `setUp` returns the list that callbacks write to, so a
 * test can compare the order of calls. The last test covers the heights of the wave's bars on
 * their own.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { i18n } from '@/core/i18n';
import { SpeakBar } from './speak-bar';
import type { AutoLabel, SpeakInput } from './speak-input.types';
import { waveHeights } from './voice-wave';

beforeAll(() => i18n.changeLanguage('en'));

function setUp(state: Partial<SpeakInput>, props: Partial<Parameters<typeof SpeakBar>[0]> = {}) {
  const events: string[] = [];
  const note = (name: string) => () => {
    events.push(name);
  };
  // An idle input with `autoLabel` null, which gives the bar with the hold button; a test that
  // sets a label gets the hands-free one.
  const input: SpeakInput = {
    recording: false,
    preparing: false,
    micOpen: false,
    elapsedMs: 0,
    levels: [],
    isUnderWay: false,
    isInterrupted: false,
    start: () => true,
    finish: async () => {},
    interrupt: async () => {},
    autoLabel: null,
    ...state,
  };
  render(<SpeakBar input={input} idle="Hold" release="Let go" sub="Read it" onStart={note('onStart')} {...props} />);
  return events;
}

it.each([
  [{}, {}, ['Hold', 'Read it']],
  [{ isInterrupted: true }, {}, ['Hold', 'The recording was cut short. You can say it again.']],
  [{ preparing: true }, {}, ['Getting ready…']],
  [{ recording: true }, {}, ['Tap to stop speaking']],
  [{ recording: true }, { busy: 'Checking' }, ['Checking']],
  [{ autoLabel: 'sayNow' as AutoLabel }, {}, ['Speak now', 'Read it']],
  [{ autoLabel: 'sayNow' as AutoLabel }, { busy: 'Checking' }, ['Checking']],
])('says for %j with %j: %j', (state, props, texts) => {
  setUp(state, props);
  // Collects every non-empty text in the order it is rendered, so a line that should be hidden,
  // such as the sub while recording, fails the test too.
  expect(screen.queryAllByText(/./).map((text) => text.props.children)).toEqual(texts);
});

it.each([
  [true, ['start', 'onStart']],
  [false, ['start']],
])('is one button, and tells the screen of each tap that counts, a double one once (%s)', (isTaken, expected) => {
  // `onStart` runs only if `start` returned true. The second press comes at once and must not
  // reach `start` even when the first was refused.
  const events: string[] = setUp({
    autoLabel: 'sayNow',
    start: () => {
      events.push('start');
      return isTaken;
    },
  });
  fireEvent.press(screen.getByRole('button', { name: 'Speak now' }));
  fireEvent.press(screen.getByRole('button', { name: 'Speak now' }));
  expect(events).toEqual(expected);
});

it.each([{ busy: 'Checking' }, { disabled: true }])('takes no tap with %j', (props) => {
  const events = setUp({ autoLabel: 'sayNow' }, props);
  fireEvent.press(screen.getByRole('button'));
  expect(events).toEqual([]);
});

it('draws the newest levels last, behind the silence before them', () => {
  expect(waveHeights([0.5], 3)).toEqual([8, 8, 32]);
  // Three bars take the last three levels, so the 9 is dropped. Level 0 gives the minimum 4, 1 the
  // maximum 28, and 0.5 the midpoint, 4 + 0.5 * 24 = 16.
  expect(waveHeights([9, 0, 0.5, 1], 3, 4, 28)).toEqual([4, 16, 28]);
  expect(waveHeights([], 12, 4, 28)).toEqual(Array(12).fill(4));
});
