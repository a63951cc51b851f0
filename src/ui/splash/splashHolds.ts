const fadeMs = 250;
const longestMs = 1500;

export type SplashScreen = {
  keep(fadeMs: number): void;
  hide(): void;
};

/**
 * Keeps the splash screen up while anybody holds it, and hides it two frames after the last has let
 * go, so that the first content is drawn beneath it. It never stays longer than a fixed time.
 */
export function createSplashHolds(screen: SplashScreen, accessibilityKnown: Promise<void>) {
  let phase: 'idle' | 'held' | 'released' = 'idle';
  let holders = 0;
  let rootHolds = false;
  let frame: number | undefined;
  let cap: ReturnType<typeof setTimeout> | undefined;

  const release = () => {
    phase = 'released';
    clearTimeout(cap);
    if (frame !== undefined) cancelAnimationFrame(frame);
    screen.hide();
  };

  const letGo = () => {
    holders -= 1;
    if (phase !== 'held' || holders > 0 || frame !== undefined) return;
    frame = requestAnimationFrame(() => {
      frame = requestAnimationFrame(() => {
        frame = undefined;
        if (phase === 'held' && holders === 0) release();
      });
    });
  };

  return {
    /** Begins the hold, once: for the root layout, and until the accessibility settings are known. */
    holdSplash(): void {
      if (phase !== 'idle') return;
      phase = 'held';
      rootHolds = true;
      holders = 2;
      screen.keep(fadeMs);
      cap = setTimeout(release, longestMs);
      void accessibilityKnown.then(letGo);
    },

    /** Ends the root layout's own hold. */
    releaseSplash(): void {
      if (!rootHolds) return;
      rootHolds = false;
      letGo();
    },

    /** One more holder, until the function that comes back is called; none once the splash is gone. */
    joinSplashHold(): (() => void) | undefined {
      if (phase !== 'held') return undefined;
      holders += 1;
      return letGo;
    },
  };
}
