/**
 * Keeps at most one read of the phone in flight, however many ask. Whoever asks while the phone
 * is already answering shares the next read: the one under way may be older than the ring or the
 * end that they were just told of.
 */
export function createNativeVoiceStateReader<State>(
  readNative: () => Promise<State>,
): () => Promise<State> {
  let underWay: Promise<unknown> = Promise.resolve();
  let next: Promise<State> | undefined;

  return () => {
    if (!next) {
      next = underWay.then(() => {
        next = undefined;
        return readNative();
      });
      underWay = next.catch(() => {});
    }
    return next;
  };
}
