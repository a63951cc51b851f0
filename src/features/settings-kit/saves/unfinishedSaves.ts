const running = new Set<Promise<unknown>>();
const openFields = new Set<() => void>();

export function trackSave<Result>(save: Promise<Result>): Promise<Result> {
  const forget = () => running.delete(save);
  running.add(save);
  save.then(forget, forget);
  return save;
}

/** `commit` saves what the field holds. The function that comes back forgets the field. */
export function trackField(commit: () => void): () => void {
  openFields.add(commit);
  return () => void openFields.delete(commit);
}

/**
 * Saves what is still typed in any field, and settles once no save is left. To be awaited before
 * another account is shown, which would skip them. A page that is being left stays mounted until
 * it has slid away, so its fields haven't committed by themselves yet.
 */
export async function finishSettingSaves(): Promise<void> {
  for (const commit of openFields) commit();
  while (running.size > 0) await Promise.allSettled(running);
}
