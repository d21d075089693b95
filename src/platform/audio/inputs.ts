import { AudioModule, type RecordingOptions, RecordingPresets } from 'expo-audio';
import { Platform } from 'react-native';
import type { AudioInputs } from './inputs.types';

function createRecorder() {
  const { android, ios, web, ...common } = RecordingPresets.HIGH_QUALITY as RecordingOptions;
  return new AudioModule.AudioRecorder({ ...common, ...(Platform.OS === 'ios' ? ios : android) });
}

/** Lives on after the question, since the answer may choose an input with it; the next question puts it away. */
let asked: ReturnType<typeof createRecorder> | undefined;

/** The audio library can neither list the inputs of its capture stream nor choose among them. */
export const audioInputs: AudioInputs = {
  async readInputs() {
    try {
      asked?.release();
      const recorder = createRecorder();
      asked = recorder;
      await recorder.prepareToRecordAsync();
      return {
        current: await recorder.getCurrentInput(),
        all: recorder.getAvailableInputs(),
        select: (uid) => recorder.setInput(uid),
      };
    } catch {
      return null;
    }
  },
};

let probe: ReturnType<typeof createRecorder> | undefined;

/** A wired headset takes the place of the phone's own microphone as soon as it is plugged in. */
export function hasWiredHeadset(): boolean {
  try {
    probe ??= createRecorder();
    return probe.getAvailableInputs().some(({ type }) => type === 'MicrophoneWired');
  } catch {
    return false;
  }
}
