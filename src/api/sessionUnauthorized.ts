const listeners = new Set<() => void>();

/** Whoever listens is told when the service no longer takes the session. */
export function onSessionUnauthorized(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function sessionUnauthorized(): void {
  for (const listener of listeners) listener();
}
