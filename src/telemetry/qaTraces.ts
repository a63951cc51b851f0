/**
 * Traces for automated checks on a simulator. This app records none of them: whoever calls one goes
 * on as if it weren't there.
 */
export function measureQaNativeDirectoryWork<Result>(
  _stage: string,
  _rowCount: number,
  work: () => Result,
): Result {
  return work();
}

export function recordQaNativeDirectoryActivation(
  _phase: string,
  _activationKey: unknown,
  _flags: Readonly<Record<string, boolean>>,
  _readOrdinal = 0,
): void {}

export function traceQaOnboardingEntry(_summary: string): void {}

export function traceNativeStartup(_stage: string): void {}

export const qaContactSaveTraceEnabled = false;

export const qaContactSaveTrace = {
  beginReview: (_session: object): undefined => undefined,
  subscription: <Subscribe>({ subscribe }: { subscribe: Subscribe }): Subscribe => subscribe,
  request: (
    _stage: string,
    _path: string,
    _isPost: boolean,
    _requestId: string,
    _status?: number,
  ): void => {},
  renderStarted: (): void => {},
  rendered: (): void => {},
};
