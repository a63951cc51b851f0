/*
 * Makes one save queue per scope, mounts it while the component lives, and counts as `saving`
 * while the queue has anything pending.
 */
import { useCallback, useEffect, useMemo } from 'react';
import { useStore } from '@/state';
import { useSettingSaveScope } from '@/workspace';
import { createSaveQueue } from './saveQueue';
import type { SettingSave, SettingSaveOptions } from './settingSaveRules';

/** A queue of saves whose failures show in a snackbar. Each use has its own. */
export function useSettingSaveFeedback(failure: string) {
  const scope = useSettingSaveScope();
  const queue = useMemo(() => createSaveQueue(scope), [scope]);
  useEffect(() => queue.mount(), [queue]);
  const saving = useStore(queue.pending, (count) => count > 0);
  // A failure text given with a single save wins over the hook's own.
  const save = useCallback(
    (run: SettingSave, options?: SettingSaveOptions) =>
      queue.enqueue(run, { ...options, failure: options?.failure ?? failure }),
    [queue, failure],
  );
  return { save, saving, withdrawNotice: queue.withdrawNotice };
}
