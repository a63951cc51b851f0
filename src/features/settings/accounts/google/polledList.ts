import { plainError } from '@/domain';
import { createStore, patchStore, shareStructure } from '@/state';

const POLL_MS = 5000;

type ListState<Item> = {
  items: readonly Item[];
  /** A read has succeeded. Until then an empty list says nothing. */
  loaded: boolean;
  /** A change is under way. */
  busy: boolean;
  /** Of the last read. */
  error?: string;
  /** Of the last change. It stays through the polls, which would else clear it before it is read. */
  changeError?: string;
};

type ChangeOptions<Item> = {
  report?: (error?: string, whatFailed?: string) => void;
  whatFailed?: string;
  holds?: (items: readonly Item[]) => boolean;
};

/** A list that a page reads again and again. Only the latest read counts, and only while it is shown. */
export function createPolledList<Item>(load: () => Promise<readonly Item[]>, failure: string) {
  const store = createStore<ListState<Item>>({ items: [], loaded: false, busy: false });
  let latest: object | undefined;

  function show(items: readonly Item[]): void {
    store.set((state) =>
      shareStructure(state, { ...state, items, loaded: true, error: undefined }),
    );
  }

  async function poll(): Promise<void> {
    const read = (latest = {});
    try {
      const items = await load();
      if (read === latest) show(items);
    } catch (error) {
      if (read === latest) patchStore(store, { error: plainError(error, failure) });
    } finally {
      if (read === latest) latest = undefined;
    }
  }

  const showError = (changeError?: string) => patchStore(store, { changeError });

  async function reload(): Promise<void> {
    showError(undefined);
    await poll();
  }

  const dropRead = () => void (latest = undefined);

  /** The function that comes back ends the polling. */
  function follow(): () => void {
    // On a slow connection each poll would else overtake the last, and none ever be shown.
    const pollInTurn = () => {
      if (!latest && !store.get().busy) void poll();
    };
    pollInTurn();
    const timer = setInterval(pollInTurn, POLL_MS);
    return () => {
      clearInterval(timer);
      dropRead();
    };
  }

  /**
   * One at a time: while one runs, another is ignored. `report` shows why it failed, until the list
   * `holds` it all the same: its answer alone was lost.
   */
  async function change(
    work: () => Promise<void>,
    changeFailure: string,
    { report = showError, whatFailed, holds }: ChangeOptions<Item> = {},
  ): Promise<void> {
    if (store.get().busy) return;
    patchStore(store, { busy: true, error: undefined, changeError: undefined });
    try {
      await work();
    } catch (error) {
      report(plainError(error, changeFailure), whatFailed);
      await poll();
      if (holds?.(store.get().items)) report(undefined);
    } finally {
      patchStore(store, { busy: false });
    }
  }

  return { store, showError, show, reload, dropRead, follow, change };
}
