/*
 * Asks the native side whether full-screen calls are off, on mount and again whenever onForeground
 * calls back, as the setting is changed outside the app.
 */
import { useEffect, useState } from 'react';
import { vizezNative } from '@/native';
import { onForeground } from '@/platform/foreground';

const ignore = () => {};
const turnOn = () => void vizezNative.openFullScreenIntentSettings().catch(ignore);

/** Whether calls may not fill the screen although the system's settings could allow it. */
export function useFullScreenCalling(): { off: boolean; turnOn: () => void } {
  const [off, setOff] = useState(false);
  useEffect(() => {
    let generation = 0;
    async function read() {
      // Only the latest read may write: if the first answers after the second has begun, 1 no
      // longer equals 2 and its answer is dropped.
      const own = (generation += 1);
      const contract = await vizezNative.getNativeContract();
      const { allowed, settingsAvailable } = contract.callSurfaces.fullScreenIntent;
      if (own === generation) setOff(settingsAvailable && !allowed);
    }
    const look = () => void read().catch(ignore);
    look();
    const stop = onForeground(look);
    return () => {
      // Outdates a read that is still under way, so that it sets nothing after the unmount.
      generation += 1;
      stop();
    };
  }, []);
  return { off, turnOn };
}
