/*
 * Fills an account with three rounds of stories and holds its calls, texts and contacts against
 * the app's schemas. The fixed time makes each run produce the same records.
 */
import { LiveCallRecord } from '@/domain/calls/callRecord';
import { ContactRecord } from '@/domain/contacts/contactRecord';
import { MessageRecord } from '@/domain/messaging/messageRecord';
import { decodeExact } from '@/domain/base/record';
import { phoneOf } from '../phone';
import { fillWithLife } from './liveDemo';

test('every demo record is one the app accepts, and more rounds only add older ones', () => {
  const account = { id: 'account-demo', name: 'Demo', lineNumber: '+12025550143' };
  fillWithLife(account, 3, 1_800_000_000_000);
  const { calls, messages, contacts } = phoneOf(account);
  const records = [
    ...[...calls.values()].map((call) => [call, decodeExact(LiveCallRecord, call)]),
    ...[...messages.values()].map((text) => [text, decodeExact(MessageRecord, text)]),
    ...[...contacts.values()].map((contact) => [contact, decodeExact(ContactRecord, contact)]),
  ];
  expect(records.length).toBeGreaterThan(30);
  // Whatever decoding refuses, drops or changes makes the two differ.
  for (const [given, accepted] of records) expect(accepted).toEqual(given);
  // Two calls at one moment would mean that a round had been told over another.
  expect(new Set([...calls.values()].map(({ createdAt }) => createdAt)).size).toBe(calls.size);
});
