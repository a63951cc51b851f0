import { useEffect, useState } from 'react';
import { callUiPreviewEnabled } from '@/platform/buildSettings';
import { haptics } from '@/platform/haptics';
import { readyNumber, type NumberState } from '../steps/readyNumber';
import { useOrderedNumbers } from '../steps/useOrderedNumbers';

const PREVIEW_ARRIVAL_MS = 3000;

/** The number that the last step shows, and whether it became ready before the owner's eyes. */
export function useReadyNumber(wanted: string | undefined, preview: string | undefined) {
  const { lines, orders, checks, unconfirmed } = useOrderedNumbers();
  const found = readyNumber(wanted, orders, lines, unconfirmed);
  const previewed = usePreviewState(callUiPreviewEnabled ? preview : undefined);
  const ready = found && { ...found, state: previewed ?? found.state };

  const [firstState, setFirstState] = useState(ready?.state);
  if (ready && !firstState) setFirstState(ready.state);
  const arrived = ready?.state === 'ready' && firstState !== undefined && firstState !== 'ready';
  useEffect(() => {
    if (arrived) haptics.confirm();
  }, [arrived]);

  const check = checks.find(({ number }) => ready?.unconfirmed && number === ready.number);
  return { ready, arrived, check };
}

/** Lets a test build show the states that a real order passes too quickly, or hardly ever. */
function usePreviewState(preview: string | undefined): NumberState | undefined {
  const [arrived, setArrived] = useState(false);
  useEffect(() => {
    if (preview !== 'arriving') return undefined;
    const timer = setTimeout(() => setArrived(true), PREVIEW_ARRIVAL_MS);
    return () => clearTimeout(timer);
  }, [preview]);
  if (preview === 'arriving') return arrived ? 'ready' : 'activating';
  return (['activating', 'failed', 'uncertain'] as const).find((state) => state === preview);
}
