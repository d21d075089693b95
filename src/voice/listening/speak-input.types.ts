/** What a hands-free bar says; each is a text under "conversation.voice". */
export type AutoLabel = 'getReady' | 'sayNow' | 'listening' | 'sendingSoon' | 'tapToSpeak' | 'samplePlaying' | 'micOff';

/** One way to take a spoken answer, whichever mode the learner has chosen. */
export type SpeakInput = {
  recording: boolean;
  /** The button is held, but the recorder isn't ready yet. */
  preparing: boolean;
  /** The app listens hands-free. */
  micOpen: boolean;
  elapsedMs: number;
  /** The newest meter values from 0 to 1, oldest first. */
  levels: readonly number[];
  /** From the first word, or the press, until the screen has the take. */
  isUnderWay: boolean;
  /** The last take was thrown away before the learner had finished: they can say it again. */
  isInterrupted: boolean;
  /** The press, or the tap. Answers whether it was accepted. */
  start: () => boolean;
  /** The learner has finished, or was stopped in the middle. Hands-free the app knows both by itself. */
  finish: (isTap?: boolean) => Promise<void>;
  interrupt: () => Promise<void>;
  /** Null while the answer is taken with the button. */
  autoLabel: AutoLabel | null;
};
