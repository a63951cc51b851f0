export type Forgetting = {
  /** Gives a test that turns true for good once the key is forgotten. */
  open(key: string): () => boolean;
  forget(key: string): void;
  forgetAll(): void;
  /** Forgets the key and runs its deletion, which `settled` then waits for. */
  wipe(key: string, erase: () => Promise<void>): Promise<void>;
  settled(key: string): Promise<void>;
};

/** Lets a store refuse the work of whoever opened a key before it was wiped. */
export function createForgetting(): Forgetting {
  const epochs = new Map<string, number>();
  let everyKey = 0;
  const wipes = new Map<string, Promise<void>>();
  const forget = (key: string) => void epochs.set(key, (epochs.get(key) ?? 0) + 1);
  return {
    open(key) {
      const opened = epochs.get(key);
      const openedAmong = everyKey;
      return () => epochs.get(key) !== opened || everyKey !== openedAmong;
    },
    forget,
    forgetAll() {
      everyKey += 1;
    },
    async wipe(key, erase) {
      forget(key);
      const deletion = erase();
      wipes.set(key, deletion);
      try {
        await deletion;
      } finally {
        if (wipes.get(key) === deletion) wipes.delete(key);
      }
    },
    async settled(key) {
      await wipes.get(key)?.catch(() => {});
    },
  };
}
