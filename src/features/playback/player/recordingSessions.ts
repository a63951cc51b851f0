/** Counts the holders of something shared, and runs `release` when the last of them lets go. */
export function createRecordingSessions(release: () => void): () => () => void {
  const holders = new Set<object>();
  return () => {
    const holder = {};
    holders.add(holder);
    return () => {
      if (holders.delete(holder) && holders.size === 0) release();
    };
  };
}
