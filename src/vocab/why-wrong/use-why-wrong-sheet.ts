import { useState } from 'react';
import { type WhyWrongInfo, whyWrong } from './why-wrong-store';

/** The sheet of the screen that explains a mistake. */
export function useWhyWrongSheet() {
  const [info, setInfo] = useState<WhyWrongInfo | null>(null);
  return {
    info,
    close: () => setInfo(null),
    open(mistake: WhyWrongInfo) {
      whyWrong.set(mistake);
      setInfo(mistake);
    },
  };
}
