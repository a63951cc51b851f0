import { type CallRoutingSettings, ringingCallers } from '@/domain';
import { type Audience, ringsThroughLine } from './ruleOptions';

export type CallHandling = {
  audience: Audience;
  routing: CallRoutingSettings;
  doNotDisturb: boolean;
};

export const doNotDisturbLine = "Do Not Disturb is on, so calls don't ring.";

/** Whose calls ring while the owner is available, or busy or away. */
export function ringingLine(handling: CallHandling, ownerAway: boolean): string {
  const { audience, routing } = handling;
  const callers = ringingCallers({ ...handling, ownerAway });
  if (callers === 'through') return ringsThroughLine(audience);
  if (routing.assistantEnabled) return 'Calls follow your rules.';
  if (!ownerAway) return 'Calls ring.';
  const who = callers === 'known' ? 'callers in Contacts or a group' : 'calls';
  return `Your assistant is off, so ${who} still ring.`;
}
