import type { Page } from 'playwright-core';

type TalkingWindow = Window & { said: string };

/**
 * Gives the page a speech voice, which this browser lacks. A single word is soon over; of a text it gets as far as the
 * second word, and goes on until it is stopped.
 */
export const giveVoice = (page: Page) =>
  page.addInitScript(() => {
    const talking = window as unknown as TalkingWindow;
    talking.said = '';
    const voice = Object.assign(new EventTarget(), {
      getVoices: () => [
        { voiceURI: 'ann', name: 'Ann', lang: 'en-US' },
        { voiceURI: 'ka', name: 'Ka', lang: 'yue-HK' },
      ],
      speak(utterance: SpeechSynthesisUtterance) {
        const next = utterance.text.indexOf(' ') + 1;
        talking.said = utterance.text;
        utterance.onstart?.({} as SpeechSynthesisEvent);
        if (next > 0) utterance.onboundary?.({ name: 'word', charIndex: next } as SpeechSynthesisEvent);
        else setTimeout(() => utterance.onend?.({} as SpeechSynthesisEvent), 50);
      },
      cancel() {
        talking.said = '';
      },
    });
    Object.defineProperty(window, 'speechSynthesis', { value: voice });
    Object.defineProperty(window, 'SpeechSynthesisUtterance', {
      value: function Utterance(this: { text: string }, text: string) {
        this.text = text;
      },
    });
  });

/** Waits until the voice says this text, or nothing. */
export const hear = (page: Page, text: string) =>
  page.waitForFunction((expected) => (window as unknown as TalkingWindow).said === expected, text);
