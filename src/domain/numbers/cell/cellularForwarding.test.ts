/*
 * Checks which choices of cell and lines become settings, how unacceptable ones are refused, and
 * when stored settings let a line ring the cell. The select helper starts from a valid choice and
 * lets a case replace one part of it, so a refusal comes from that part.
 */
import {
  cellularDestinationForLine,
  defaultCellularForwarding,
  storedCellularForwarding,
} from './cellularForwarding';
import { selectCellularForwarding } from './cellularForwardingChoice';

const cell = { id: 'request-1', number: '+14155550123', verifiedAt: 5 };
const revoked = { ...cell, id: 'request-2', revokedAt: 9 };
/**
 * Has the same number as line-0 below, so its proof is good but the cell can't be chosen.
 */
const onLine = { ...cell, id: 'request-3', number: '+14155550100' };
const ownedLines = Array.from({ length: 101 }, (_, line) => ({
  id: `line-${line}`,
  number: `+14155550${100 + line}`.replace('+14155550123', '+14155550999'),
}));
const lineIds = ownedLines.map(({ id }) => id);

function select(input: object) {
  return selectCellularForwarding(
    { verificationId: cell.id, lineIds: ['line-1'], ...input },
    { proof: async (id) => [cell, revoked, onLine].find((proof) => proof.id === id), ownedLines },
  );
}

// Exactly 100 lines pass, the given order is kept, and an empty list is a valid choice.
test.each([[lineIds.slice(0, 100)], [['line-2', 'line-1']], [[]]])(
  'a verified cell may be rung by chosen lines',
  async (chosen) => {
    expect(await select({ lineIds: chosen })).toEqual({ destination: cell, lineIds: chosen });
  },
);

test.each([
  [{ lineIds: 'line-1' }, 'Choose a verified cell and the Zandle lines that may call it.'],
  [{ verificationId: 'request-9' }, 'Verify that cell number before using it for calls.'],
  [{ verificationId: revoked.id }, 'Verify that cell number before using it for calls.'],
  [{ verificationId: onLine.id }, 'Choose your cell number rather than one of your Zandle lines.'],
  [{ lineIds }, 'Choose only your current Zandle lines.'],
  [{ lineIds: ['line-1', 'line-1'] }, 'Choose only your current Zandle lines.'],
  [{ lineIds: ['line-gone'] }, 'Choose only your current Zandle lines.'],
])('refuses %j', async (input, message) => {
  await expect(select(input)).rejects.toMatchObject({ message });
});

test('what is stored counts only when it is whole and the cell isn’t revoked', () => {
  const settings = { destination: cell, lineIds: ['line-1'] };
  expect(storedCellularForwarding(settings)).toEqual(settings);
  // With 101 ids the whole value fails to decode; toBe shows that the shared default comes back
  // instead.
  expect(storedCellularForwarding({ destination: cell, lineIds })).toBe(defaultCellularForwarding);
  expect(cellularDestinationForLine(settings, 'line-1')).toBe(cell);
  expect(cellularDestinationForLine(settings, 'line-2')).toBeUndefined();
  const ended = { destination: revoked, lineIds: ['line-1'] };
  expect(cellularDestinationForLine(ended, 'line-1')).toBeUndefined();
});
