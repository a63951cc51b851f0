/*
 * Checks the final status and error that each kind of settlement gives a call, depending on how
 * far the call had come. A second test covers the assistant's fields.
 */
import { exampleCall } from '../callRecord.fixture';
import { type CallSettlement, settleCall } from './callSettlement';

const own = 'The line dropped.';
/**
 * The columns are the settlement, the status before, the error before, the final status and the
 * final error. An earlier error survives `device-never-joined` and `ended`, but the other two
 * settlements replace it with their own text.
 */
const cases: [CallSettlement, string, string | undefined, string, string | undefined][] = [
  ['device-never-joined', 'awaiting-client', own, 'canceled', own],
  ['never-confirmed', 'dispatching', own, 'failed', 'The carrier never confirmed this call.'],
  [
    'abandoned',
    'in-progress',
    own,
    'completed',
    'The carrier could not confirm that this call ended.',
  ],
  [
    'abandoned',
    'ringing',
    undefined,
    'failed',
    'The carrier could not confirm that this call ended.',
  ],
  ['ended', 'in-progress', own, 'completed', own],
  ['ended', 'awaiting-client', undefined, 'canceled', undefined],
  ['ended', 'ringing', own, 'failed', own],
  ['ended', 'ringing', undefined, 'failed', 'The carrier never reported how this call ended.'],
];

test.each(cases)('%s while %s', (settlement, before, error, status, newError) => {
  const call = exampleCall({ status: before, ...(error && { error }) });
  // Strict equality also fails on an `error` key that is present but undefined, so a call without
  // an error must end up without the key.
  expect(settleCall(call, settlement)).toStrictEqual({
    ...call,
    status,
    ...(newError && { error: newError }),
  });
});

test('the assistant is off a settled call', () => {
  const call = exampleCall({ assistantJoined: true, assistantStatus: 'active' });
  expect(settleCall(call, 'ended')).toMatchObject({
    assistantJoined: false,
    assistantStatus: 'off',
  });
  // A failed assistant stays failed, because only a joining or active one is switched off.
  expect(settleCall({ ...call, assistantStatus: 'failed' }, 'ended').assistantStatus).toBe(
    'failed',
  );
});
