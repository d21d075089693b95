import { CAPTURE_RATE, type OpenCapture } from './capture.types';
import { preferredInput } from './inputs.web';
import { openMicrophone } from './microphone.web';
import { createResampler, toPcm } from './pcm-resampler';

const BUFFER_SECONDS = 0.1;

// Runs in the browser's audio thread, so that a busy page loses no sound.
const COLLECTOR = `
registerProcessor('collector', class extends AudioWorkletProcessor {
  constructor({ processorOptions }) {
    super();
    this.buffer = new Float32Array(processorOptions.length);
    this.filled = 0;
  }
  process([[samples]]) {
    let taken = 0;
    while (samples && taken < samples.length) {
      const part = samples.subarray(taken, taken + this.buffer.length - this.filled);
      this.buffer.set(part, this.filled);
      taken += part.length;
      this.filled += part.length;
      if (this.filled === this.buffer.length) {
        this.port.postMessage(this.buffer);
        this.filled = 0;
      }
    }
    return true;
  }
});`;

function constraints(): MediaTrackConstraints {
  const uid = preferredInput();
  return {
    // Whatever would improve the sound changes the levels by which a take is judged.
    echoCancellation: false,
    noiseSuppression: false,
    autoGainControl: false,
    channelCount: 1,
    ...(uid === null ? {} : { deviceId: { ideal: uid } }),
  };
}

/** Some browsers refuse to feed a microphone into a context of another rate than their own. */
function createSource(media: MediaStream): MediaStreamAudioSourceNode {
  const context = new AudioContext({ sampleRate: CAPTURE_RATE });
  try {
    return context.createMediaStreamSource(media);
  } catch {
    void context.close();
    return new AudioContext().createMediaStreamSource(media);
  }
}

export const openCapture: OpenCapture = async (onBuffer) => {
  const media = await openMicrophone(constraints());
  let context: BaseAudioContext | undefined;

  function stop() {
    for (const track of media.getTracks()) track.stop();
    if (context instanceof AudioContext && context.state !== 'closed') void context.close();
  }

  try {
    const source = createSource(media);
    context = source.context;
    const { sampleRate } = context;
    const script = URL.createObjectURL(new Blob([COLLECTOR], { type: 'text/javascript' }));
    await context.audioWorklet.addModule(script).finally(() => URL.revokeObjectURL(script));

    const collector = new AudioWorkletNode(context, 'collector', {
      processorOptions: { length: Math.round(sampleRate * BUFFER_SECONDS) },
    });
    const resample = sampleRate === CAPTURE_RATE ? undefined : createResampler(sampleRate, CAPTURE_RATE);
    collector.port.onmessage = ({ data }: MessageEvent<Float32Array>) => {
      onBuffer(toPcm(resample ? resample(data) : data), CAPTURE_RATE);
    };
    for (const track of media.getTracks()) {
      track.onended = () => {
        // After a microphone that was pulled out comes silence without end, as if the learner had stopped speaking.
        collector.port.onmessage = null;
      };
    }
    // The browser runs only what leads to a loudspeaker; the collector itself gives out silence.
    source.connect(collector).connect(context.destination);
    return {
      fromHeadset: /headset|headphone|hands-?free|airpods/i.test(media.getAudioTracks()[0]?.label ?? ''),
      stop() {
        collector.port.onmessage = null;
        stop();
      },
    };
  } catch (error) {
    stop();
    throw error;
  }
};
