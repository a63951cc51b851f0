/**
 * Where a build for automated checks would write down what the app does. This one doesn't: the
 * traces can be called anywhere and cost nothing.
 */
export function traceQaConversationNavigation(_stage: string): void {}

export function traceQaWorkspaceHydration(_stage: string): void {}

export function recordQaNativeDirectoryActivation(_phase: string, _activationKey: string): void {}

export function measureQaNativeDirectoryWork<Result>(
  _stage: string,
  _rows: number,
  work: () => Result,
): Result {
  return work();
}

export const qaContactSaveTraceEnabled = false;

export const qaContactSaveTrace = {
  beginReview(): void {},
  subscription: <Subscribe>(store: { subscribe: Subscribe }): Subscribe => store.subscribe,
  request(_stage: string): void {},
  renderStarted(): void {},
  rendered(): void {},
};
