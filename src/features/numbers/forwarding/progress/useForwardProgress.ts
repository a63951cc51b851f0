import { useCallback, useEffect } from 'react';
import { onForeground } from '@/platform/foreground';
import { createDeviceRecords, useDeviceRecords } from './deviceRecords';
import {
  initialProgress,
  parseProgress,
  progressKey,
  returnedFromVizez,
  type ProgressChange,
} from './setupProgress';

/** How far each setup has come. The system may have closed the app while the owner was in the dialer. */
export const forwardSetups = createDeviceRecords({
  initial: initialProgress,
  read: (text) => returnedFromVizez(parseProgress(text)),
});

/** The setup's progress for a line and a cell number. Without a line there is none to change. */
export function useForwardProgress(lineId: string | undefined, number: string) {
  const key = lineId === undefined ? undefined : progressKey(lineId, number);
  const stored = useDeviceRecords(forwardSetups, key ? [key] : []).get(key ?? '');
  useEffect(
    () =>
      onForeground(() => {
        if (key && forwardSetups.table.get().get(key)?.pending !== undefined) {
          forwardSetups.change(key, returnedFromVizez);
        }
      }),
    [key],
  );
  const update = useCallback(
    (apply: ProgressChange) => void (key && forwardSetups.change(key, apply)),
    [key],
  );
  return { progress: stored ?? initialProgress, read: stored !== undefined, update };
}
