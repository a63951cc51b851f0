import type { CallSurfacePayload } from '@/native';
import { isAppAway, onAppStateChange } from '@/platform/foreground';

export const streamThrottleMs = 4000;

export type SurfaceOutlet = {
  native: { setCallSurface(payload: CallSurfacePayload | null): Promise<void> };
  onError?(error: unknown): void;
};

/**
 * Hands cards to the phone: none twice, and those that only add words at a walking pace. While the
 * app is away no timer runs, so there nothing waits.
 */
export function createSurfaceHandOver({ native, onError }: SurfaceOutlet) {
  let sentText: string | undefined;
  let sent: { outline: string | undefined; at: number } = { outline: undefined, at: -Infinity };
  let held: CallSurfacePayload | null = null;
  let throttle: ReturnType<typeof setTimeout> | undefined;

  function send(payload: CallSurfacePayload | null): void {
    clearTimeout(throttle);
    throttle = undefined;
    const text = JSON.stringify(payload);
    if (text === sentText) return;
    sentText = text;
    sent = { outline: outlineOf(payload), at: Date.now() };
    native.setCallSurface(payload).catch((error: unknown) => {
      if (sentText === text) sentText = undefined;
      onError?.(error);
    });
  }

  onAppStateChange(() => throttle && send(held));

  return {
    show(payload: CallSurfacePayload | null): void {
      const wait = sent.at + streamThrottleMs - Date.now();
      const mayWait = wait > 0 && !isAppAway() && outlineOf(payload) === sent.outline;
      if (!payload || !mayWait) return send(payload);
      held = payload;
      throttle ??= setTimeout(() => send(held), Math.min(wait, streamThrottleMs));
    },
    /** Takes the card away, whatever the phone is thought to show. */
    remove(): void {
      sentText = undefined;
      send(null);
    },
  };
}

/** All of a card but its transcript. */
function outlineOf(payload: CallSurfacePayload | null): string | undefined {
  if (!payload) return undefined;
  const { detail, quote, turns, transcriptCount, ...outline } = payload;
  return JSON.stringify(outline);
}
