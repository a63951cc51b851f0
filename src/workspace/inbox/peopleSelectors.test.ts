/*
 * Checks how the inbox's people, threads and searchable list follow from one small phone: a live
 * call with one number and two texts with another. Much of it is about identity: `toBe` demands
 * the very same object where nothing relevant has changed, since a new one would count as a change
 * to whoever compares by reference.
 */
import type { MessageRecord, SyncedCall } from '@/domain';
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import { accountNames, presentVizezCalls } from '@/presentation';
import {
  selectPeople,
  selectPersonKeyFor,
  selectPersonThread,
  selectSearchablePeople,
  type PeopleSources,
} from './peopleSelectors';

const [ELENA, TOM] = ['+12025550119', '+12025550164'];
const line = { id: 'line', number: '+12025550143', label: '', country: 'US' };
const lines = [
  { ...line, voice: true, sms: true, inbound: true },
] as unknown as PeopleSources['lines'];

const text = (id: string, peer: string, incoming: boolean): MessageRecord => ({
  id,
  provider: 'telnyx',
  lineId: 'line',
  from: incoming ? peer : line.number,
  to: incoming ? line.number : peer,
  text: id,
  incoming,
  status: 'delivered',
  createdAt: 1,
});

const liveCall = (fields: Partial<SyncedCall>) =>
  presentVizezCalls(
    [exampleCall({ lineId: 'line', destination: ELENA, status: 'in-progress', ...fields })],
    lines,
  );

const historicalLines = [{ id: 'old', number: '+442079460461', label: '', country: 'GB' }];
/**
 * The number has no country code, and the only GB line among these fixtures is the one that is
 * gone.
 */
const contacts = [
  { id: 'nils', name: 'Nils', detail: '', source: '', vizezNumber: '020 7946 0312' },
];

const phone: PeopleSources = {
  lines,
  historicalLines,
  messages: [text('from Tom', TOM, true), text('to Tom', TOM, false)],
  calls: liveCall({ transcript: 'Hel' }),
  names: accountNames({ contacts, lines, historicalLines }),
  callerBlockList: { numbers: [] },
  conversationReads: [],
  callSurfaceScope: 'maya',
};

test('a growing transcript leaves the people alone, yet shows in the thread and the search', () => {
  const [elena, tom] = [selectPersonThread(`number:${ELENA}`), selectPersonThread(`number:${TOM}`)];
  const before = { people: selectPeople(phone), tom: tom(phone) };
  // The call is still as it was when first seen, so there is nothing newer to lay over the people
  // and their own list comes back.
  expect(selectSearchablePeople(phone)).toBe(before.people);

  const later = { ...phone, calls: liveCall({ transcript: 'Hello' }) };
  // The people still hold the call with "Hel". Only the thread and the search below get "Hello".
  expect(selectPeople(later)).toBe(before.people);
  expect(tom(later)).toBe(before.tom);
  expect(elena(later)?.latest?.call?.transcript).toBe('Hello');
  expect(selectSearchablePeople(later)[0]?.latest?.call?.transcript).toBe('Hello');
  expect(selectPersonThread('number:+1')(later)).toBeUndefined();
});

test('blocking hides what a caller wrote, not what was written to them', () => {
  const blocked = { ...phone, callerBlockList: { numbers: [TOM] } };
  // The block list leaves the conversation in place: of Tom's two texts just the incoming one is
  // dropped.
  const events = selectPersonThread(`number:${TOM}`)(blocked)?.conversations[0]?.messages;
  expect(events?.map((event) => event.text)).toEqual(['to Tom']);
});

test('a read marker makes its conversation read', () => {
  // Both texts have the time 1, the very time that the marker reaches, and the incoming one is
  // also named by its id.
  const conversationReads = [{ lineId: 'line', peer: TOM, through: 1, idsAtThrough: ['from Tom'] }];
  const tom = selectPersonThread(`number:${TOM}`);
  expect([tom(phone)?.unread, tom({ ...phone, conversationReads })?.unread]).toEqual([1, 0]);
});

test('a number is the same person on every line, also on one that is gone', () => {
  // The same number is looked up once on the GB line that is gone and once on the active US line.
  const keyOn = (lineId: string) => selectPersonKeyFor('+442079460312', lineId)(phone);
  expect([keyOn('old'), keyOn('line')]).toEqual(['contact:nils', 'contact:nils']);
});
