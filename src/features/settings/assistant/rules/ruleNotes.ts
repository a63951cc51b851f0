import { unsharedContactsNote } from '@/data';
import { type CallRoutingSettings, screensOnlyStrangers } from '@/domain';

type Handling = {
  routing: CallRoutingSettings;
  /** A shared account has no contacts of this phone. */
  shared: boolean;
  sharesContacts: boolean;
};

/** Until this phone's contacts are shared, the service takes them for strangers. */
export function contactsNote({ routing, shared, sharesContacts }: Handling): string | undefined {
  if (shared || sharesContacts || !screensOnlyStrangers(routing)) return undefined;
  return `${unsharedContactsNote} Caller recognition shares them.`;
}
