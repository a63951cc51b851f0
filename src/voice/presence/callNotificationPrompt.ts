/** An answer this quick was not the owner's: Android no longer shows its prompt. */
const QUICK_DENIAL_MS = 400;
const MOST_DENIALS = 2;

export type CallNotificationPrompt = 'hidden' | 'ask' | 'settings';

export const callNotificationsOff =
  'Notifications are off for Zandle. Turn them on in Settings so calls can ring.';

/** Whether to ask for the permission to show calls, and whether only the settings can still give it. */
export function callNotificationPrompt(facts: {
  /** Absent until the phone has said. */
  ready: boolean | undefined;
  hasVoiceLine: boolean;
  dismissed: boolean;
  /** Each with the time since its request. */
  denials: readonly { elapsedMs: number }[];
}): CallNotificationPrompt {
  const { ready, hasVoiceLine, dismissed, denials } = facts;
  if (ready !== false || !hasVoiceLine || dismissed) return 'hidden';
  const asksNoMore =
    denials.length >= MOST_DENIALS || denials.some(({ elapsedMs }) => elapsedMs < QUICK_DENIAL_MS);
  return asksNoMore ? 'settings' : 'ask';
}
