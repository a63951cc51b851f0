import { useLayoutEffect, useRef } from 'react';

export type Dismiss = (after?: () => void) => void;

/**
 * Hides a sheet, and keeps what is to follow until the sheet is gone: its host then asks for it
 * with `takeAfter`. When the sheet isn't showing, it follows at once.
 */
export function useDismissThen(shown: boolean, hide: () => void) {
  const showing = useRef(shown);
  const followUp = useRef<() => void>(undefined);
  useLayoutEffect(() => {
    showing.current = shown;
    if (shown) followUp.current = undefined;
  }, [shown]);

  const dismiss: Dismiss = (after) => {
    if (!showing.current) return after?.();
    followUp.current = after;
    showing.current = false;
    hide();
  };

  function takeAfter() {
    const after = followUp.current;
    followUp.current = undefined;
    return after;
  }

  return { dismiss, takeAfter };
}
