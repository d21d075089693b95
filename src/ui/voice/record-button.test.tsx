import { act, render, screen } from '@testing-library/react-native';
import '@/core/i18n';
import { RecordButton } from './record-button';

type Step =
  | { props: { disabled?: boolean; preparing?: boolean; recording?: boolean } }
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

function touch(identifier: number) {
  const touches = [{ identifier: 0 }, { identifier: 1 }].slice(0, identifier + 1);
  return { nativeEvent: { identifier, touches, changedTouches: [{ identifier }] } };
}

function run(steps: readonly Step[], isReleaseHeard = true) {
  const heard: string[] = [];
  const button = (props = {}) => (
    <RecordButton
      onPressIn={() => heard.push('in')}
      onPressOut={isReleaseHeard ? (hasLetGo) => heard.push(hasLetGo ? 'out' : 'lost') : undefined}
      {...props}
    />
  );
  const { rerender, unmount } = render(button());
  for (const step of steps) {
    if (step === 'closed') {
      unmount();
    } else if (typeof step === 'object') {
      rerender(button(step.props));
    } else {
      const { props } = screen.getByRole('button');
      if (step === 'finger down' && !props.onStartShouldSetResponder()) continue;
      act(() => {
        for (const event of EVENTS[step]) props[event](touch(step === 'another finger brushes it' ? 1 : 0));
      });
    }
  }
  return heard.join(' ');
}

const DISABLED = { props: { disabled: true } };
const RECORDING = { props: { recording: true } };
const IDLE = { props: {} };

it.each<[string, Step[], string]>([
  ['the finger lifts', ['finger down', 'finger up'], 'in out'],
  ['the finger outlasts another one', ['finger down', 'another finger brushes it'], 'in'],
  ['the system takes the touch', ['finger down', 'touch taken away', 'finger up'], 'in lost'],
  ['the button turns disabled under the finger', ['finger down', DISABLED, 'finger up'], 'in out'],
  ['the button closes under the finger', ['finger down', 'closed'], 'in lost'],
  ['the take ends before the finger lifts', ['finger down', RECORDING, IDLE, 'finger up'], 'in out'],
  ['a screen reader activates it again', ['activated', RECORDING, 'activated', IDLE], 'in out'],
  [
    'that comes while it is disabled',
    ['activated', { props: { recording: true, disabled: true } }, 'activated'],
    'in out',
  ],
  ['a take begun without a finger ends by itself', ['activated', RECORDING, IDLE, 'activated'], 'in out in'],
  [
    'one begun without a finger is refused',
    ['activated', { props: { preparing: true } }, IDLE, 'activated'],
    'in out in',
  ],
  ['a finger ends a take begun without one', ['activated', 'finger down', 'finger up'], 'in out'],
])('releases an accepted press once, and tells whether the learner let go: %s', (_name, steps, heard) => {
  expect(run(steps)).toBe(heard);
});

it('refuses every press while it is disabled', () => {
  expect(run([DISABLED, 'finger down', 'finger up', 'activated', 'closed'])).toBe('');
});

it('takes each activation for a press where nobody waits for the release', () => {
  expect(run(['activated', 'activated'], false)).toBe('in in');
});

it('holds off a scroll view that wants the drifting finger', () => {
  render(<RecordButton />);
  const { props } = screen.getByRole('button');
  expect(props.onResponderTerminationRequest()).toBe(false);
  expect(props.onResponderGrant()).toBe(true);
});
