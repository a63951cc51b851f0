/*
 * Checks how raw values from the native module become typed ones: voice states, error codes and
 * taps on the call card. Bad input must never throw here; it turns into "unknown", a dropped field
 * or null. The observer set before each test records the reports as "kind value", which shows both
 * what is reported and how little of the content is given away.
 */
import { parseCallSurfaceActionEvent } from './callSurface';
import { vizezNativeErrorCode } from './errors';
import { observeContractViolations, reportContractViolation } from './violations';
import { parseNativeVoiceState } from './voiceState';

let reports: string[];
beforeEach(() => {
  reports = [];
  observeContractViolations(({ kind, value }) => reports.push(`${kind} ${value}`));
});

// A null state gives two reports, one for the state and one for its absent status. A short word
// such as "Connected" is reported as it is, while a phone number or a 41-letter text is reduced to
// its type. The text "true" does not count as muted.
test.each([
  [null, ['voice_state null', 'call_status undefined']],
  [{ status: 'Connected' }, ['call_status Connected']],
  [{ status: '+12025550123' }, ['call_status string']],
  [{ status: 'a'.repeat(41) }, ['call_status string']],
  [{ status: ['connected'], muted: 'true' }, ['call_status object']],
])('the state %j is unknown, and reported without its content', (raw, reported) => {
  expect(parseNativeVoiceState(raw)).toEqual({ status: 'unknown', muted: false });
  expect(reports).toEqual(reported);
});

// Zero is kept for `revision` but dropped for `connectedAt`. An endpoint with a bad direction
// loses only that field and gets the type "unknown", while one with a numeric id is dropped whole.
// toStrictEqual also fails on keys set to undefined, so dropped fields must be absent.
test('a state keeps only the fields that pass their check', () => {
  const state = parseNativeVoiceState({
    status: 'connected',
    muted: true,
    revision: 0,
    connectedAt: 0,
    direction: 'sideways',
    sid: 'call-1',
    peerName: 7,
    registered: false,
    speaker: 'yes',
    mediaGeneration: 1.5,
    diagnostics: { jitterMs: 3 },
    audioEndpoint: { id: 'a', name: 'Phone', type: 'earpiece', direction: 'route' },
    audioEndpoints: [{ id: 'b', name: 'Car', direction: 'up' }, { id: 2, name: 'Bad' }, null],
  });
  expect(state).toStrictEqual({
    status: 'connected',
    muted: true,
    revision: 0,
    sid: 'call-1',
    registered: false,
    audioEndpoint: { id: 'a', name: 'Phone', type: 'earpiece', direction: 'route' },
    audioEndpoints: [{ id: 'b', name: 'Car', type: 'unknown' }],
  });
  expect(reports).toEqual([]);
});

// "UNKNOWN" is accepted without a report, though it is not in the list of codes. A plain string
// has no code field, hence the reported "undefined".
test.each([
  [{ code: 'VOICE_BUSY' }, 'VOICE_BUSY', []],
  [{ code: 'UNKNOWN' }, 'UNKNOWN', []],
  [{ code: 'E_OTHER' }, 'UNKNOWN', ['error_code E_OTHER']],
  ['broken', 'UNKNOWN', ['error_code undefined']],
])('the error %j has the code %s', (error, code, reported) => {
  expect(vizezNativeErrorCode(error)).toBe(code);
  expect(reports).toEqual(reported);
});

describe('a tap on the call card', () => {
  // A time of 0 is valid; only negative or non-finite ones are refused.
  const tap = { id: 'tap-1', action: 'sendToAssistant', callId: 'call-1', receivedAt: 0 };

  test('is taken without an empty request id', () => {
    expect(parseCallSurfaceActionEvent({ ...tap, requestId: '', more: 1 })).toStrictEqual(tap);
  });

  // NaN has the type number, so it takes the finite check to catch it. "reply:2" fails because the
  // replies stop at "reply:1".
  test.each([{ receivedAt: -1 }, { receivedAt: NaN }, { callId: '' }, { action: 'reply:2' }])(
    'is discarded with %j',
    (fault) => {
      expect(parseCallSurfaceActionEvent({ ...tap, ...fault })).toBeNull();
      expect(reports).toEqual(['surface_action object']);
    },
  );
});

test('a replaced observer cannot remove the next, whose failure stays its own', () => {
  const removeFirst = observeContractViolations(() => {});
  const second = jest.fn(() => {
    throw new Error('broken');
  });
  observeContractViolations(second);
  // Removing an observer that was already replaced must leave the current one in place, or
  // `second` would not be called below. Its error must not reach the code that reports.
  removeFirst();
  reportContractViolation({ kind: 'voice_state', value: 'null' });
  expect(second).toHaveBeenCalledTimes(1);
});
