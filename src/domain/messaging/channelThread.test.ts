/*
 * Parsed sources and threads are combined in pairs, to fix the exact text of a conversation's key
 * and the reason given when there can be none. The samples go through `parse` because threads and
 * ids are branded types.
 */
import { decode } from '../base/record';
import { ChannelSource, RemoteThreadId } from './channelRecord';
import { channelConversationKey } from './channelThread';

const carrier = ChannelSource.parse({ kind: 'carrier', lineAssignmentId: 'line-1' });
const whatsApp = ChannelSource.parse({
  kind: 'whatsapp',
  connectedAccountId: 'account-1',
  accountKind: 'personal',
  custody: { kind: 'hosted' },
});
const meeting = ChannelSource.parse({
  kind: 'google-meet',
  meetingBotId: 'bot-1',
  custody: { kind: 'hosted' },
});

const number = RemoteThreadId.parse({ kind: 'carrier', id: '+14155550199' });
const address = RemoteThreadId.parse({ kind: 'carrier-address', id: 'BANK' });
const phone = RemoteThreadId.parse({ kind: 'whatsapp-phone', id: '14155550199@s.whatsapp.net' });
const lid = RemoteThreadId.parse({ kind: 'whatsapp-lid', id: '987654@lid' });

test('a WhatsApp group cannot pass as an address of a carrier', () => {
  expect(decode(RemoteThreadId, { kind: 'carrier-address', id: '98765@g.us' })).toBeUndefined();
});

test.each([
  [carrier, number, undefined, '[1,"carrier","line-1","carrier","+14155550199"]'],
  [carrier, address, 'alias', '[1,"carrier","line-1","carrier-address","BANK"]'],
  [whatsApp, phone, 'alias', '[2,"whatsapp","account-1","alias"]'],
  [whatsApp, lid, 'alias', '[2,"whatsapp","account-1","alias"]'],
])('key %#: %s', (source, thread, alias, key) => {
  // The texts are compared in full, as a change in form would give an existing conversation
  // another key. A carrier's key ignores the alias. The two WhatsApp rows differ in their thread
  // but share an alias, so they must get the same key.
  expect(channelConversationKey(source, thread, alias)).toBe(key);
});

test.each([
  [carrier, phone, 'alias', 'thread-network'],
  [whatsApp, address, 'alias', 'thread-network'],
  [meeting, number, 'alias', 'thread-network'],
  [meeting, lid, 'alias', 'thread-network'],
  [whatsApp, lid, undefined, 'alias-required'],
])('no key %#: %s', (source, thread, alias, reason) => {
  // The network is checked before the alias, so only a matching thread can get as far as
  // `alias-required`. The meeting with a lid matters: neither side is a carrier, so comparing the
  // networks alone would let it through, and only the explicit check for meetings refuses it.
  expect(() => channelConversationKey(source, thread, alias)).toThrow(
    expect.objectContaining({ reason }),
  );
});
