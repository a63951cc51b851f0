import { onForeground } from '@/platform/foreground';
import { syncGoogleContactSources } from '../sources/syncGoogleContactSources';
import type { OpenContacts } from './useOpenContacts';

const SYNC_INTERVAL_MS = 30_000;
const SPLIT_PENDING = 'Contact split sync is pending. Your split is kept on this device.';

/** Keeps the cloud contacts in step until the function that comes back is called. */
export function watchGoogleContacts(contacts: OpenContacts): () => void {
  const { store, projection, isLive, show, setStatus, countries } = contacts;
  let running = false;
  /** Whoever comes back may have connected Google, after what is just being read. */
  let returned = false;
  let writtenIn = countries().join();

  async function sync(): Promise<void> {
    try {
      let document = await syncGoogleContactSources(store.repository, isLive);
      // After a failed opening nothing has said yet which people are one: they would stay doubled.
      if (!projection.get()) document ??= await store.repository.read();
      // On a new phone the lines may come after the first contacts, and say where those are from.
      const known = countries().join();
      if (isLive() && known !== writtenIn) {
        document = await store.repository.rewriteNumbers();
        writtenIn = known;
      }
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

  async function run(): Promise<void> {
    if (running) return;
    running = true;
    do {
      returned = false;
      await sync().catch(() => {});
    } while (returned && isLive());
    running = false;
  }

  void run();
  const timer = setInterval(() => void run(), SYNC_INTERVAL_MS);
  const stopListening = onForeground(() => {
    returned = true;
    void run();
  });
  return () => {
    clearInterval(timer);
    stopListening();
  };
}
