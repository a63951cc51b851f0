/*
 * Checks how call records become what screens show: the fields derived from a record, the label
 * for who ended the call, the time or date in lists, and the reuse of earlier results. The `call`
 * fixture covers single fields, while the last two tests run `presentVizezCalls` over whole lists,
 * because day and object identity are settled there.
 */
import { ben, call, type CallFields, contact, noon, record, work } from '../records.fixture';
import { accountNames } from '../contacts/savedNames';
import { calendarDay } from '../words/dates';
import { callEndAttribution, presentVizezCalls } from './presentedCall';

const room = { transport: 'room', answeredAt: noon + 4000 } as const;

// The room was answered 4 s after the start, so a ready recording of 70 s gives 70 - 4 = 66 s.
// While it is processing, the record's own 60 s stand. Without an answer or a duration nobody
// talked, so 0 stays 0 despite the 70 s.
test.each<[CallFields, object]>([
  [{ lineId: 'gone' }, { lineLabel: 'Unavailable line' }],
  [{ error: 'It failed.' }, { summary: 'It failed.', lineLabel: 'Work · (415) 555-0100' }],
  [{ mode: 'delegate', status: 'ringing' }, { assistant: false }],
  [{ mode: 'delegate', status: 'in-progress' }, { assistant: true }],
  [{ direction: 'outgoing' }, { assistant: false, incoming: false }],
  [{ direction: 'outgoing', assistantJoined: true }, { assistant: true }],
  [
    { ...room, recording: { status: 'ready', playbackDurationSeconds: 70 } },
    { durationSeconds: 66, recording: { playbackStartOffsetMs: 4000 } },
  ],
  [
    { ...room, recording: { status: 'processing', playbackDurationSeconds: 70 } },
    { durationSeconds: 60 },
  ],
  [
    { durationSeconds: 0, recording: { status: 'ready', playbackDurationSeconds: 70 } },
    { durationSeconds: 0 },
  ],
])('%j is presented with %j', (fields, presented) => {
  expect(call(fields)).toMatchObject(presented);
});

test.each([
  [{ actor: 'm1', name: 'Ana' }, 'm1', 'You'],
  [{ actor: 'm2', name: 'Ben' }, 'm1', 'Ben'],
  [undefined, 'm1', 'A member'],
  [undefined, undefined, 'You'],
])('ended by %j, %s reads %s', (endedBy, viewer, endedByLabel) => {
  expect(callEndAttribution({ endedBy }, viewer)).toEqual({ endedByLabel });
});

test('a call shows its time on its day and its date after it', () => {
  const on = (time: number) => presentVizezCalls([record()], [], undefined, calendarDay(time))[0]!;
  expect(on(noon).activityTime).toMatch(/^12:00/);
  // Twelve hours after noon is midnight, the first moment of the next day, so the call already
  // counts as earlier. The spread checks that the field also survives copying.
  expect({ ...on(noon + 12 * 3_600_000) }.activityTime).toBe('Mar 4');
});

test('only the calls that a change concerns become new objects', () => {
  const records = [record(), record({ destination: ben })];
  const before = presentVizezCalls(records, [work]);
  const contacts = ['Ana', 'Twin'].map((name) => contact(name, { vizezNumber: '202 555 0123' }));
  const names = accountNames({ contacts, lines: [work] });
  // Results are kept by record, so a new array around the same records must not matter. Nor may
  // the second line with the same id, whose label would otherwise change `after[1]`.
  const after = presentVizezCalls([...records], [work, { ...work, label: 'Old' }], names);
  expect(after[0]?.name).toBe('Ana, Twin');
  expect(after[1]).toBe(before[1]);
});
