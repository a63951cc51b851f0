/*
 * Hands each row request to a queue that belongs to its view, creating the queue at the first
 * request. With a reporter, the view's row methods are wrapped so that a report goes out before
 * each call and after it settles; without one the queue is given the view itself. The wrapper
 * passes results and errors on unchanged.
 */
import type { DirectorySnapshot } from '@/workspace';
import type { DirectoryViewInstance, RowMethods } from './rowRecords';
import { createViewQueue, type ViewQueue } from './viewQueue';

type View = DirectoryViewInstance & RowMethods;

/** One step of a native call, for the trace. */
export type RowOperationReport = {
  queue: number;
  operation: number;
  kind: 'upload' | 'release';
  phase: 'upload-call' | 'release-call' | 'settled';
  event: 'dispatched' | 'resolved' | 'rejected';
  nativeTag: unknown;
  acceptedSequence?: number;
  rowCount?: number;
};

type Reporter = (report: RowOperationReport) => void;

export type NativeDirectoryRows = ReturnType<typeof createNativeDirectoryRows>;

/** A queue for each native view, which goes when its view goes. */
export function createNativeDirectoryRows(report?: Reporter) {
  const queues = new WeakMap<View, ViewQueue>();
  let queueCount = 0;
  return {
    request(view: View, ...asked: Parameters<ViewQueue['request']>) {
      const queue =
        queues.get(view) ??
        createViewQueue(report ? observeView(view, (queueCount += 1), report) : view);
      queues.set(view, queue);
      return queue.request(...asked);
    },
  };
}

function observeView(view: View, queue: number, report: Reporter): RowMethods {
  let operations = 0;
  // Rows mark the call as an upload; without them it is a release. Both kinds share one count per
  // view, so an upload, its release and the next upload are operations 1, 2 and 3.
  async function observe(call: () => Promise<unknown>, rows?: DirectorySnapshot) {
    const step = {
      queue,
      operation: (operations += 1),
      kind: rows ? 'upload' : 'release',
      nativeTag: view.nativeTag,
      acceptedSequence: rows?.acceptedSequence,
      rowCount: rows?.rows.length,
    } as const;
    report({ ...step, phase: `${step.kind}-call`, event: 'dispatched' });
    try {
      // Calling inside the try means that a method which throws at once is also reported as
      // rejected.
      const result = await call();
      report({ ...step, phase: 'settled', event: 'resolved' });
      return result;
    } catch (error) {
      report({ ...step, phase: 'settled', event: 'rejected' });
      throw error;
    }
  }
  return {
    uploadRows: (snapshot) => observe(() => view.uploadRows(snapshot), snapshot),
    releaseRows: (token) => observe(() => view.releaseRows(token)),
  };
}
