import { isPlainObject } from '@/domain';
import { createClientPublication, type ClientPublication } from '@/state';
import type { DirectorySnapshot } from '@/workspace';
import {
  failedRows,
  matchesReceipt,
  NATIVE_LIMIT_MS,
  pendingRows,
  receiptOf,
  tokenOf,
  type DirectoryRowReceipt,
  type DirectoryRowState,
  type RowMethods,
} from './rowRecords';

type Request = {
  snapshot: DirectorySnapshot;
  isCurrent: () => boolean;
  mayUpload: () => boolean;
  state: ClientPublication<DirectoryRowState>;
};

type Held = {
  snapshot: DirectorySnapshot;
  ready: { status: 'ready'; receipt: DirectoryRowReceipt };
};

export type RowRequest = ReturnType<ViewQueue['request']>;
export type ViewQueue = ReturnType<typeof createViewQueue>;

/**
 * One native view's uploads and releases, one at a time. Every token that the view gives out is
 * released exactly once, and a view that has failed once is not used again.
 */
export function createViewQueue(view: RowMethods) {
  const releases: string[] = [];
  let busy = false;
  let failure: DirectoryRowState | undefined;
  let held: Held | undefined;
  /** A request that is closed or replaced is no longer this one. */
  let current: Request | undefined;

  const liveRequest = () => (current?.isCurrent() ? current : undefined);

  function dropHeld(): void {
    if (held) releases.push(held.ready.receipt.token);
    held = undefined;
  }

  function fail(state: DirectoryRowState): void {
    failure ??= state;
    dropHeld();
    liveRequest()?.state.publish(failure);
  }

  function pump(): void {
    if (busy) return;
    const token = releases.shift();
    if (token !== undefined) return void operate(() => view.releaseRows(token));
    const request = liveRequest();
    if (!request) return;
    if (failure) request.state.publish(failure);
    else if (held?.snapshot === request.snapshot) request.state.publish(held.ready);
    else if (request.mayUpload()) void operate((checkTime) => upload(request, checkTime));
  }

  /** The queue stays busy until the native call settles, also past the deadline. */
  async function operate(work: (checkTime: () => void) => Promise<unknown>): Promise<void> {
    busy = true;
    const deadline = performance.now() + NATIVE_LIMIT_MS;
    const expire = () => fail(failedRows('row-operation-timeout'));
    // A timer can't fire while the script is busy, so the clock is asked as well.
    const checkTime = () => void (performance.now() >= deadline && expire());
    const timer = setTimeout(expire, NATIVE_LIMIT_MS);
    try {
      await Promise.resolve();
      await work(checkTime);
    } catch (cause) {
      fail({ status: 'failed', cause });
    }
    clearTimeout(timer);
    checkTime();
    busy = false;
    pump();
  }

  async function upload(request: Request, checkTime: () => void): Promise<void> {
    checkTime();
    if (failure || liveRequest() !== request || !request.mayUpload()) return;
    const { snapshot } = request;
    const result = await view.uploadRows(snapshot);
    checkTime();
    // A later request for the same rows is served by this upload too.
    const isWanted = () => liveRequest()?.snapshot === snapshot;

    let receipt: DirectoryRowReceipt;
    try {
      receipt = receiptOf(result, snapshot);
    } catch (invalid) {
      const token = tokenOf(result);
      if (token) await view.releaseRows(token);
      if (!token || isWanted()) throw invalid;
      return;
    }
    if (failure || !isWanted()) return void (await view.releaseRows(receipt.token));

    const replaced = held;
    held = { snapshot, ready: { status: 'ready', receipt } };
    current?.state.publish(held.ready);
    if (replaced) await view.releaseRows(replaced.ready.receipt.token);
  }

  function reject(request: Request, refusal: unknown): void {
    const isRefusal =
      liveRequest() === request &&
      held?.snapshot === request.snapshot &&
      isPlainObject(refusal) &&
      refusal.code === 'row-token-unavailable' &&
      matchesReceipt(refusal, held.ready.receipt);
    if (!isRefusal) return;
    fail(failedRows('token-refused'));
    pump();
  }

  async function close(request: Request): Promise<void> {
    if (current !== request) return;
    current = undefined;
    // A request that follows in the same turn may want the held rows again.
    await Promise.resolve();
    if (current) return;
    dropHeld();
    pump();
  }

  return {
    request(snapshot: DirectorySnapshot, isCurrent: () => boolean, mayUpload = () => true) {
      const state = createClientPublication<DirectoryRowState>(pendingRows);
      const request = { snapshot, isCurrent, mayUpload, state };
      current = request;
      if (failure && isCurrent()) state.publish(failure);
      pump();
      return {
        getSnapshot: state.getSnapshot,
        subscribe: state.subscribe,
        reject: (refusal: unknown) => reject(request, refusal),
        close: () => void close(request),
      };
    },
  };
}
