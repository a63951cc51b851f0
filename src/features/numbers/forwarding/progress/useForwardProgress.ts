import { useCallback, useEffect, useMemo } from 'react';
import { workspaceCacheStore, type AccountKeyOwner } from '@/data';
import type { WorkspaceLine } from '@/domain';
import { onForeground } from '@/platform/foreground';
import { createStore, useStore } from '@/state';
import {
  initialProgress,
  isForwardProgressKey,
  isReplaced,
  parseProgress,
  progressKey,
  returnedFromVizez,
  withoutSuperseded,
  type ForwardSetupProgress,
  type ProgressChange,
} from './setupProgress';

type ForwardedLine = Pick<WorkspaceLine, 'id' | 'redirectedNumbers'>;

/** One for all pages: each stage is a page, and they stand on top of each other. */
const table = createStore<ReadonlyMap<string, ForwardSetupProgress>>(new Map());
let wipesUnderWay = 0;

export const forwardProgressKeys: AccountKeyOwner = {
  forget(_accountId, _identity, deleted) {
    wipesUnderWay += 1;
    table.set(new Map());
    void deleted.then(() => (wipesUnderWay -= 1));
  },
  keysOf: () => isForwardProgressKey,
};

/** Whether it was kept: nothing is while an account is being wiped. */
function keep(key: string, progress: ForwardSetupProgress): boolean {
  if (wipesUnderWay > 0) return false;
  table.set((records) => new Map(records).set(key, progress));
  return true;
}

function change(key: string, apply: ProgressChange): void {
  const current = table.get().get(key);
  const progress = apply(current ?? initialProgress);
  if (progress === current || !keep(key, progress)) return;
  workspaceCacheStore.setItem(key, JSON.stringify(progress)).catch(() => {});
}

async function load(key: string, wanted: () => boolean): Promise<void> {
  const text = await workspaceCacheStore.getItem(key).catch(() => null);
  // The system may have closed the app while the owner was in the dialer.
  if (wanted() && !table.get().has(key)) keep(key, returnedFromVizez(parseProgress(text)));
}

/** For a line whose setup no page may have read yet. */
export async function changeForwardProgress(lineId: string, number: string, apply: ProgressChange) {
  const key = progressKey(lineId, number);
  if (!table.get().has(key)) await load(key, () => true);
  change(key, apply);
}

/** Gives the progress of any number that forwards into one of these lines. */
export function useForwardRecords(lines: readonly ForwardedLine[]) {
  const records = useStore(table);
  const keys = lines.flatMap(({ id, redirectedNumbers = [] }) =>
    redirectedNumbers.map(({ number }) => progressKey(id, number)),
  );
  const wanted = JSON.stringify(keys);
  useEffect(() => {
    let shown = true;
    for (const key of JSON.parse(wanted) as string[]) {
      if (!table.get().has(key)) void load(key, () => shown);
    }
    return () => {
      shown = false;
    };
  }, [wanted]);
  return useCallback(
    (lineId: string, number: string) => records.get(progressKey(lineId, number)) ?? initialProgress,
    [records],
  );
}

/** The lines with what still speaks for the forwarding of their numbers. */
export function useCurrentForwarding<Line extends ForwardedLine>(lines: readonly Line[]): Line[] {
  const progressOf = useForwardRecords(lines);
  return useMemo(
    () =>
      lines.map((line) => ({
        ...line,
        redirectedNumbers: line.redirectedNumbers
          ?.filter((source) => !isReplaced(source, progressOf(line.id, source.number)))
          .map((source) => withoutSuperseded(source, progressOf(line.id, source.number))),
      })),
    [lines, progressOf],
  );
}

/** The setup's progress for a line and a cell number. Without a line there is none to change. */
export function useForwardProgress(lineId: string | undefined, number: string) {
  const key = lineId === undefined ? undefined : progressKey(lineId, number);
  const stored = useStore(table, (records) => (key ? records.get(key) : undefined));

  useEffect(() => {
    if (!key) return undefined;
    let shown = true;
    if (!table.get().has(key)) void load(key, () => shown);
    const stop = onForeground(() => {
      if (table.get().get(key)?.pending !== undefined) change(key, returnedFromVizez);
    });
    return () => {
      shown = false;
      stop();
    };
  }, [key]);

  const update = useCallback((apply: ProgressChange) => void (key && change(key, apply)), [key]);
  return { progress: stored ?? initialProgress, read: stored !== undefined, update };
}
