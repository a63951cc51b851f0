import { ignoreFailure } from '../settlement';

export const VOICE_SESSION_CHANGED = 'Voice session changed. Try the call again.';

/** One stretch of a voice session, from one close to the next. */
export type Generation = {
  /** Throws once the session has been closed. */
  assertCurrent(): void;
  /** Starts the step after the caller's own, and fails as soon as the session is closed. */
  untilClosed<Value>(step: () => Promise<Value>): Promise<Value>;
};

/** Closes a voice session: it ends the current generation and runs the teardowns one after another. */
export function createSessionTeardown(disconnect: () => Promise<void>) {
  let generation = createGeneration();
  /** From a close until the phone is known to be disconnected. */
  let closing = false;
  let chain: Promise<void> = Promise.resolve();
  let recovery: Promise<void> | undefined;

  function reopenAfter(work: () => Promise<void>): Promise<void> {
    const began = generation;
    return work().then(() => {
      if (generation === began) closing = false;
    });
  }

  function recover(): Promise<void> {
    return (recovery ??= reopenAfter(disconnect).finally(() => (recovery = undefined)));
  }

  return {
    generation: (): Generation => generation,
    isClosing: () => closing,

    /** Steps still `running` may register or connect after the teardown, so it is repeated for them. */
    close(teardown: () => Promise<void>, running: Promise<unknown>[]): Promise<void> {
      generation.end();
      generation = createGeneration();
      closing = true;
      const previous = chain;
      return (chain = reopenAfter(async () => {
        await previous.catch(ignoreFailure);
        await teardown();
        if (running.length === 0) return;
        await Promise.allSettled(running);
        await teardown();
      }));
    },

    /** Settles when no teardown is pending. After one that failed it disconnects once more. */
    async wait(): Promise<void> {
      let awaited;
      while (awaited !== chain) {
        awaited = chain;
        await awaited.catch(ignoreFailure);
        if (awaited === chain && closing) await recover();
      }
    },
  };
}

function createGeneration(): Generation & { end(): void } {
  const cancellers = new Set<(error: Error) => void>();
  let ended = false;
  const assertCurrent = () => {
    if (ended) throw new Error(VOICE_SESSION_CHANGED);
  };
  return {
    assertCurrent,
    untilClosed: (step) =>
      new Promise((resolve, reject) => {
        cancellers.add(reject);
        Promise.resolve()
          .then(assertCurrent)
          .then(step)
          .finally(() => cancellers.delete(reject))
          .then(resolve, reject);
      }),
    end() {
      ended = true;
      for (const cancel of cancellers) cancel(new Error(VOICE_SESSION_CHANGED));
    },
  };
}
