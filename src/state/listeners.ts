/** Those who wait for news of one kind. One that is removed while the others are being told is not told. */
export function createListeners() {
  const listeners = new Set<() => void>();
  return {
    /** Gives the function that removes the listener. */
    subscribe(listener: () => void): () => void {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    tell(): void {
      const told = [...listeners];
      for (const listener of told) if (listeners.has(listener)) listener();
    },
  };
}
