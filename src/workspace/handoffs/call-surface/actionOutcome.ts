/** A tap older than this is no longer what the owner wants. */
export const staleActionMs = 600_000;

/** A "Deferred" tap stays pending; after any other outcome the phone forgets it. */
export type ActionOutcome =
  | { _tag: 'Handled' | 'Deferred' | 'Discarded' }
  | { _tag: 'Unknown'; cause: unknown };

export type ActionVerdict = ActionOutcome | { _tag: 'Ready'; execute(): Promise<ActionOutcome> };

export const deferred: ActionOutcome = { _tag: 'Deferred' };
export const discarded: ActionOutcome = { _tag: 'Discarded' };

export function isStale({ receivedAt }: { receivedAt: number }): boolean {
  return Date.now() - receivedAt > staleActionMs;
}

export function dropStale(byId: Map<string, { receivedAt: number }>): void {
  for (const [id, entry] of byId) if (isStale(entry)) byId.delete(id);
}
