/** Levels in dB below full scale; no windows were measured when `windows` is 0. */
export type TakeSummary = { noiseDb: number; speechDb: number; snrDb: number; windows: number };
export type TakeVerdict = 'ok' | 'tooShort' | 'tooQuiet' | 'tooNoisy';
export type SpeechSpan = { startMs: number; endMs: number };

/** One finished recording. */
export type Take = {
  /** Where its WAV file lies; null for a take without a file. */
  uri: string | null;
  durationMs: number;
  summary: TakeSummary;
  verdict: TakeVerdict;
  /** The microphone was pulled out before the end, so the rest of what was said is missing. */
  isCutOff?: boolean;
  /** Where in the file the learner speaks, when the file was not cut down to that. */
  speech?: SpeechSpan;
};

export type MicPermission = 'granted' | 'denied' | 'undetermined';

export type MicService = {
  status: () => Promise<MicPermission>;
  request: () => Promise<MicPermission>;
};

/** Told of every captured buffer: its meter value (0 to 1), speech-band level, 16-bit samples and their rate. */
export type OnLevel = (level: number, speechBandDb: number, pcm: Uint8Array, sampleRate: number) => void;

export type RecorderService = {
  /** `unwanted` is aborted when nobody waits for the microphone any more; the recorder that screens get sees to it. */
  start: (onLevel?: OnLevel, unwanted?: AbortSignal) => Promise<void>;
  /** `atOnce`: the take has ended with the last buffer that was heard, so no further one is waited for. */
  stop: (options?: { atOnce?: boolean }) => Promise<Take>;
  cancel: () => Promise<void>;
  /** Cuts a take down to its speech. The sample recorder has none. */
  trim?: (take: Take, span: SpeechSpan) => Promise<Take>;
  warmUp?: () => Promise<void>;
};

/** When the word at offset `at` (in UTF-16 units) is spoken, in seconds. */
export type WordTime = { at: number; start: number; end: number };

export type MicInput = {
  id: string;
  name: string;
  kind: 'builtIn' | 'wired' | 'bluetooth' | 'usb' | 'car' | 'other';
};

/** How a play ended. Nobody heard all of it unless it "ended". */
export type PlayEnd = 'ended' | 'stopped' | 'failed';

export type PlaySampleOptions = {
  rate?: number;
  url?: string;
  /** How long its recording may take to begin when no voice could read the text instead. */
  startLimitMs?: number;
  /** "ai" for an audio file, "device" for the phone's own voice. */
  onStart?: (source: 'ai' | 'device') => void;
  /** The offset in the text of the word that is spoken now. */
  onProgress?: (position: number) => void;
  wordTimes?: readonly WordTime[];
};

export type PlayGuideOptions = { language: string; url?: string; onStart?: () => void };

/** What is known of the microphone and the room, for the advice after a bad take. Levels are 0 to 1. */
export type InputInfo = {
  noise: number | null;
  noiseThreshold: number;
  loudEnough: boolean | null;
  /** Null for the built-in microphone. */
  micName: string | null;
  bluetooth: boolean;
};

export type AudioService = {
  environment: () => 'quiet' | 'noisy' | 'unknown';
  inputInfo: () => Promise<InputInfo>;
  useBuiltInMic: () => Promise<void>;
  /** Plays the model audio of a text, or speaks it. Never fails. */
  playSample: (text: string, options?: PlaySampleOptions) => Promise<PlayEnd>;
  playGuide: (text: string, options: PlayGuideOptions) => Promise<PlayEnd>;
  stopGuide: () => void;
  /** Plays a take of the learner; without one, or without its file, it ends as "failed". Never fails. */
  playRecording: (take: Take | null) => Promise<PlayEnd>;
  /** Ends every sound but the guide's. */
  stop: () => void;
  fetchFile: (url: string, options?: { timeoutMs?: number }) => Promise<string>;
  dropFile: (address: string) => void;
};
