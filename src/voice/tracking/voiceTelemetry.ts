/*
 * Turns repeated phone states into events by remembering the current leg and the last key of
 * status and error. Both live in the closure, so states must arrive in order.
 */
import type { VoiceState } from '@/native';
import type { TelemetryProperties } from '@/telemetry';

/** Sends one event for each change of a leg's state, however often the phone reports it. */
export function createVoiceTelemetry(
  send: (event: string, properties: TelemetryProperties) => void,
  clock = () => performance.now(),
): (state: VoiceState) => void {
  let leg: { sid: string; firstSeenAt: number } | undefined;
  let lastKey = '';

  return ({ sid, status, error }) => {
    const now = clock();
    if (sid && sid !== leg?.sid) {
      leg = { sid, firstSeenAt: now };
      lastKey = '';
    }
    const key = `${status}:${Boolean(error)}`;
    if (key === lastKey) return;
    lastKey = key;
    // Idle is stored as the last key before this return, so connecting, idle, connecting sends
    // twice.
    if (status === 'idle') return;
    send('vizez_voice_state', {
      state: status,
      has_error: Boolean(error),
      ...(leg && { duration_ms: Math.round(now - leg.firstSeenAt) }),
    });
  };
}
