/*
 * Plays scripted touches to a record button and compares what it reports with a line of words.
 * `run` takes the steps in turn: a number moves the fake clock, an object changes the props or
 * makes the app lag, and a name sends the matching events. `Recorder` plays the screen: it notes
 * each call in `heard` and hands the recording state back as a prop. In the expected lines the
 * brackets are the start and the end of a hold, in order with the other calls.
 */
import { act, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import '@/core/i18n';
import { RecordButton } from './record-button';

type Step =
  | number
  | { props: { disabled?: boolean; recording?: boolean } }
  // What happens from then on has to wait for so long.
  | { busyMs: number }
  // What the system tells the button; a disabled one too, while it has the finger.
  | 'finger down'
  | 'finger up'
  | 'another finger brushes it'
  | 'touch taken away'
  | 'activated'
  | 'closed';

const EVENTS = {
  'finger down': ['onResponderStart'],
  'finger up': ['onTouchEnd'],
  // On Android the lift of any finger ends the responder's turn.
  'another finger brushes it': ['onResponderStart', 'onResponderRelease', 'onTouchEnd'],
  'touch taken away': ['onResponderTerminate'],
  activated: ['onAccessibilityAction'],
} as const;

/**
 * How far the stamps of touches lie behind the clock. It stays for the rest of the run, so the
 * time between later touches is kept.
 */
let busyMs = 0;

function touch(identifier: number) {
  // After `busyMs: 700` a lift is handled 700 ms after the press but stamped with the moment of
  // the press, so by its stamps the touch was short.
  const timestamp = performance.now() - busyMs;
  // Finger 0 alone, or both fingers when the event is about finger 1.
  const touches = [{ identifier: 0 }, { identifier: 1 }].slice(0, identifier + 1);
  return { nativeEvent: { identifier, timestamp, touches, changedTouches: [{ identifier }] } };
}

let heard: string[];

/** Records from the press until it is told to stop. */
function Recorder(props: object) {
  // The props of a step are spread last, so `recording: false` outweighs this state and ends the
  // recording from outside.
  const [recording, setRecording] = useState(false);
  const tell = (what: string, isRecording: boolean) => () => {
    heard.push(what);
    setRecording(isRecording);
  };
  return (
    <RecordButton
      recording={recording}
      onPressIn={tell('in', true)}
      onPressOut={(isTap) => tell(isTap ? 'tapped' : 'out', false)()}
      onPressLost={tell('lost', false)}
      onHold={(isHeld) => heard.push(isHeld ? '(' : ')')}
      {...props}
    />
  );
}

/** A number lets so many milliseconds pass. */
function run(...steps: Step[]) {
  // Both outlive a run, so each run has to reset them before it renders.
  heard = [];
  busyMs = 0;
  const { rerender, unmount } = render(<Recorder />);
  for (const step of steps) {
    if (step === 'closed') {
      unmount();
    } else if (typeof step === 'number') {
      jest.advanceTimersByTime(step);
    } else if (typeof step === 'object' && 'busyMs' in step) {
      busyMs = step.busyMs;
      jest.advanceTimersByTime(busyMs);
    } else if (typeof step === 'object') {
      rerender(<Recorder {...step.props} />);
    } else {
      // Looked up anew at each step, since a render may have replaced the handlers.
      const { props } = screen.getByRole('button');
      // Only a press is first offered to the button. One that it turns down is skipped, but the
      // steps after it still run.
      if (step === 'finger down' && !props.onStartShouldSetResponder()) continue;
      act(() => {
        for (const event of EVENTS[step]) props[event](touch(step === 'another finger brushes it' ? 1 : 0));
      });
    }
  }
  return heard.join(' ');
}

// The fake clock moves `performance.now()` along with the timers, so stamps and timeouts agree.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const DISABLED = { props: { disabled: true } };
const ENDED = { props: { recording: false } };
/**
 * 499 and 500 lie on either side of the border: the shorter press leaves the recording on, the
 * longer one ends it at the lift.
 */
const TAP: Step[] = ['finger down', 499, 'finger up'];
const HOLD: Step[] = ['finger down', 500, 'finger up'];

// In the second case the first tap gives `( in )` and the recording goes on; the press 350 ms
// later gives `( )` and its lift `tapped`. A line that doesn't end in `out`, `tapped` or `lost`
// stops while the button still records.
it.each<[string, Step[], string]>([
  ['held, until the finger lifts', HOLD, '( in ) out'],
  ['tapped, until the next tap', [...TAP, 350, ...TAP], '( in ) ( ) tapped'],
  ['tapped, though the app was too busy to notice', ['finger down', { busyMs: 700 }, 'finger up'], '( in )'],
  ['tapped and then held, while the finger is down', [...TAP, 350, 'finger down', 9000], '( in ) ('],
  ['tapped and then held, until the finger lifts', [...TAP, 350, ...HOLD], '( in ) ( ) out'],
  ['tapped and at once held, until the finger lifts', [...TAP, 50, ...HOLD], '( in ) ( ) out'],
  ['tapped twice at once, until a third tap', [...TAP, 50, ...TAP, 350, ...TAP], '( in ) ( ) ( ) tapped'],
  ['tapped twice at once, though the app was too busy to notice', [...TAP, { busyMs: 700 }, ...TAP], '( in ) ( )'],
  ['ended by a double tap, and not begun anew', [...TAP, 350, ...TAP, 10, ...TAP], '( in ) ( ) tapped'],
  ['activated, until the next time', ['activated', 350, 'activated', 350, 'activated'], '( in ) ( ) tapped ( in )'],
  ['activated, until a finger has pressed', ['activated', 350, ...HOLD], '( in ) ( ) out'],
  // An iPhone's touches are timed by a clock that stands still while the phone sleeps.
  ['activated, until a late finger has pressed', [{ busyMs: 9000 }, 'activated', 350, ...TAP], '( in ) ( ) tapped'],
  ['held, whatever another finger does', ['finger down', 500, 'another finger brushes it'], '( in'],
  ['held, until the system takes the touch', ['finger down', 100, 'touch taken away', 'finger up'], '( in ) lost'],
  ['tapped, until the system takes a touch', [...TAP, 350, 'finger down', 'touch taken away'], '( in ) ( ) tapped'],
  ['tapped and held, until that is taken', [...TAP, 350, 'finger down', 500, 'touch taken away'], '( in ) ( ) lost'],
  ['held, though the button turns disabled', ['finger down', DISABLED, 500, 'finger up'], '( in ) out'],
  ['tapped, though the button turns disabled', [...TAP, DISABLED, 350, ...TAP], '( in ) ( ) tapped'],
  ['held, until the button closes', ['finger down', 'closed'], '( in lost'],
  ['tapped, until the button closes', [...TAP, 350, 'closed'], '( in ) lost'],
  ['tapped, until it ends by itself', [...TAP, 350, ENDED, 'finger down'], '( in ) ( in'],
])('records while it is %s', (_name, steps, events) => {
  expect(run(...steps)).toBe(events);
});

// The press is turned down, while the lift and the activation do reach the button. Closing it
// reports no `lost`, as no recording had begun.
it('refuses every press while it is disabled', () => {
  expect(run(DISABLED, 'finger down', 'finger up', 'activated', 'closed')).toBe('');
});

it('holds off a scroll view that wants the drifting finger', () => {
  render(<RecordButton />);
  const { props } = screen.getByRole('button');
  // The refusal keeps the touch from other views that ask for it; the `true` on the grant tells
  // React Native to keep native components from taking it over.
  expect(props.onResponderTerminationRequest()).toBe(false);
  expect(props.onResponderGrant()).toBe(true);
});
