/** Whoever wants to hear of the changes of one store. `subscribe` returns the function that ends it. */
export function createListeners<Facts extends unknown[] = []>() {
  const listeners = new Set<(...facts: Facts) => void>();
  return {
    subscribe(listener: (...facts: Facts) => void): () => void {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
    notify(...facts: Facts) {
      // A copy, since a listener may end itself or another while it is told.
      for (const listener of [...listeners]) listener(...facts);
    },
  };
}
