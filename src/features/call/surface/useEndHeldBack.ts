import { useEffect, useState } from 'react';
import type { CallDockKind } from '../model/surfaceKinds';

const HELD_MS = 600;

/** End comes up where Answer or Join was, so a second tap on those would hang up. */
export function useEndHeldBack(dock: CallDockKind): boolean {
  const [last, setLast] = useState(dock);
  const [held, setHeld] = useState(false);
  if (dock !== last) {
    setLast(dock);
    setHeld(dock === 'live' && (last === 'ring' || last === 'request'));
  }
  useEffect(() => {
    if (!held) return undefined;
    const timer = setTimeout(() => setHeld(false), HELD_MS);
    return () => clearTimeout(timer);
  }, [held]);
  return held;
}
