import { onForeground } from '@/platform/foreground';
import { syncGoogleContactSources } from '../sources/syncGoogleContactSources';
import type { OpenContacts } from './useOpenContacts';

const SYNC_INTERVAL_MS = 30_000;
const SPLIT_PENDING = 'Contact split sync is pending. Your split is kept on this device.';

/** Keeps the cloud contacts in step until the function that comes back is called. */
export function watchGoogleContacts({ store, isLive, show, setStatus }: OpenContacts): () => void {
  let running = false;

  async function sync(): Promise<void> {
    try {
      const document = await syncGoogleContactSources(store.repository, isLive);
      if (!isLive()) return;
      if (document) show(document);
      setStatus((status) => (status === SPLIT_PENDING ? '' : status));
    } catch {
      const document = await store.repository.read();
      if (!isLive()) return;
      show(document);
      if (document.cloudOutbox?.length) setStatus(SPLIT_PENDING);
    }
  }

  function run(): void {
    if (running) return;
    running = true;
    void sync()
      .catch(() => {})
      .finally(() => {
        running = false;
      });
  }

  run();
  const timer = setInterval(run, SYNC_INTERVAL_MS);
  const stopListening = onForeground(run);
  return () => {
    clearInterval(timer);
    stopListening();
  };
}
