import { i18n } from '@/core/i18n';
import { audioInputs } from '@/platform/audio/inputs';
import type { RecorderInput } from '@/platform/audio/inputs.types';
import type { InputInfo } from '../device.types';
import { lastTake } from './last-take';
import { micInputs } from './mic-inputs';
import { liveThresholds, noiseMeter } from './take-quality';

const BLUETOOTH = /bluetooth|a2dp|hfp|\bsco\b/i;
const BUILT_IN = /built.?in|microphone|mic\b|telephony/i;
// Their names speak of a microphone too.
const PLUGGED_IN = /wired|headset|headphone|earphone|usb/i;

const describe = ({ type, name }: RecorderInput) => `${type} ${name}`;
const isBluetooth = (input: RecorderInput) => BLUETOOTH.test(describe(input));
const isBuiltIn = (input: RecorderInput) =>
  BUILT_IN.test(describe(input)) && !PLUGGED_IN.test(describe(input)) && !isBluetooth(input);

async function microphoneInUse(): Promise<Pick<InputInfo, 'micName' | 'bluetooth'>> {
  if (micInputs.canChoose()) {
    const { current } = await micInputs.list();
    if (current === null) return { micName: null, bluetooth: false };
    return {
      micName: current.kind === 'builtIn' ? null : current.name,
      bluetooth: current.kind === 'bluetooth',
    };
  }
  const current = (await audioInputs.readInputs())?.current;
  if (!current) return { micName: null, bluetooth: false };
  // A plug tells no name: Android gives that of the socket ("h2w") or of the phone itself.
  if (/wired/i.test(current.type)) return { micName: i18n.t('micCheck.kind.wired'), bluetooth: false };
  return { micName: isBuiltIn(current) ? null : current.name, bluetooth: isBluetooth(current) };
}

/** How loud the room and the learner were in the last take, and which microphone heard them. Never fails. */
export async function inputInfo(): Promise<InputInfo> {
  const summary = lastTake()?.summary;
  const { maxNoiseDb, minSpeechDb } = liveThresholds();
  const isMeasured = summary !== undefined && summary.windows > 0;
  return {
    noise: isMeasured ? noiseMeter(summary.noiseDb).value : null,
    noiseThreshold: noiseMeter(maxNoiseDb).value,
    loudEnough: isMeasured ? summary.speechDb >= minSpeechDb : null,
    ...(await microphoneInUse()),
  };
}

/** Fails only when the device refuses to switch. */
export async function useBuiltInMic(): Promise<void> {
  if (micInputs.canChoose()) {
    const { all } = await micInputs.list();
    const builtIn = all.find(({ kind }) => kind === 'builtIn');
    if (builtIn) await micInputs.choose(builtIn.id);
    return;
  }
  const inputs = await audioInputs.readInputs();
  const builtIn = inputs?.all.find(isBuiltIn);
  if (builtIn) inputs?.select(builtIn.uid);
}
