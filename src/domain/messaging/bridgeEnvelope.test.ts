/*
 * Checks which envelopes the schema accepts, which message an event is about, and how the dedupe
 * key is written. The fixtures build on each other: shared thread fields go into the message and
 * the reaction, and a helper wraps an event in an envelope that is otherwise valid, so a case
 * needs to name only what it changes.
 */
import { decode } from '../base/record';
import { BridgeEnvelope, channelEventDedupeKey } from './bridgeEnvelope';
import { channelEventTarget } from './channelEvent';
import { ChannelId, RemoteEventId } from './channelIds';

const person = '14155550199@s.whatsapp.net';
const target = { messageId: 'message-1', senderId: person, sentAt: 0 };
const thread = {
  thread: { kind: 'whatsapp-phone', id: person },
  privacy: { state: 'unknown' },
  occurredAt: 0,
};
const upsert = {
  kind: 'message-upsert',
  ...thread,
  ...target,
  direction: 'incoming',
  body: { kind: 'text', text: 'Hello' },
};
/**
 * The target stays nested here, while the message above carries the same three fields at its top
 * level.
 */
const reaction = { kind: 'reaction-add', ...thread, target, actorId: person, emoji: '👍' };
const state = { kind: 'session-state', status: 'connected' };

/**
 * The fields come last so that they override the defaults. An undefined conversationId overrides
 * too, and the optional field takes it as absent.
 */
const envelope = (event: object, fields: object = {}) => ({
  version: 2,
  connectionId: 'connection-1',
  sessionEpoch: 1,
  leaseId: 'lease-1',
  scopeRevision: 1,
  remoteEventId: 'event-1',
  conversationId: 'conversation-1',
  origin: 'live',
  event,
  ...fields,
});

// The limits are tested from both sides: 65,536 characters pass and 65,537 don't. A session state
// passes without a conversation, a message doesn't.
test.each([
  ['a message', upsert, {}, true],
  ['a message of no conversation', upsert, { conversationId: undefined }, false],
  ['a session state of no conversation', state, { conversationId: undefined }, true],
  ['an epoch before the first', state, { sessionEpoch: 0 }, false],
  ['the longest text', { ...upsert, body: { kind: 'text', text: 'x'.repeat(65_536) } }, {}, true],
  ['a longer text', { ...upsert, body: { kind: 'text', text: 'x'.repeat(65_537) } }, {}, false],
  [
    'media of no type',
    { ...upsert, body: { kind: 'media', mediaId: 'm', contentType: '' } },
    {},
    false,
  ],
  ['a group as the sender', { ...upsert, senderId: '98765@g.us' }, {}, false],
  ['a reaction without a sign', { ...reaction, emoji: '' }, {}, false],
  ['a reaction taken back', { ...reaction, kind: 'reaction-remove', emoji: undefined }, {}, true],
])('%s', (_name, event, fields, accepted) => {
  expect(decode(BridgeEnvelope, envelope(event, fields)) !== undefined).toBe(accepted);
});

test.each([
  [upsert, { messageId: 'message-1', senderId: person }],
  [reaction, target],
  [state, undefined],
])('the message that event %# is about', (event, about) => {
  // A message is named by its id and sender alone, while a reaction gives back its whole target,
  // including sentAt. The parse throws on a refused envelope, so these fixtures must stay valid.
  expect(channelEventTarget(BridgeEnvelope.parse(envelope(event)).event)).toEqual(about);
});

test('the key of an event holds a place for what the event lacks', () => {
  const [channel, event] = [ChannelId.parse('channel-1'), RemoteEventId.parse('event-1')];
  // With null in place of the conversation and the revision, the other parts keep their positions
  // in the array.
  expect(channelEventDedupeKey(channel, undefined, event, undefined)).toBe(
    '[2,"channel-1",null,"event-1",null]',
  );
});
