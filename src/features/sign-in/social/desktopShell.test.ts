/*
 * Pins down which call a desktop shell is told about and how its unread badge is counted. The
 * calls are built from one small template, with an invitation or an assistant laid over it, so
 * that a test differs from the next just in the fields it is about.
 */
import { conversationKey, type LiveCallRecord } from '@/domain';
import { ana, ben, text } from '@/presentation/records.fixture';
import { desktopCallState, desktopUnreadCount } from './desktopShell';

/**
 * The name equals the destination, which makes the shown name the formatted number instead of the
 * raw one.
 */
const call = (id: string, fields: Partial<LiveCallRecord> = {}) =>
  ({
    id,
    name: '+12025550143',
    destination: '+12025550143',
    direction: 'incoming',
    status: 'in-progress',
    createdAt: 5,
    ...fields,
  }) as LiveCallRecord;

/**
 * The reason has 300 characters so that it exceeds the limit of 240 and must come back as 239 and
 * an ellipsis.
 */
function invitation(status: string, phase = 'inviting') {
  const request = { id: 'r1', actor: 'owner', name: 'Ana', reason: 'x'.repeat(300), status };
  return { assistance: { phase, requests: [request] } } as unknown as Partial<LiveCallRecord>;
}

const assisted = call('assisted', { assistantStatus: 'active', name: 'Ana Ruiz' });
const shown = { name: '(202) 555-0143', since: 5 };

test('an open invitation comes before the call on this device, and that before the assistant', () => {
  const invited = call('invited', invitation('offered'));
  const active = call('active');
  expect(desktopCallState([assisted, invited], 'owner', active)).toEqual({
    kind: 'invited',
    callId: 'invited',
    requestId: 'r1',
    reason: `${'x'.repeat(239)}…`,
    ...shown,
  });
  // The request names "owner" as its actor, so for somebody else the same list falls through to
  // the call on this device.
  expect(desktopCallState([assisted, invited], 'a colleague', active)).toEqual({
    kind: 'active',
    callId: 'active',
    ...shown,
  });
  expect(desktopCallState([assisted], 'owner', null)).toEqual({
    kind: 'assistant',
    callId: 'assisted',
    name: 'Ana Ruiz',
    since: 5,
    direction: 'incoming',
  });
});

test.each([
  ['declined', call('c', invitation('declined'))],
  ['taken over by a person', call('c', invitation('offered', 'human'))],
  ['over', call('c', { ...invitation('offered'), status: 'completed' })],
])('nothing is shown of a call that is %s', (_, done) => {
  expect(desktopCallState([done], 'owner', null)).toEqual({ kind: 'idle' });
});

test('a call that rings here has no time yet', () => {
  // The call does carry a createdAt of 5; the expected object leaves it out, so passing it on as
  // since would fail the test.
  const ringing = { ...call('r'), voiceStatus: 'incoming' };
  expect(desktopCallState([], 'owner', ringing)).toEqual({
    kind: 'ringing',
    callId: 'r',
    name: shown.name,
  });
});

test('a conversation counts once, and only while one of its texts is unread', () => {
  const fromBen = text({ id: 'b', peer: ben });
  const messages = [text({ id: 'a1', peer: ana }), text({ id: 'a2', peer: ana }), fromBen];
  // Ana's two texts share one key and Ben's has another, so three unread texts make two
  // conversations.
  expect(desktopUnreadCount({ messages }, [], {})).toBe(2);
  // Marking Ben's text as read by its id, under the key of his conversation, leaves Ana's alone.
  const readIds = { [conversationKey(fromBen.lineId, ben)]: ['b'] };
  expect(desktopUnreadCount({ messages }, [], readIds)).toBe(1);
});
