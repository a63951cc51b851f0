import { failureStatus } from '@/api';
import { isPlainObject } from '@/domain';
import { deepEqual } from '@/state';
import { requireSettingScope, SettingWriteFailure } from './settingFailures';

/** Revision 0 is that of a document never saved. */
export type SettingDocument<Value> = { settings: Value; revision: number };

export type SettingSaveRequest<Value> = {
  expectedRevision: number;
  expected: Value;
  replacement: Value;
};

/** How a stored value reaches what is shown. */
export type SettingConfirmation<Value> = {
  isCurrent(): boolean;
  isValue(value: unknown): boolean;
  apply(document: SettingDocument<Value>): void;
  /** In place of `apply`, where the receipt tells of more than the value. */
  applyReceipt?(document: SettingDocument<Value>, receipt: unknown): void;
  refresh(): Promise<unknown>;
};

export type SettingSaveOptions<Value> = {
  current: SettingDocument<Value>;
  /** Runs again on each newer value. What it throws reaches the caller as it is. */
  change(value: Value): Value;
  /** Gives the receipt; fails with status 409 when the stored document is another. */
  send(request: SettingSaveRequest<Value>): Promise<unknown>;
  reload(): Promise<SettingDocument<Value>>;
  /** How often it is sent before a conflict counts as a failure. */
  attempts?: number;
  /** Throws to refuse the save before anything is sent. */
  preflight?(): void;
  confirmed?: SettingConfirmation<Value>;
};

/** Saves by compare-and-set, and makes the change again on a document that has moved on meanwhile. */
export async function saveSettingDocument<Value>(
  options: SettingSaveOptions<Value>,
): Promise<void> {
  type Document = SettingDocument<Value>;
  type Request = SettingSaveRequest<Value>;
  const { attempts = 3, confirmed } = options;
  const checkScope = () => requireSettingScope(confirmed?.isCurrent() ?? true);

  const requestOn = ({ settings, revision }: Document): Request => ({
    expectedRevision: revision,
    expected: settings,
    replacement: options.change(settings),
  });

  async function reload(retry: Retry): Promise<Document> {
    const document = await orRetry(options.reload, retry);
    checkScope();
    return document;
  }

  /** Gives the conflict, if there was one. After any other failure it may have been stored or not. */
  async function send(request: Request): Promise<{ conflict: unknown } | undefined> {
    checkScope();
    const retry = () => reconcile(request);
    let receipt: unknown;
    try {
      receipt = await options.send(request);
    } catch (error) {
      if (failureStatus(error) === 409) return { conflict: error };
      throw new SettingWriteFailure(error, retry);
    }
    if (confirmed) await orRetry(() => confirmReceipt(confirmed, request, receipt), retry);
    return undefined;
  }

  async function firstSave(document: Document, sendsLeft = attempts): Promise<void> {
    const refused = await send(requestOn(document));
    if (!refused) return;
    if (sendsLeft <= 1) throw new SettingWriteFailure(refused.conflict, reloadAndSave);
    return firstSave(await reload(reloadAndSave), sendsLeft - 1);
  }

  async function reloadAndSave(): Promise<void> {
    checkScope();
    return firstSave(await reload(reloadAndSave));
  }

  /** Finds out what became of a request before anything is sent again. */
  async function reconcile(request: Request, sendsLeft = attempts): Promise<void> {
    const retry = () => reconcile(request);
    checkScope();
    const stored = await reload(retry);
    const holds = (value: Value) => deepEqual(stored.settings, value);
    if (stored.revision <= request.expectedRevision) {
      const untouched = stored.revision === request.expectedRevision && holds(request.expected);
      if (untouched) return sendAgain(request, sendsLeft);
      const doubt = new Error("Couldn't confirm the saved setting. Reconnect and try again.");
      throw new SettingWriteFailure(doubt, retry);
    }
    const next = holds(request.replacement) ? undefined : requestOn(stored);
    if (next && !holds(next.replacement)) return sendAgain(next, sendsLeft);
    if (confirmed) await orRetry(() => acknowledge(confirmed, stored), retry);
  }

  async function sendAgain(request: Request, sendsLeft: number): Promise<void> {
    const refused = await send(request);
    if (!refused) return;
    if (sendsLeft <= 1) throw new SettingWriteFailure(refused.conflict, () => reconcile(request));
    return reconcile(request, sendsLeft - 1);
  }

  checkScope();
  try {
    options.preflight?.();
  } catch (error) {
    throw new SettingWriteFailure(error, reloadAndSave);
  }
  return firstSave(options.current);
}

type Retry = () => Promise<void>;

async function orRetry<Result>(step: () => Promise<Result>, retry: Retry): Promise<Result> {
  try {
    return await step();
  } catch (error) {
    throw new SettingWriteFailure(error, retry);
  }
}

async function confirmReceipt<Value>(
  confirmed: SettingConfirmation<Value>,
  { expectedRevision, replacement }: SettingSaveRequest<Value>,
  receipt: unknown,
): Promise<void> {
  const revision = expectedRevision + 1;
  // What was sent may hold words of a newer app, which no check here knows.
  const isValue = (value: unknown): value is Value =>
    value !== undefined && (confirmed.isValue(value) || deepEqual(value, replacement));
  if (!isPlainObject(receipt) || receipt.revision !== revision || !isValue(receipt.value)) {
    throw new Error(
      'The settings save could not be confirmed. Reconnect to check the saved value.',
    );
  }
  if (!confirmed.isCurrent()) return;
  const document = { settings: receipt.value, revision };
  if (confirmed.applyReceipt) confirmed.applyReceipt(document, receipt);
  else confirmed.apply(document);
  await confirmed.refresh().catch(() => {});
}

/** The service holds the change, but its receipt is lost. */
async function acknowledge<Value>(
  confirmed: SettingConfirmation<Value>,
  stored: SettingDocument<Value>,
): Promise<void> {
  requireSettingScope(confirmed.isCurrent());
  if (confirmed.applyReceipt) {
    // Only a read can bring what else the receipt would have told.
    await confirmed.refresh();
  } else {
    confirmed.apply(stored);
    await confirmed.refresh().catch(() => {});
  }
}
