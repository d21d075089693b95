/** A text that was asked for and stayed silent. */
export type Unheard = {
  readonly language: string;
  /** It has no recording, and the device no voice for its language. Otherwise the connection may be at fault. */
  readonly lacksVoice: boolean;
};

const listeners = new Set<(unheard: Unheard) => void>();

/** Tells whatever screen there is. What nobody sees now concerns nobody later. */
export function tellUnheard(unheard: Unheard) {
  for (const listener of listeners) listener(unheard);
}

/** Returns the function that ends the listening. */
export function onUnheard(listener: (unheard: Unheard) => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}
