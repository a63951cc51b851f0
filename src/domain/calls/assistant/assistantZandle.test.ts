/*
 * Checks how an owner's reply is queued, repeated and refused, and how quick replies map to
 * actions. The refusal rows each change a few fields of one valid request and compare the sentence
 * that is thrown.
 */
import { exampleCall } from '../callRecord.fixture';
import { assistantZandleAction, queueAssistantZandle } from './assistantZandle';

const call = exampleCall({
  status: 'in-progress',
  assistantJoined: true,
  assistantStatus: 'active',
});
const request = { id: 'request-1', text: ' On my way ', call, pending: [], now: 5 };
const queued = {
  id: 'request-1',
  callId: call.id,
  text: 'On my way',
  createdAt: 5,
  status: 'queued',
};

test('a reply is queued once, however often it is sent', () => {
  expect(queueAssistantZandle(request)).toStrictEqual(queued);
  const accepted = { ...queued, status: 'accepted' };
  const ended = { ...call, status: 'completed' };
  // The stored reply is looked at before the state of the call, so a repeat succeeds even after
  // the call has completed. toBe shows that the stored object itself comes back.
  expect(queueAssistantZandle({ ...request, call: ended, existing: accepted })).toBe(accepted);
});

const unreadable = 'Provide a message of up to 500 characters and a valid request ID.';
const taken = 'This request ID already belongs to a different message.';
const unattended = 'The assistant is not currently handling this call.';

// The length is measured before trimming: 'a' with 500 spaces is 501 characters and is refused,
// though only one would remain. Text, actor and call must all agree with the stored reply for a
// request to count as a repeat.
test.each([
  [{ id: 'short12' }, unreadable],
  [{ id: 'request.1' }, unreadable],
  [{ text: `a${' '.repeat(500)}` }, unreadable],
  [{ text: '  ' }, 'Provide a message to say to the caller.'],
  [{ existing: queued, text: 'Something else' }, taken],
  [{ existing: queued, actor: 'member-1' }, taken],
  [{ existing: { ...queued, callId: 'other' } }, taken],
  [{ call: undefined }, unattended],
  [{ call: { ...call, status: 'connecting' } }, unattended],
  [{ call: { ...call, assistantStatus: 'joining' as const } }, unattended],
  [
    { pending: [{ ...queued, id: 'request-0', status: 'sent' }] },
    "Wait for the previous message's outcome before sending another.",
  ],
])('refuses %j', (fields, sentence) => {
  expect(() => queueAssistantZandle({ ...request, ...fields })).toThrow(sentence);
});

test('settled replies, and those of other calls, hold nothing up', () => {
  // The first entry is of this call but has failed, and the second is still queued but belongs to
  // another call, so neither blocks the new reply.
  const pending = [
    { ...queued, id: 'request-0', status: 'failed' },
    { ...queued, id: 'request-2', callId: 'other' },
  ];
  expect(queueAssistantZandle({ ...request, pending, actor: 'member-1' })).toStrictEqual({
    ...queued,
    actor: 'member-1',
  });
});

test('only the exact quick replies are instructions', () => {
  // The comparison is case-sensitive, so 'call back later' is spoken to the caller as it stands.
  expect(
    ['Call back later', 'Take a message', 'One minute', 'call back later'].map(
      assistantZandleAction,
    ),
  ).toEqual(['call-back-later', 'take-message', 'wait', 'say']);
});
