import type { SpeakOptions, SpeechVoice } from './speech.types';

/** A page has its voices a moment after it has loaded. A browser that has none may never say so. */
const VOICES_WAIT_MS = 1000;

const synthesis = () => (typeof speechSynthesis === 'undefined' ? null : speechSynthesis);

let voicesLoaded: Promise<void> | undefined;

function waitForVoices(browser: SpeechSynthesis) {
  return new Promise<void>((resolve) => {
    browser.addEventListener('voiceschanged', () => resolve(), { once: true });
    setTimeout(resolve, VOICES_WAIT_MS);
  });
}

export async function listVoices(): Promise<SpeechVoice[]> {
  const browser = synthesis();
  if (!browser) return [];
  if (browser.getVoices().length === 0) {
    voicesLoaded ??= waitForVoices(browser);
    await voicesLoaded;
  }
  return browser.getVoices().map(({ voiceURI, name, lang }) => ({
    id: voiceURI,
    name,
    language: lang,
    quality: 'normal',
  }));
}

/** Held while it speaks: some browsers drop an utterance that nothing refers to, and its events with it. */
let speaking: SpeechSynthesisUtterance | null = null;

export function speak(text: string, { language, voiceId, rate = 1, onStart, onWord, onEnd }: SpeakOptions) {
  const browser = synthesis();
  if (!browser) {
    onEnd(new Error('this browser has no speech voice'));
    return;
  }
  const utterance = new SpeechSynthesisUtterance(text);
  utterance.lang = language;
  utterance.rate = rate;
  utterance.voice = browser.getVoices().find((voice) => voice.voiceURI === voiceId) ?? null;
  utterance.onstart = () => onStart?.();
  utterance.onboundary = ({ name, charIndex }) => {
    if (name !== 'sentence') onWord?.(charIndex);
  };
  utterance.onend = () => onEnd('done');
  utterance.onerror = ({ error }) =>
    onEnd(error === 'canceled' || error === 'interrupted' ? 'stopped' : new Error(error));
  speaking = utterance;
  browser.speak(speaking);
}

export async function stopSpeaking() {
  synthesis()?.cancel();
}
