const listeners = new Set<() => void>();

/** Whoever listens is told of a sign-in that didn't go through the sign-in screens. */
export function onSessionOpened(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function sessionOpened(): void {
  for (const listener of listeners) listener();
}
