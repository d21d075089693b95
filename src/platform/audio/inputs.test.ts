/*
 * Checks which input `readInputs` calls current while the mocked recorder answers the built-in
 * microphone throughout: a wired one in the list takes precedence, a Bluetooth one doesn't.
 */
import { audioInputs } from './inputs';

let mockTypes: string[];
jest.mock('expo-audio', () => ({
  RecordingPresets: { HIGH_QUALITY: {} },
  AudioModule: {
    // As Android's does while it isn't recording.
    AudioRecorder: class {
      release() {}
      async prepareToRecordAsync() {}
      getCurrentInput = async () => ({ type: 'MicrophoneBuiltIn' });
      getAvailableInputs = () => mockTypes.map((type) => ({ type }));
    },
  },
}));

it.each([
  ['MicrophoneWired', 'MicrophoneWired'],
  ['BluetoothSCO', 'MicrophoneBuiltIn'],
])('with a %s input beside the phone’s own, %s hears the learner', async (other, inUse) => {
  // Read only when `getAvailableInputs` is called, so each case can set its own list.
  mockTypes = ['MicrophoneBuiltIn', other];
  expect((await audioInputs.readInputs())?.current?.type).toBe(inUse);
});
