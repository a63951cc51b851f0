type OwnsScope = (scope: string) => boolean;

export type ScopeForgetting = {
  /** Refuses the account's scopes from now on; gives the test of which those are. */
  forget(accountId: string, identity: string, deleted?: Promise<unknown>): OwnsScope;
  admit(scope: string): void;
  refused(scope: string): boolean;
  /** Resolves when the deletions that concern the scope are over, well or not. */
  settled(scope: string): Promise<void>;
};

/** Every scope that begins with this is the account's. */
export function accountScopePrefix(accountId: string): string {
  return `${accountId}:`;
}

/**
 * Keeps work that began before an account's wipe from writing its keys back. The next read of a
 * scope, after a new sign-in, admits it again.
 */
export function createScopeForgetting(): ScopeForgetting {
  let refusals: OwnsScope[] = [];
  const deletions = new Set<{ owns: OwnsScope; over: Promise<unknown> }>();
  return {
    forget(accountId, identity, deleted) {
      const prefix = accountScopePrefix(accountId);
      const owns: OwnsScope = (scope) => scope === identity || scope.startsWith(prefix);
      refusals.push(owns);
      if (deleted) {
        const over = deleted.catch(() => {}).finally(() => deletions.delete(deletion));
        const deletion: { owns: OwnsScope; over: Promise<unknown> } = { owns, over };
        deletions.add(deletion);
      }
      return owns;
    },
    admit(scope) {
      refusals = refusals.filter((owns) => !owns(scope));
    },
    refused: (scope) => refusals.some((owns) => owns(scope)),
    async settled(scope) {
      await Promise.all([...deletions].filter(({ owns }) => owns(scope)).map(({ over }) => over));
    },
  };
}
