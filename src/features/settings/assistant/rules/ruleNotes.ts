import { unsharedContactsNote } from '@/data';
import { type CallRoutingSettings, screensOnlyStrangers } from '@/domain';
import type { RuleOption } from './ruleOptions';

type Handling = {
  routing: CallRoutingSettings;
  /** A shared account has no contacts of this phone. */
  shared: boolean;
  sharesContacts: boolean;
};

/** Where the assistant screens every caller, it does so before a group's own rule counts. */
export function groupNote(routing: CallRoutingSettings, option: RuleOption): string | undefined {
  const rings = option === 'me-then-assistant' || option === 'assistant-if-busy';
  if (!rings || !routing.assistantEnabled || !routing.assistantFirst) return undefined;
  return 'The assistant screens them too, like Other contacts.';
}

/** Until this phone's contacts are shared, the service takes them for strangers. */
export function contactsNote({ routing, shared, sharesContacts }: Handling): string | undefined {
  if (shared || sharesContacts || !screensOnlyStrangers(routing)) return undefined;
  return `${unsharedContactsNote} Caller recognition shares them.`;
}
