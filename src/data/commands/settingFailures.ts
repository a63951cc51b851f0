/** A save that could not be finished. `retry` takes it up where it stopped. */
export class SettingWriteFailure extends Error {
  override readonly name = 'SettingWriteFailure';
  readonly retry: () => Promise<void>;

  constructor(failure: unknown, retry: () => Promise<void>) {
    const cause = failure instanceof SettingWriteFailure ? failure.cause : failure;
    super(cause instanceof Error ? cause.message : 'The setting could not be saved.', { cause });
    this.retry = retry;
  }
}

/** Throws once the account in which a save began is no longer the one shown. */
export function requireSettingScope(isCurrent: boolean): void {
  if (!isCurrent) throw new Error('Zandle account changed. Reopen these settings.');
}
