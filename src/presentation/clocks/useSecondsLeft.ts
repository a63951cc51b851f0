import { useCallback, useSyncExternalStore } from 'react';

export function resendSecondsRemaining(resendAt: number, now: number): number {
  return Math.max(0, Math.ceil((resendAt - now) / 1000));
}

/** The whole seconds left until a moment. It changes once a second, and at last on the moment itself. */
export function useSecondsLeft(moment: number): number {
  const subscribe = useCallback(
    (onChange: () => void) => {
      let timer: ReturnType<typeof setTimeout>;
      const waitForNextSecond = () => {
        const left = moment - Date.now();
        if (left > 0) timer = setTimeout(tick, left % 1000 || 1000);
      };
      const tick = () => {
        onChange();
        waitForNextSecond();
      };
      waitForNextSecond();
      return () => clearTimeout(timer);
    },
    [moment],
  );
  return useSyncExternalStore(subscribe, () => resendSecondsRemaining(moment, Date.now()));
}
