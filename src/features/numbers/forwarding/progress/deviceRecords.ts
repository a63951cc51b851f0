import { useEffect } from 'react';
import { workspaceCacheStore } from '@/data';
import { createStore, useStore } from '@/state';

type RecordKind<Kept> = {
  initial: Kept;
  /** From what is stored under the key, or from nothing. */
  read(text: string | null, key: string): Kept | Promise<Kept>;
};

export type DeviceRecords<Kept> = ReturnType<typeof createDeviceRecords<Kept>>;

/** Small records that the device keeps, by key. All pages share them: they stand on top of each other. */
export function createDeviceRecords<Kept>({ initial, read }: RecordKind<Kept>) {
  const table = createStore<ReadonlyMap<string, Kept>>(new Map());
  let wipesUnderWay = 0;

  /** Whether it was kept: nothing is while an account is being wiped. */
  function keep(key: string, kept: Kept): boolean {
    if (wipesUnderWay > 0) return false;
    table.set((records) => new Map(records).set(key, kept));
    return true;
  }

  function change(key: string, apply: (kept: Kept) => Kept): void {
    const current = table.get().get(key);
    const kept = apply(current ?? initial);
    if (kept !== current && keep(key, kept)) store(key, kept);
  }

  const store = (key: string, kept: Kept) =>
    void workspaceCacheStore.setItem(key, JSON.stringify(kept)).catch(() => {});

  async function load(key: string, wanted: () => boolean = () => true): Promise<void> {
    if (table.get().has(key)) return;
    const text = await workspaceCacheStore.getItem(key).catch(() => null);
    const kept = await read(text, key);
    if (!wanted() || table.get().has(key) || !keep(key, kept)) return;
    // It was made of other records, which may not be there the next time.
    if (text === null && kept !== initial) store(key, kept);
  }

  return {
    table,
    load,
    change,
    /** For a record that no page may have read yet. */
    changeLoaded: (key: string, apply: (kept: Kept) => Kept) =>
      load(key).then(() => change(key, apply)),
    forget(deleted: Promise<void>) {
      wipesUnderWay += 1;
      table.set(new Map());
      void deleted.then(() => (wipesUnderWay -= 1));
    },
  };
}

/** The records that have been read, which these soon will have been. */
export function useDeviceRecords<Kept>(
  { table, load }: DeviceRecords<Kept>,
  keys: readonly string[],
): ReadonlyMap<string, Kept> {
  const wanted = JSON.stringify(keys);
  useEffect(() => {
    let shown = true;
    for (const key of JSON.parse(wanted) as string[]) void load(key, () => shown);
    return () => {
      shown = false;
    };
  }, [load, wanted]);
  return useStore(table);
}
