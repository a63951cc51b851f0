import { safeConversationTelemetry, track } from '@/telemetry';

/** Sends what the phone tells of a call's course, reduced to what holds no user data. */
export function trackVoiceLifecycle(payload: unknown): object {
  const safe = safeConversationTelemetry(payload);
  track('vizez_voice_lifecycle', safe);
  return safe;
}

/** The same, with a line in the console for whoever reads the phone's log. */
export function reportVoiceLifecycle(payload: unknown): void {
  console.info('VIZEZ_VOICE_LIFECYCLE', JSON.stringify(trackVoiceLifecycle(payload)));
}
