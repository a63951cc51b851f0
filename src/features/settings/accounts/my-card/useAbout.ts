import { useContext } from 'react';
import {
  AndroidUpdateContext,
  appVersionLabel,
  checksUpdates,
  directDownload,
  FINISH_CALL_FIRST,
  useDeveloperVersionTap,
  useManualUpdate,
} from '@/features/updates';

export type About = ReturnType<typeof useAbout>;

/** Which version this is, and the ways to a newer one that this installation has. */
export function useAbout() {
  const context = useContext(AndroidUpdateContext);
  const { checking, message, check, download } = useManualUpdate(context);
  const label = appVersionLabel(context?.installation).replace(/^Version /, '');
  const { version, onPress } = useDeveloperVersionTap(label);
  const waits = !context?.callSafe;
  const updates = {
    detail: waits ? FINISH_CALL_FIRST : message,
    checking,
    disabled: checking || waits,
    check: () => void check(),
    download: directDownload(context) ? () => void download() : undefined,
    downloadDisabled: waits,
  };
  return { version, openDeveloper: onPress, updates: checksUpdates(context) ? updates : undefined };
}
