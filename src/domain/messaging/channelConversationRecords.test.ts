/*
 * Checks that a read position never moves back and that unreadable or foreign positions are
 * refused.
 */
import { advanceChannelRead, ChannelReadPosition } from './channelConversationRecords';

const position = (through: number, ...idsAtThrough: string[]) =>
  ChannelReadPosition.parse({
    version: 2,
    channelId: 'channel-1',
    conversationId: 'conversation-1',
    through,
    idsAtThrough,
  });
const current = position(200, 'a');

// At the same time, 200, the ids of both positions are joined without duplicates. An earlier time
// leaves the current position, and a later one replaces it with its ids.
test.each([
  [position(200, 'b', 'a'), position(200, 'a', 'b')],
  [position(100, 'c'), current],
  [position(300, 'c'), position(300, 'c')],
])('a position only moves forward: %#', (candidate, result) => {
  expect(advanceChannelRead(candidate, current)).toEqual(result);
  expect(advanceChannelRead(candidate)).toEqual(candidate);
});

// One extra field is enough for a refusal, since the candidate must match the schema exactly.
test.each([
  [{ ...position(300), more: 1 }, 'invalid'],
  [{ ...position(300), conversationId: 'conversation-2' }, 'conversation'],
])('position %# is refused: %s', (candidate, reason) => {
  expect(() => advanceChannelRead(candidate, current)).toThrow(expect.objectContaining({ reason }));
});
