import { useEffect, useMemo, useRef } from 'react';
import { callIsLive, type PresentedCall } from '@/presentation';

export const placedCallNotices = {
  assistant: 'Your assistant is calling. Follow its progress on Home.',
  cellular: 'Answer your cell first. Zandle then calls the other person. Follow progress on Home.',
  plain: 'Call started.',
  over: 'Your call is already over. See on Home how it went.',
};

const notices: ReadonlySet<string | null> = new Set(Object.values(placedCallNotices));

/** Takes back what was told of a call's start once each call is over, or has reached the owner. */
export function usePlacedCallNotice(
  calls: readonly PresentedCall[],
  notice: string | null,
  setNotice: (notice: null) => void,
): void {
  const told = notices.has(notice);
  const calling = useMemo(
    () =>
      told &&
      calls.some((call) => callIsLive(call.status) && call.participation !== 'owner_active'),
    [calls, told],
  );
  // A call that was just placed is not among the calls yet.
  const wasCalling = useRef(calling);
  useEffect(() => {
    if (wasCalling.current && !calling && told) setNotice(null);
    wasCalling.current = calling;
  }, [calling, setNotice, told]);
}
