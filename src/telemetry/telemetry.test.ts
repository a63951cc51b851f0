/*
 * Calls the public functions with a fake client that collects events in one shared array. Only the
 * first test starts telemetry, after checking the headers before the start, so the order of the
 * tests matters.
 */
import {
  observeApiRequest,
  observeOperation,
  startTelemetry,
  telemetryHeaders,
  trackControlRequestStage,
} from '.';

const mockSent: [string, Record<string, unknown>][] = [];

jest.mock('./deployment', () => ({ defaultPostHogKey: 'key' }));
jest.mock('./postHogClient', () => ({
  loadTelemetryClient: async () => ({
    capture: (event: string, properties: Record<string, unknown>) =>
      mockSent.push([event, properties]),
    context: () => ({ distinctId: 'person', sessionId: '' }),
  }),
}));

/**
 * The short wait lets the client load and pending events arrive. Taking them all out leaves the
 * array empty for the next test.
 */
const delivered = async () => {
  await new Promise((resolve) => setTimeout(resolve, 5));
  return mockSent.splice(0);
};

/**
 * errorKind reads the status: 404 becomes `http_4xx`.
 */
const refused = (status: number) => Promise.reject(Object.assign(new Error('No.'), { status }));
const duration_ms = expect.any(Number);

test('headers name the person and session only once they are known', async () => {
  expect(telemetryHeaders()).toEqual({});
  expect(telemetryHeaders('id')).toEqual({ 'X-Vuvov-Request-ID': 'id' });
  startTelemetry();
  await delivered();
  // The fake session id is empty, so no session header is sent.
  expect(telemetryHeaders()).toEqual({ 'X-PostHog-Distinct-ID': 'person' });
});

test('an observed operation gives its own result or failure', async () => {
  await expect(observeOperation('sign_in_code', async () => 7)).resolves.toBe(7);
  // Rejecting with undefined checks that a failure without a name or status is still passed on
  // unchanged and told as `error`.
  await expect(observeOperation('sign_in_code', () => Promise.reject(undefined))).rejects.toBe(
    undefined,
  );
  // Each operation sends two events, a start and an end; the gaps skip the starts.
  const [, finished, , failed] = await delivered();
  expect(finished![1]).toMatchObject({ operation: 'sign_in_code', outcome: 'success' });
  expect(failed![1]).toMatchObject({ outcome: 'failure', error_kind: 'error' });
});

test('requests are timed by name, and failures of any path', async () => {
  // A success on this path leaves no event, while its failure below is told as `other`.
  await observeApiRequest('/v1/contacts', async () => {});
  await observeApiRequest('/v1/messages', async () => {}, 'id');
  await expect(observeApiRequest('/v1/contacts', () => refused(404))).rejects.toThrow('No.');
  await expect(
    observeApiRequest('/v1/workspaces/w_1/vizez/calls/end', () => refused(500)),
  ).rejects.toThrow();
  // The workspace's id is replaced by `:id`, so the operation stays one name for all workspaces.
  expect((await delivered()).map(([, properties]) => properties)).toEqual([
    { operation: '/v1/messages', outcome: 'success', duration_ms, request_id: 'id' },
    { operation: 'other', outcome: 'failure', error_kind: 'http_4xx', duration_ms },
    {
      operation: '/v1/workspaces/:id/vizez/calls/end',
      outcome: 'failure',
      error_kind: 'http_5xx',
      duration_ms,
    },
  ]);
});

test('stages are marked where a call waits for them', async () => {
  // No call waits for this path, so its stage is not told.
  trackControlRequestStage('/v1/messages', 'id', 'sent');
  trackControlRequestStage('/v1/calls/room', 'id', 'sent');
  // Without a request id the event simply lacks `request_id`.
  trackControlRequestStage('/v1/workspaces/w_1/vizez/calls/end', undefined, 'body');
  const at_ms = expect.any(Number);
  expect((await delivered()).map(([, properties]) => properties)).toEqual([
    { operation: '/v1/calls/room', step: 'sent', at_ms, request_id: 'id' },
    { operation: '/v1/workspaces/:id/vizez/calls/end', step: 'body', at_ms },
  ]);
});
