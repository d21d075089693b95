import { useState } from 'react';
import type { SpokenAnswer } from '../kit/use-scored-say';
import { type WhyWrongInfo, whyWrong } from './why-wrong-store';

/** The sheet of the screen that explains a mistake. */
export function useWhyWrongSheet() {
  const [info, setInfo] = useState<WhyWrongInfo | null>(null);
  return {
    info,
    close: () => setInfo(null),
    /**
     * Opens for other words than the right ones, and tells whether it did. An unclear sound in the right words needs no
     * reason: the screen shows which one it is.
     */
    explain({ match, heard }: SpokenAnswer, mistake: Omit<WhyWrongInfo, 'said'>): boolean {
      if (match !== false) return false;
      const explained = { ...mistake, said: heard ?? null };
      whyWrong.set(explained);
      setInfo(explained);
      return true;
    },
  };
}
