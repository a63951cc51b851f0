import { plainError } from '@/domain';
import { createStore, patchStore, shareStructure } from '@/state';

const POLL_MS = 5000;

type ListState<Item> = {
  items: readonly Item[];
  /** The first read has ended, well or not. */
  loaded: boolean;
  /** A change is under way. */
  busy: boolean;
  error?: string;
};

/** A list that a page reads again and again. Only the latest read counts, and only while it is shown. */
export function createPolledList<Item>(load: () => Promise<readonly Item[]>, failure: string) {
  const store = createStore<ListState<Item>>({ items: [], loaded: false, busy: false });
  let latest: object | undefined;

  function show(items: readonly Item[]): void {
    store.set((state) => shareStructure(state, { items, loaded: true, busy: state.busy }));
  }

  async function reload(): Promise<void> {
    const read = (latest = {});
    try {
      const items = await load();
      if (read === latest) show(items);
    } catch (error) {
      if (read === latest) patchStore(store, { loaded: true, error: plainError(error, failure) });
    } finally {
      if (read === latest) latest = undefined;
    }
  }

  const showError = (error?: string) => patchStore(store, { error });
  const dropRead = () => void (latest = undefined);

  /** The function that comes back ends the polling. */
  function follow(): () => void {
    // On a slow connection each poll would else overtake the last, and none ever be shown.
    const poll = () => {
      if (!latest && !store.get().busy) void reload();
    };
    poll();
    const timer = setInterval(poll, POLL_MS);
    return () => {
      clearInterval(timer);
      dropRead();
    };
  }

  /** One at a time: while one runs, another is ignored. `report` shows what became of it. */
  async function change(
    work: () => Promise<void>,
    changeFailure: string,
    report = showError,
  ): Promise<void> {
    if (store.get().busy) return;
    patchStore(store, { busy: true, error: undefined });
    try {
      await work();
    } catch (error) {
      report(plainError(error, changeFailure));
    } finally {
      patchStore(store, { busy: false });
    }
  }

  return { store, showError, show, reload, dropRead, follow, change };
}
