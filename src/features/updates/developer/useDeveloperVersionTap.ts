/*
 * Makes a version label pressable while access is granted, counts the taps and sets a shared store
 * when enough have come. Access is asked for on mount, on return to the foreground and again at
 * each tap, so a withdrawn permission also takes the press handler away. The count is kept twice:
 * in a ref for the taps and in state for the label.
 */
import { useEffect, useRef, useState } from 'react';
import { onForeground } from '@/platform/foreground';
import { createStore } from '@/state';
import { type DeveloperAccess, developerAccess } from './developerAccess';

const TAPS = 7;
const COUNT_SHOWN_FROM = 3;
const FORGET_AFTER_MS = 5000;

export const developerToolsOpen = createStore(false);

/** Seven taps on a version label open the developer tools. Without access it is only text. */
export function useDeveloperVersionTap(
  label: string,
  { localBuildOnly = false } = {},
): { version: string; onPress?: () => void } {
  const [access, setAccess] = useState<DeveloperAccess>();
  const [taps, setTaps] = useState(0);
  const counted = useRef(0);
  const admits = (given?: DeveloperAccess) =>
    given?.allowed === true && (given.localHttp || !localBuildOnly);

  useEffect(() => {
    let latest = 0;
    const ask = () => {
      // Numbers each request, so an answer overtaken by a newer one, or by the cleanup, is
      // dropped.
      const asked = (latest += 1);
      void developerAccess().then((answer) => asked === latest && setAccess(answer));
    };
    ask();
    const stop = onForeground(ask);
    return () => {
      latest += 1;
      stop();
    };
  }, []);

  useEffect(() => {
    if (taps === 0) return undefined;
    // Each counted tap restarts this wait; when it runs out, both counts go to 0.
    const timer = setTimeout(() => setTaps((counted.current = 0)), FORGET_AFTER_MS);
    return () => clearTimeout(timer);
  }, [taps]);

  async function tap() {
    const answer = await developerAccess();
    setAccess(answer);
    // The seventh tap wraps round, (6 + 1) % 7 = 0, and that 0 opens the tools. A refusal gives 0
    // too, which is why access is tested again below.
    counted.current = admits(answer) ? (counted.current + 1) % TAPS : 0;
    setTaps(counted.current);
    if (admits(answer) && counted.current === 0) developerToolsOpen.set(true);
  }

  if (!admits(access)) return { version: label };
  // After 2 taps the label is unchanged; after 3 it reads "4 taps to Developer tools".
  return {
    version: taps < COUNT_SHOWN_FROM ? label : `${TAPS - taps} taps to Developer tools`,
    onPress: () => void tap(),
  };
}
