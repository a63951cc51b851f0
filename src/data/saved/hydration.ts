export type HydrationState = 'loading' | 'empty' | 'cached' | 'fresh';

/** Numbers runs, so that the late steps of one that was overtaken can be dropped. */
export class WorkspaceHydrationGeneration {
  current = 0;

  begin(): number {
    return (this.current += 1);
  }

  isCurrent(generation: number): boolean {
    return generation === this.current;
  }
}

export function isWorkspaceHydratedForAccount(
  hydratedAccountId: string | null | undefined,
  accountId: string,
): boolean {
  return hydratedAccountId === accountId;
}

/** An empty history isn't shown as one while the service may still bring it. */
export function waitingForNativeHistory(
  hydrationState: HydrationState,
  hasHistory: boolean,
  waitIsOver: boolean,
): boolean {
  return hydrationState !== 'fresh' && !hasHistory && !waitIsOver;
}
