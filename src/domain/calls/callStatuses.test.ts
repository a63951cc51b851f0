/*
 * Checks which statuses end a call; a spelling outside the list, such as "cancelled", does not.
 */
import { callStatuses, isTerminalCallStatus, terminalCallStatuses } from './callStatuses';

test('a call ends only in one of the five terminal statuses', () => {
  expect(callStatuses.filter(isTerminalCallStatus)).toEqual([...terminalCallStatuses]);
  expect(['cancelled', 'queued', ''].some(isTerminalCallStatus)).toBe(false);
});
