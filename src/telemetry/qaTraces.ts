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
