/*
 * Streams the microphone to `onBuffer` as 16-bit mono samples at `CAPTURE_RATE`, converting what
 * the device delivers at another rate.
 */
import { AudioModule } from 'expo-audio';
import { CAPTURE_RATE, type OpenCapture } from './capture.types';
import { hasWiredHeadset } from './inputs';
import { resamplePcm } from './pcm-resampler';

export const openCapture: OpenCapture = async (onBuffer) => {
  const stream = new AudioModule.AudioStream({ sampleRate: CAPTURE_RATE, channels: 1, encoding: 'int16' });
  // Made at the first buffer of another rate, then kept for those that follow.
  let convert: ((pcm: Uint8Array) => Uint8Array) | undefined;
  // Listens before the stream starts, so that no early buffer is missed.
  const subscription = stream.addListener('audioStreamBuffer', ({ data, sampleRate }) => {
    const pcm = new Uint8Array(data);
    // A device that can't record at the rate asked for takes the nearest one that it knows.
    if (sampleRate !== CAPTURE_RATE) convert ??= resamplePcm(sampleRate, CAPTURE_RATE);
    onBuffer(convert ? convert(pcm) : pcm, CAPTURE_RATE);
  });

  function stop() {
    subscription.remove();
    stream.stop();
    stream.release();
  }

  try {
    await stream.start();
  } catch (error) {
    // After a failed start the caller gets no `stop`, so the listener and the stream have to be
    // let go here.
    stop();
    throw error;
  }
  return { fromHeadset: hasWiredHeadset(), stop };
};
