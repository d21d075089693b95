export type SpeechVoice = {
  id: string;
  name: string;
  /** A language tag such as "en-US". */
  language: string;
  quality: 'normal' | 'enhanced';
};

export type SpeechEnd = 'done' | 'stopped' | Error;

export type SpeakOptions = {
  language: string;
  /** Without one, the device picks a voice of the language. */
  voiceId?: string;
  rate?: number;
  onStart?: () => void;
  /** The offset in the text of the word that is spoken now. Not every voice tells. */
  onWord?: (position: number) => void;
  onEnd: (end: SpeechEnd) => void;
};
