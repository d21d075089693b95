/*
 * Keeps the mistake that a why-wrong sheet is showing, or null while it is closed.
 */
import { useState } from 'react';
import { type WhyWrongInfo, whyWrong } from '../../why-wrong/why-wrong-store';

export function useWhyWrongSheet() {
  const [info, setInfo] = useState<WhyWrongInfo | null>(null);
  return {
    info,
    // Clears the local state alone; the store keeps the mistake.
    close: () => setInfo(null),
    open(mistake: WhyWrongInfo) {
      whyWrong.set(mistake);
      setInfo(mistake);
    },
  };
}
