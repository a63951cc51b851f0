/*
 * Checks the path from the setup's choices, lines and transfers to the sentence on the card for
 * the owner's number. The builders supply a plain transfer or a forwarding entry, and a row
 * changes just the fields that decide its case. The state from readyCell goes straight into
 * cellLine, so a row fails when either the state or its wording changes. The transfer rows also
 * check whether linelessReady offers to pick a number.
 */
import type { PortOrder, RedirectedNumber } from '@/domain';
import { linelessReady, readyCell, readyChoices } from './readyCell';
import { cellLine } from './readyWording';

const cell = '+14155550134';

const port = (fields: Partial<PortOrder>): PortOrder => ({
  id: 'port',
  number: cell,
  label: '',
  reference: '',
  status: 'submitted',
  detailsSaved: true,
  documents: {},
  requirementsMet: true,
  messagingStatus: '',
  reasons: [],
  createdAt: 0,
  ...fields,
});

const line = { id: 'line', number: '+14155550100', voice: true, inbound: true };

/**
 * By default the entry has received something, which is what lets its forwarding count as working.
 * An empty `heard` gives the untested case.
 */
const forwarding = (
  number: string,
  forwardTypes: RedirectedNumber['forwardTypes'],
  heard: Partial<RedirectedNumber> = { lastReceivedAt: 2 },
) => ({
  ...line,
  redirectedNumbers: [
    { lineId: 'line', number, label: '', addedAt: 1, learned: false, forwardTypes, ...heard },
  ],
});

// Unconditional forwarding on one line outranks "no-answer" on another. In the second row the
// unconditional entry belongs to +1202, a different number, so "busy" alone decides.
test.each([
  [[forwarding(cell, ['no-answer']), forwarding(cell, ['unconditional'])], 'Forwards every call'],
  [[forwarding(cell, ['busy']), forwarding('+1202', ['unconditional'])], 'Forwards calls you miss'],
  [[line, { ...line, id: 'moved', number: cell }], 'Moved to Zandle'],
  [[forwarding(cell, [])], 'Texts still arrive in Messages.'],
  [[forwarding(cell, [], {})], 'Forwarding isn’t tested yet. Finish it in Settings › Cell number.'],
  [
    [forwarding(cell, ['busy'], { lastReceivedAt: 2, turnedOffAt: 3 })],
    'Forwarding is off. Set it up again in Settings › Cell number.',
  ],
  [[line], 'Forwarding isn’t on yet. Finish it in Settings › Cell number.'],
])('forwarding %#', (lines, text) => {
  expect(cellLine(readyCell({ cell, path: 'forward' }, lines, [])!, undefined)).toBe(text);
});

// The first date names no time zone, so it is read as local time, and noon falls on March 7
// wherever the test runs. The ported transfer in the last row has been released and no longer
// counts as the move, or the text would be "Moved to Zandle".
test.each<[Partial<PortOrder>, string, boolean]>([
  [{ focAt: '2025-03-07T12:00:00' }, 'Move in progress · Done by Fri, Mar 7', false],
  [{ focAt: 'soon' }, 'Move in progress', false],
  [{ status: 'draft' }, 'Move needs your carrier details', false],
  [{ status: 'cancelled' }, 'Move canceled. It stays with your carrier.', true],
  [{ status: 'ported', releasedAt: 1 }, 'Move not started. Finish it in Your numbers.', true],
])('the move %j', (fields, text, offersNumber) => {
  const state = readyCell({ cell, path: 'move' }, [], [port(fields)])!;
  expect(cellLine(state, undefined)).toBe(text);
  expect(linelessReady(state).pick).toBe(offersNumber);
});

// The failed transfer stands last in the list, yet the submitted one before it is taken. Complete
// choices come back as they are, even with a transfer open.
test('an open transfer stands in for choices that were never made', () => {
  const ports = [port({}), port({ number: '+12025550100', status: 'failed' })];
  expect(readyChoices({ path: 'new' }, ports)).toEqual({ cell, path: 'move' });
  expect(readyChoices({ cell, path: 'new' }, ports)).toEqual({ cell, path: 'new' });
});
