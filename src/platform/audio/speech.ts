import * as Speech from 'expo-speech';
import type { SpeakOptions, SpeechVoice } from './speech.types';

export async function listVoices(): Promise<SpeechVoice[]> {
  const voices = await Speech.getAvailableVoicesAsync();
  return voices.map(({ identifier, name, language, quality }) => ({
    id: identifier,
    name,
    language,
    quality: quality === Speech.VoiceQuality.Enhanced ? 'enhanced' : 'normal',
  }));
}

export function speak(text: string, { language, voiceId, rate = 1, onStart, onWord, onEnd }: SpeakOptions) {
  // The library would refuse a longer text without a word.
  if (text.length > Speech.maxSpeechInputLength) {
    onEnd(new Error('the text is too long for the speech voice'));
    return;
  }
  Speech.speak(text, {
    language,
    // Always given: the phone's voice keeps the rate of the text before.
    rate,
    ...(voiceId && { voice: voiceId }),
    onStart,
    onBoundary: ({ charIndex }: { charIndex: number }) => onWord?.(charIndex),
    onDone: () => onEnd('done'),
    onStopped: () => onEnd('stopped'),
    onError: (error) => onEnd(error),
  });
}

export const stopSpeaking = () => Speech.stop();
