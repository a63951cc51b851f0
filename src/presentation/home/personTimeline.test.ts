import { emptyConversation } from '../conversations/buildConversation';
import { ana, call, conversation, london, noon, text } from '../records.fixture';
import { personTimeline } from './personTimeline';

const onWork = conversation(
  [text({ createdAt: noon + 1 }), text({ id: 'late', createdAt: noon + 3 })],
  [call()],
);
const inLondon = conversation([text({ id: 'far', lineId: london.id, createdAt: noon + 3 })]);

it('merges the lines by time and marks each change of line', () => {
  const timeline = personTimeline([onWork], inLondon);
  expect(timeline.map(({ conversationKey, lineChange }) => [conversationKey, lineChange])).toEqual([
    [onWork.key, true],
    [onWork.key, false],
    [inLondon.key, true],
    [onWork.key, true],
  ]);
});

it('marks nothing on one line, and keeps the events that did not change', () => {
  const fresh = emptyConversation({ lineId: london.id, number: ana }, new Map());
  const timeline = personTimeline([onWork], fresh);
  expect(timeline.map(({ lineChange }) => lineChange)).toEqual([false, false, false]);
  expect(personTimeline([onWork], onWork)[1]).toBe(timeline[1]);
});
