/*
 * Covers how a number becomes part of a conversation's key, and how read markers build on that
 * key. Texts from the fixture are marked by id, judged read or unread against a marker, and marked
 * in bulk for blocked numbers. A marker is a time plus the ids read at exactly that time, so many
 * rows use texts that share the time 200.
 */
import { conversationKey, normalizeConversationNumber } from './conversationKey';
import {
  isConversationUnread,
  markConversationRead,
  markUnblockedTextsRead,
} from './conversationRead';
import { incoming, outgoing, peer } from './messageRecord.fixture';

describe('the key of a conversation', () => {
  test.each([
    ['+1 (415) 555-0199', '+14155550199'],
    [' 415.555.0199', '4155550199'],
    ['12345', '12345'],
    ['\u06f1\u06f1\u06f2\u06f2', '1122'],
    [' BANK ', 'BANK'],
    ['Post 24', 'Post 24'],
    ['+1 415 555 0199 ext', '+14155550199'],
  ])('%j is held as %j', (written, held) => {
    // Letters make a name only if the text doesn't start with "+": "Post 24" is kept, while "+1
    // 415 555 0199 ext" loses its letters.
    expect(normalizeConversationNumber(written)).toBe(held);
    // The quote in the line id shows that the key is JSON, so a line id can't break out of its
    // place in it.
    expect(conversationKey('li"ne', written)).toBe(`["li\\"ne","${held}"]`);
  });

  test('senders with names have a conversation each', () => {
    expect(conversationKey('line-1', 'BANK')).not.toBe(conversationKey('line-1', 'POST'));
  });
});

const read = (through: number, ...idsAtThrough: string[]) => ({
  lineId: 'line-1',
  peer,
  through,
  idsAtThrough,
});

describe('marking texts read', () => {
  // `a` and `b` share a time, and `b` writes the sender's number differently yet belongs to the
  // same conversation. The last two must be refused: one is on another line, the other is
  // outgoing.
  const texts = [
    incoming({ id: 'old', createdAt: 100 }),
    incoming({ id: 'a', createdAt: 200 }),
    incoming({ id: 'b', createdAt: 200, from: '+1 415 555 0199' }),
    incoming({ id: 'new', createdAt: 300 }),
    incoming({ id: 'other line', lineId: 'line-2' }),
    outgoing({ id: 'mine' }),
  ];
  const mark = (messageIds: string[], current?: ReturnType<typeof read>) =>
    markConversationRead({ lineId: 'line-1', peer, messageIds }, texts, current);

  test.each([
    [[], undefined, read(0)],
    [['b', 'old', 'a', 'b'], undefined, read(200, 'b', 'a')],
    [['b'], read(200, 'a'), read(200, 'a', 'b')],
    [['b'], read(200, 'a', 'a'), read(200, 'a', 'b')],
    [['new'], read(200, 'a'), read(300, 'new')],
  ])('%j after %j', (ids, current, marker) => {
    // In the second row `old` is at 100, below the latest time of 200, so only `b` and `a` are
    // named, once each and in the order asked. At an equal time the ids are joined with the
    // current ones. A later time replaces them: after 200 with `a`, reading `new` gives 300 with
    // `new` alone.
    expect(mark(ids, current)).toEqual(marker);
  });

  test('a marker never moves back, and stays the same object when nothing is new', () => {
    const current = read(200, 'a');
    // `toBe` asks for the same object, not an equal one, so a caller can tell by identity that
    // nothing changed.
    expect(mark(['old'], current)).toBe(current);
    expect(mark([], current)).toBe(current);
    expect(mark(['a'], current)).toBe(current);
  });

  // This request is valid by itself, so a row that spreads it fails for the one field it replaces.
  const request = { lineId: 'line-1', peer, messageIds: ['a'] };
  test.each([
    [[], 'Invalid conversation.'],
    [null, 'Invalid conversation.'],
    [{ ...request, lineId: '' }, 'Invalid conversation read request.'],
    [{ ...request, peer: '14155550199' }, 'Invalid conversation read request.'],
    [{ ...request, peer: '12345' }, 'Invalid conversation read request.'],
    [{ ...request, messageIds: [''] }, 'Invalid conversation read request.'],
    [{ ...request, messageIds: Array(10_001).fill('a') }, 'Invalid conversation read request.'],
    [{ ...request, messageIds: ['mine'] }, 'Message does not belong to this conversation.'],
    [{ ...request, messageIds: ['other line'] }, 'Message does not belong to this conversation.'],
    [{ ...request, messageIds: ['unknown'] }, 'Message does not belong to this conversation.'],
  ])('request %#: %s', (refused, message) => {
    // The checks run in order: a plain object, then the form of its fields, then whether the texts
    // belong. 10,001 ids are one more than allowed.
    expect(() => markConversationRead(refused, texts)).toThrow(
      expect.objectContaining({ _tag: 'ConversationReadError', status: 400, message }),
    );
  });
});

test.each([
  [incoming(), undefined, undefined, true],
  [incoming({ id: 'a' }), undefined, ['a'], false],
  [outgoing(), undefined, undefined, false],
  [incoming({ createdAt: 199 }), read(200), undefined, false],
  [incoming({ createdAt: 201 }), read(200), undefined, true],
  [incoming({ id: 'a', createdAt: 200 }), read(200, 'a'), undefined, false],
  [incoming({ id: 'b', createdAt: 200 }), read(200, 'a'), undefined, true],
])('unread text %#', (text, marker, readIds, unread) => {
  // At the marker's own time only the named ids count as read: with 200 and `a`, the text `b` at
  // 200 is still unread. The second row has no marker and is read through `readIds` alone.
  expect(isConversationUnread([text], marker, readIds)).toBe(unread);
});

test('texts of blocked senders are marked by conversation', () => {
  const other = '+14155550188';
  const texts = [
    incoming({ id: 'a', createdAt: 100, from: other }),
    incoming({ id: 'b', createdAt: 300 }),
    incoming({ id: 'c', createdAt: 200, from: '(415) 555-0188' }),
    incoming({ id: 'd', from: '+14155550177' }),
    outgoing({ to: other }),
  ];
  // Lies past the text at 300, so marking that text must leave this marker as it is.
  const ahead = read(400, 'x');
  const markers = (key: string) => (key === conversationKey('line-1', peer) ? ahead : undefined);
  // Results come in the order in which conversations first appear. "(415) 555-0188" is blocked
  // like its international form, but its key holds "4155550188", so it gets a marker of its own.
  // The unlisted sender and the outgoing text yield nothing.
  expect(markUnblockedTextsRead(texts, { numbers: [other, peer] }, markers)).toEqual([
    {
      key: conversationKey('line-1', other),
      read: { lineId: 'line-1', peer: other, through: 100, idsAtThrough: ['a'] },
    },
    { key: conversationKey('line-1', peer), read: ahead },
    {
      key: conversationKey('line-1', '4155550188'),
      read: { lineId: 'line-1', peer: '4155550188', through: 200, idsAtThrough: ['c'] },
    },
  ]);
  expect(markUnblockedTextsRead(texts, { numbers: [] }, markers)).toEqual([]);
});
