import type { WorkspaceInventoryLine } from '@/domain/accounts/workspaces/directoryRecords';
import type { LiveCallRecord } from '@/domain/calls/callRecord';
import { refused } from '@/domain/calls/liveError';
import type { ContactRecord } from '@/domain/contacts/contactRecord';
import type { MessageRecord } from '@/domain/messaging/messageRecord';
import { type Account, perAccount } from './account';
import { Records } from './records';

/** What the service keeps of an account's phone. Records are replaced, never changed in place. */
export type Phone = {
  lines: Map<string, WorkspaceInventoryLine>;
  calls: Records<LiveCallRecord>;
  messages: Records<MessageRecord>;
  contacts: Records<ContactRecord>;
};

/** An account begins with at most one line, on which nothing has happened yet. */
export const phoneOf = perAccount(({ id, lineNumber }): Phone => {
  const lines: Phone['lines'] = new Map();
  if (lineNumber) {
    const line = newLine(id.replace('account-', 'line-'), lineNumber, 'Main');
    lines.set(line.id, line);
  }
  return { lines, calls: new Records(), messages: new Records(), contacts: new Records() };
});

/** A line that calls and texts. */
export function newLine(id: string, number: string, label: string): WorkspaceInventoryLine {
  const country = number.startsWith('+44') ? 'GB' : 'US';
  return { id, number, label, country, voice: true, sms: true, inbound: true };
}

export function storedCall(account: Account, id: string | undefined): LiveCallRecord {
  const call = phoneOf(account).calls.get(id ?? '');
  if (!call) throw refused(404, 'Call not found.');
  return call;
}
