import { AudioModule, type RecordingOptions, RecordingPresets } from 'expo-audio';
import { Platform } from 'react-native';
import type { AudioInputs, RecorderInput } from './inputs.types';

function createRecorder() {
  const { android, ios, web, ...common } = RecordingPresets.HIGH_QUALITY as RecordingOptions;
  return new AudioModule.AudioRecorder({ ...common, ...(Platform.OS === 'ios' ? ios : android) });
}

/** A wired headset takes the place of the phone's own microphone as soon as it is plugged in. */
const isWired = ({ type }: RecorderInput) => type === 'MicrophoneWired';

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
      const all = recorder.getAvailableInputs();
      return {
        // On Android a recorder that isn't recording always answers the built-in microphone.
        current: all.find(isWired) ?? (await recorder.getCurrentInput()),
        all,
        select: (uid) => recorder.setInput(uid),
      };
    } catch {
      return null;
    }
  },
};

let probe: ReturnType<typeof createRecorder> | undefined;

export function hasWiredHeadset(): boolean {
  try {
    probe ??= createRecorder();
    return probe.getAvailableInputs().some(isWired);
  } catch {
    return false;
  }
}
