/*
 * Pins down who may ask for a voice engine trial and which call may use it up. One shared call,
 * line and trial form a matching set, and most cases change a single fact to show that the match
 * fails. The last test turns to the engine's own settings, checked through the selection schema
 * that a trial request carries.
 */
import { exampleCall } from '../callRecord.fixture';
import { AssistantVoiceSelection, defaultAssistantVoiceSelection } from './assistantVoiceSelection';
import {
  authorizeQaVoiceEngine,
  consumeQaVoiceEngine,
  type QaVoiceEngineRequest,
} from './qaVoiceEngine';

/**
 * The call begins at 100, inside the trial's span of 50 to 200, so a clock of 199 is the last
 * whole millisecond at which the trial still counts.
 */
const call = exampleCall({ createdAt: 100 });
const line = { lineId: call.lineId, callerNumber: call.destination };
const intent = { ...line, requestId: 'trial-1', createdAt: 50, expiresAt: 200 };

test('a trial is for the next call of its caller to its line', () => {
  expect(consumeQaVoiceEngine(intent, call, 199)).toEqual({ ...intent, consumedBy: call.id });
  expect(consumeQaVoiceEngine(undefined, call, 199)).toBeUndefined();
});

// Each row spoils one condition of the matching set. A clock of 200 equals `expiresAt` and is
// already too late, and a trial created at 101 cannot claim a call begun at 100.
test.each([
  ['used before', { consumedBy: 'call-0000' }, {}, 199],
  ['expired', {}, {}, 200],
  ['asked for after the call began', { createdAt: 101 }, {}, 199],
  ['an outgoing call', {}, { direction: 'outgoing' as const }, 199],
  ['another line', { lineId: 'line-2' }, {}, 199],
  ['another caller', { callerNumber: '+12025550187' }, {}, 199],
])('%s: no trial', (_, trial, fields, now) => {
  expect(
    consumeQaVoiceEngine({ ...intent, ...trial }, { ...call, ...fields }, now),
  ).toBeUndefined();
});

test('only designated callers and lines are tried', () => {
  const request: QaVoiceEngineRequest = {
    ...line,
    requestId: 'trial-1',
    selection: defaultAssistantVoiceSelection('openai-realtime'),
  };
  const designation = { ...line, ownerAccountId: 'qa' };
  // `toBe` asks for the very same request object, not an equal copy.
  expect(authorizeQaVoiceEngine('qa', [designation], request)).toBe(request);
  expect(() => authorizeQaVoiceEngine('other', [designation], request)).toThrow(
    'Choose the designated QA caller and receiver.',
  );
});

test('turn detection belongs to its engine and stays within bounds', () => {
  // Both values sit on the edge of what is accepted: 20,000 ms of silence passes and 20,001 does
  // not.
  const detection = { type: 'server_vad', silence_duration_ms: 20_000, prefix_padding_ms: 0 };
  const accepts = (engine: string, turnDetection: object) =>
    AssistantVoiceSelection.safeParse({ engine, turnDetection }).success;
  expect(accepts('openai-realtime', detection)).toBe(true);
  expect(accepts('openai-realtime', { ...detection, silence_duration_ms: 20_001 })).toBe(false);
  expect(accepts('openai-realtime', { ...detection, prefix_padding_ms: 0.5 })).toBe(false);
  expect(accepts('maravel', detection)).toBe(false);
});
