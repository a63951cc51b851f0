/*
 * Checks how synced records of a line are given a channel and a conversation, and how contexts
 * that came with a record are read back. The first half builds contexts from raw records and
 * expects exact ids, or a refusal with its reason. The second half decodes finished contexts in
 * the present and the oldest form. The fixtures share one line, one peer and one channel, and a
 * case usually changes a single part of them.
 */
import {
  carrierChannelContext,
  carrierChannelRead,
  type CarrierRecordKind,
  decodeCarrierSyncRecord,
  rejectCarrierJids,
} from './carrierChannel';
import { conversationKey } from './conversationKey';
import { incoming, outgoing, peer } from './messageRecord.fixture';

const jid = '14155550199@s.whatsapp.net';
/**
 * This id is what the code derives for a line whose record brings no channel of its own.
 */
const channel = {
  version: 2,
  id: '[1,"carrier","line-1"]',
  source: { kind: 'carrier', lineAssignmentId: 'line-1' },
};
/**
 * The id comes from the key function of the text conversations, so the comparisons also prove that
 * the context, which writes its key itself, agrees with it.
 */
const conversation = (thread: { kind: string; id: string }, channelId = channel.id) => ({
  version: 2,
  id: conversationKey('line-1', thread.id),
  channelId,
  thread,
  participantIds: [],
});
const withPeer = conversation({ kind: 'carrier', id: peer });

describe('the context of a synced record', () => {
  // A sender such as BANK becomes a carrier-address, while a short code stays a carrier peer
  // although it is no full number. The two national numbers show both sources of the country: the
  // line's own number in a message, and lineCountry in a call.
  test.each<[string, CarrierRecordKind, object, { kind: string; id: string }]>([
    ['an outgoing text', 'message', outgoing(), withPeer.thread],
    ['an incoming text', 'message', incoming(), withPeer.thread],
    [
      'a sender with a name',
      'message',
      incoming({ from: 'BANK' }),
      { kind: 'carrier-address', id: 'BANK' },
    ],
    ['a short code', 'message', incoming({ from: '12345' }), { kind: 'carrier', id: '12345' }],
    [
      "a national number, by the line's own number",
      'message',
      incoming({ from: '(415) 555-0199' }),
      withPeer.thread,
    ],
    [
      'a national number, by the country that the record names',
      'call',
      { lineId: 'line-1', destination: '020 7946 0958', lineCountry: 'GB' },
      { kind: 'carrier', id: '+442079460958' },
    ],
  ])('%s', (_name, kind, record, thread) => {
    expect(carrierChannelContext(kind, record)).toEqual({
      version: 2,
      kind,
      channel,
      conversation: conversation(thread),
    });
  });

  test('a stored channel of the line is kept', () => {
    // The stored channel has the old version and an id of its own. It comes out in version 2 with
    // that id kept, and the conversation points to it instead of the derived one.
    const own = { ...channel, version: 1, id: 'own' };
    expect(carrierChannelContext('message', { ...outgoing(), channel: own })).toMatchObject({
      channel: { ...channel, id: 'own' },
      conversation: { channelId: 'own' },
    });
  });

  // The reason matters as much as the refusal. A WhatsApp address is invalid here, yet a WhatsApp
  // channel is not admitted, and a null channel counts as unreadable rather than absent. The last
  // case has 510 letters, which would make an id of 523 characters with the line, quotes and
  // brackets around them.
  test.each<[string, unknown, string]>([
    ['a list', [], 'invalid'],
    ['a WhatsApp address', incoming({ from: jid }), 'invalid'],
    ['another provider', { ...outgoing(), provider: 'other' }, 'not-admitted'],
    [
      'a WhatsApp channel',
      { ...outgoing(), channel: { source: { kind: 'whatsapp' } } },
      'not-admitted',
    ],
    ['an unreadable channel', { ...outgoing(), channel: null }, 'invalid'],
    ['the channel of another line', { ...outgoing({ lineId: 'line-2' }), channel }, 'identity'],
    ['no line', outgoing({ lineId: '' }), 'invalid'],
    ['a blank peer', outgoing({ to: ' ' }), 'invalid'],
    ['an unreadable peer', outgoing({ to: 'BA\u0007NK' }), 'invalid'],
    ['a conversation id beyond all bounds', outgoing({ to: 'x'.repeat(510) }), 'invalid'],
  ])('%s has none', (_name, record, reason) => {
    expect(() => carrierChannelContext('message', record)).toThrow(
      expect.objectContaining({ _tag: 'CarrierChannelError', reason }),
    );
  });
});

test('a read marker has a position in the conversation of its line', () => {
  const marker = { lineId: 'line-1', peer, through: 200, idsAtThrough: ['a'] };
  expect(carrierChannelRead(marker)).toEqual({
    version: 2,
    channelId: channel.id,
    conversationId: withPeer.id,
    through: 200,
    idsAtThrough: ['a'],
  });
  // An empty message id spoils the whole marker; it isn't dropped from the list.
  expect(() => carrierChannelRead({ ...marker, idsAtThrough: [''] })).toThrow(
    expect.objectContaining({ reason: 'invalid' }),
  );
});

test('records with WhatsApp addresses are kept out', () => {
  expect(() => rejectCarrierJids('message', incoming({ from: jid }))).toThrow(
    expect.objectContaining({ reason: 'not-admitted' }),
  );
  // These two calls pass by not throwing. A value that is no record is let through here, since
  // only addresses are looked at.
  rejectCarrierJids('message', incoming());
  rejectCarrierJids('call', 'not a record');
});

describe('the context that came with a record', () => {
  const read = {
    version: 2,
    channelId: channel.id,
    conversationId: withPeer.id,
    through: 1,
    idsAtThrough: [],
  };
  const context = { version: 2, kind: 'message', channel, conversation: withPeer };

  // The oldest form has version 1 at every level, and both forms must decode to the same present
  // one.
  test.each([
    ['the present form', { ...context, read }],
    [
      'the oldest form',
      {
        version: 1,
        kind: 'message',
        channel: { ...channel, version: 1 },
        conversation: { ...withPeer, version: 1 },
        read: { ...read, version: 1 },
      },
    ],
  ])('%s is read', (_name, value) => {
    expect(decodeCarrierSyncRecord(value)).toEqual({ ...context, read });
  });

  // This channel is refused as invalid and not as not-admitted, so it never gets as far as the
  // check for a carrier.
  const legacyWhatsApp = {
    version: 1,
    id: 'a',
    source: { kind: 'whatsapp-personal', connectedAccountId: 'account-1' },
  };
  // In the last case both parts are well formed, but the conversation names the channel "other",
  // which only the comparison of ids can notice.
  test.each<[string, unknown, string]>([
    ['a text', 'context', 'invalid'],
    ['a later version', { ...context, version: 3 }, 'invalid'],
    ['an old WhatsApp channel', { ...context, version: 1, channel: legacyWhatsApp }, 'invalid'],
    ['a read position that is none', { ...context, version: 1, read: 'all' }, 'invalid'],
    [
      'a WhatsApp thread',
      { ...context, conversation: conversation({ kind: 'whatsapp-lid', id: '987654@lid' }) },
      'not-admitted',
    ],
    [
      'a conversation of another channel',
      { ...context, conversation: conversation(withPeer.thread, 'other') },
      'identity',
    ],
  ])('%s is refused', (_name, value, reason) => {
    expect(() => decodeCarrierSyncRecord(value)).toThrow(expect.objectContaining({ reason }));
  });
});
