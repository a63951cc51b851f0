import type { WorkspaceInventoryLine } from '@/domain/accounts/workspaces/directoryRecords';
import type { LiveCallRecord } from '@/domain/calls/callRecord';
import { refused } from '@/domain/calls/liveError';
import type { ContactRecord } from '@/domain/contacts/contactRecord';
import type { MessageRecord } from '@/domain/messaging/messageRecord';
import { type Account, perAccount } from './account';
import { demoPhone } from './demo/demoPhone';

/** What the service keeps of an account's phone. Records are replaced, never changed in place. */
export type Phone = {
  lines: Map<string, WorkspaceInventoryLine>;
  calls: Map<string, LiveCallRecord>;
  messages: Map<string, MessageRecord>;
  contacts: Map<string, ContactRecord>;
};

export const phoneOf: (account: Account) => Phone = perAccount(demoPhone);

export function storedCall(account: Account, id: string | undefined): LiveCallRecord {
  const call = phoneOf(account).calls.get(id ?? '');
  if (!call) throw refused(404, 'Call not found.');
  return call;
}
