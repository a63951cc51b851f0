import { type CallRoutingSettings, type ContactGroups, ringingCallers } from '@/domain';
import { type Audience, optionLabel, ringsThroughLine } from './ruleOptions';

export type CallHandling = {
  audience: Audience;
  routing: CallRoutingSettings;
  doNotDisturb: boolean;
  contactGroups?: ContactGroups;
};

export const doNotDisturbLine = "Do Not Disturb is on, so calls don't ring.";

/** Ends a sentence on whose calls ring without the assistant: a declined group's never do. */
export function exceptDeclined({ contactGroups }: Pick<CallHandling, 'contactGroups'>): string {
  const declines = contactGroups?.groups.some(
    ({ rule, numbers }) => rule.incoming === 'blocked' && numbers.length > 0,
  );
  return declines ? `, except for groups on ${optionLabel('decline')}.` : '.';
}

/** Whose calls ring while the owner is available, or busy or away. */
export function ringingLine(handling: CallHandling, ownerAway: boolean): string {
  const { audience, routing } = handling;
  const callers = ringingCallers({ ...handling, ownerAway });
  if (callers === 'through') return ringsThroughLine(audience);
  if (routing.assistantEnabled) return 'Calls follow your rules.';
  const end = exceptDeclined(handling);
  if (!ownerAway) return `Calls ring${end}`;
  const who = callers === 'known' ? 'callers in Contacts or a group' : 'calls';
  return `Your assistant is off, so ${who} still ring${end}`;
}
