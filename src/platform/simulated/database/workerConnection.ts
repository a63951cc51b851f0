import { wrap } from 'comlink';
import type { Connection } from '../../queuedDatabase';

/** On a thread of its own, as on the phone: reading or storing years of calls holds up no screen. */
export async function openConnection(name: string): Promise<Connection> {
  const worker = new Worker(new URL('./worker', window.location.href));
  const open = wrap<(name: string) => Connection>(worker);
  const notStarted = new Promise<never>((_, reject) => {
    worker.onerror = () => reject(new Error('The database could not be started.'));
  });
  try {
    // The library's type for what stands in for the connection drops the type of the rows.
    const { exec, run, all, close } = (await Promise.race([open(name), notStarted])) as Connection;
    return { exec, run, all, close: () => close().finally(() => worker.terminate()) };
  } catch (failure) {
    worker.terminate();
    throw failure;
  }
}
