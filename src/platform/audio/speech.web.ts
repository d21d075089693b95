import type { SpeakOptions, SpeechEnd, SpeechVoice } from './speech.types';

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

/** Chrome loses a text that follows a `cancel` at once. */
const AFTER_CANCEL_MS = 50;
let cancelledAt = Number.NEGATIVE_INFINITY;

type Speech = { utterance: SpeechSynthesisUtterance; end: (how: SpeechEnd) => void };

/** What is being said. Some browsers drop an utterance that nothing refers to, and its events with it. */
let speech: Speech | null = null;

export function speak(text: string, { language, voiceId, rate = 1, onStart, onWord, onEnd }: SpeakOptions) {
  const browser = synthesis();
  if (!browser) {
    onEnd(new Error('this browser has no speech voice'));
    return;
  }
  const utterance = new SpeechSynthesisUtterance(text);
  const mine: Speech = {
    utterance,
    end(how) {
      if (speech !== mine) return;
      speech = null;
      onEnd(how);
    },
  };
  utterance.lang = language;
  utterance.rate = rate;
  utterance.voice = browser.getVoices().find((voice) => voice.voiceURI === voiceId) ?? null;
  utterance.onstart = () => onStart?.();
  utterance.onboundary = ({ name, charIndex }) => {
    if (name !== 'sentence') onWord?.(charIndex);
  };
  utterance.onend = () => mine.end('done');
  utterance.onerror = ({ error }) =>
    mine.end(error === 'canceled' || error === 'interrupted' ? 'stopped' : new Error(error));

  speech = mine;
  const begin = () => {
    if (speech === mine) browser.speak(utterance);
  };
  const wait = cancelledAt + AFTER_CANCEL_MS - Date.now();
  if (wait > 0) setTimeout(begin, wait);
  else begin();
}

export async function stopSpeaking() {
  // Between two texts there is nothing to cancel, and the next one may begin at once.
  if (!speech) return;
  const { end } = speech;
  cancelledAt = Date.now();
  synthesis()?.cancel();
  end('stopped');
}
