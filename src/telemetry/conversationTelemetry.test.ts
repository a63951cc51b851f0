/*
 * Feeds raw call records to the telemetry filter and compares what is left. Names in camel case
 * come out in snake case, except `platformCallRemaining`, and values that don't fit are dropped
 * one by one while the rest of the record stays. The last test asks about single media values
 * directly.
 */
import { safeConversationTelemetry, safeMediaDiagnostic } from './conversationTelemetry';

/**
 * The capital `F` shows that an id may mix cases and is passed on as written. One row cuts off its
 * first character, and the id is then dropped.
 */
const requestId = '0F8fad5b-d9cb-469f-a165-70867728950e';

// Which fields survive depends on the state: `stage: 'activate'` is kept for `mediaFailed` but
// dropped for `prewarmFailed`, though the value is the same.
test.each<[string, unknown, object]>([
  [
    'the timing of a command to the service',
    {
      state: 'nativeControlTiming',
      operation: 'hangup',
      requestId,
      sentAfterMs: 12,
      dnsMs: -1,
      connectionReused: true,
      outcome: 'returned',
      url: 'https://example.com',
    },
    {
      state: 'nativeControlTiming',
      operation: 'hangup',
      request_id: requestId,
      sent_after_ms: 12,
      connection_reused: true,
      outcome: 'returned',
    },
  ],
  [
    'a request id that is none',
    { state: 'nativeControlTiming', requestId: requestId.slice(1) },
    { state: 'nativeControlTiming' },
  ],
  [
    'a command that was carried out has no failure',
    {
      state: 'systemCommandOutcome',
      action: 'answer',
      source: 'telecom',
      outcome: 'performed',
      error_kind: 'unknown',
    },
    { state: 'systemCommandOutcome', action: 'answer', source: 'telecom', outcome: 'performed' },
  ],
  [
    'a command that failed',
    { state: 'systemCommandOutcome', outcome: 'failed', error_kind: 'handler_failed' },
    { state: 'systemCommandOutcome', outcome: 'failed', error_kind: 'handler_failed' },
  ],
  [
    'a room that closed',
    { state: 'roomDisconnected', error_kind: 'Priya hung up' },
    { state: 'roomDisconnected' },
  ],
  [
    'a prewarm that failed',
    { state: 'prewarmFailed', errorType: 'java.io.IOException', stage: 'activate' },
    { state: 'prewarmFailed', error_type: 'java.io.IOException' },
  ],
  [
    'media that failed',
    { state: 'mediaFailed', timedOut: true, timeoutMs: 5, reason: 'no idea', stage: 'activate' },
    { state: 'mediaFailed', timed_out: true, timeout_ms: 5, stage: 'activate' },
  ],
  [
    'any other state',
    { state: 'answeredElsewhere', platformCallRemaining: false, attempt_count: 2, peer: 'Priya' },
    { state: 'answeredElsewhere', platformCallRemaining: false, attempt_count: 2 },
  ],
  ['a state in words', { state: 'Priya called' }, {}],
  ['no record at all', null, {}],
])('%s', (_, payload, told) => {
  // `toEqual` treats a field that is undefined like one that is absent, so these rows don't tell
  // the two apart.
  expect(safeConversationTelemetry(payload)).toEqual(told);
});

test('a media diagnostic passes by its own rule', () => {
  expect(safeMediaDiagnostic('stage', 'connect')).toBe('connect');
  expect(safeMediaDiagnostic('stage', 'Priya')).toBeUndefined();
  // `operation` has no entry among the media rules, so even a harmless word gives undefined here.
  expect(safeMediaDiagnostic('operation', 'end')).toBeUndefined();
});
