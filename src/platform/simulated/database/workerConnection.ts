import { wrap } from 'comlink';
import type { Connection } from '../../queuedDatabase';

/** On a thread of its own, as on the phone: reading or storing years of calls holds up no screen. */
export function openConnection(name: string): Promise<Connection> {
  const worker = new Worker(new URL('./worker', window.location.href));
  const open = wrap<(name: string) => Connection>(worker);
  return new Promise((resolve, reject) => {
    worker.onerror = () => reject(new Error('The database could not be started.'));
    // The library's type for what stands in for the connection drops the type of the rows.
    open(name).then((connection) => resolve(connection as Connection), reject);
  });
}
