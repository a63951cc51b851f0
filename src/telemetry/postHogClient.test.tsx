/*
 * Runs the real PostHog client over a fake fetch, storage in memory and a mocked recorder plugin,
 * to check what is posted and how recording is set up. The stored values outlive each client,
 * which lets the second test start a client on what an earlier one kept.
 */
import { gunzipSync } from 'node:zlib';
import { waitFor } from '@testing-library/react-native';
import { AppState } from 'react-native';
import type { Deployment } from './deployment';
import { loadTelemetryClient } from './postHogClient';

/**
 * Jest lifts mock factories above the imports and lets them use outer variables only when their
 * names begin with `mock`. The map is read inside the methods, after it has been initialised.
 */
const mockStored = new Map<string, string>();

jest.mock('@/platform/keyValueStorage', () => ({
  keyValueStorage: {
    getItem: async (key: string) => mockStored.get(key) ?? null,
    setItem: async (key: string, value: string) => void mockStored.set(key, value),
  },
}));

const mockSetup = jest.fn();

// setup goes through a wrapper so that mockSetup is looked up when called, not when the factory
// runs.
jest.mock('@posthog/react-native-plugin', () => ({
  isEnabled: async () => false,
  setup: async (...values: unknown[]) => mockSetup(...values),
  identify: async () => {},
}));

const deployment: Deployment = {
  environment: 'production',
  vizez_platform: 'android',
  vizez_release: 'a1b2c3',
};

type Batch = {
  batch: { event: string; distinct_id: string; properties: Record<string, unknown> }[];
};
type Logs = {
  resourceLogs: { scopeLogs: { logRecords: { body: { stringValue: string } }[] }[] }[];
};

/** What reaches the analytics service, as the installed client writes it. */
const posted: string[] = [];

beforeAll(() => {
  global.fetch = jest.fn(async (_url, init) => {
    if (init?.body) posted.push(await textOf(init.body));
    return new Response('{}');
  }) as typeof fetch;
});

/**
 * A body that isn't a string is taken to be gzip, whether it comes as a Blob or as bytes.
 */
async function textOf(body: unknown): Promise<string> {
  if (typeof body === 'string') return body;
  const bytes = body instanceof Blob ? await body.arrayBuffer() : (body as Uint8Array);
  return gunzipSync(Buffer.from(bytes as ArrayBuffer)).toString();
}

test('the service gets kinds and times, under the right person, and no words', async () => {
  const client = await loadTelemetryClient('phc_test', 'https://telemetry.test', deployment);
  client.identify('now');
  client.capture('vizez_screen_viewed', { screen: '(tabs)/inbox', name: 'Priya Raman' });
  // Names an earlier person, so this event has to arrive under `then` with an empty session.
  client.capture('vizez_operation_finished', { distinct_id: 'then', $session_id: '' });
  client.capture('Priya called', {});
  client.log?.('warn', { argument_count: 2, data: '+14155550134' });
  client.captureException(new TypeError('Priya Raman has no number'));
  // Plays the app going to the background by calling the registered listeners, instead of waiting
  // out the 15-second flush interval. One body of events and one of log records should follow.
  for (const [, change] of jest.mocked(AppState.addEventListener).mock.calls) change('background');
  await waitFor(() => expect(posted).toHaveLength(2));

  // Searching the raw text catches a leak in any field, also one the checks below don't read.
  expect(posted.join()).not.toMatch(/priya|4155550134/i);
  const bodies = posted.map((text) => JSON.parse(text) as Batch | Logs);
  const events = bodies.flatMap((body) => ('batch' in body ? body.batch : []));
  const session = client.context().sessionId;
  expect(
    events.map(({ event, distinct_id, properties }) => [
      event,
      distinct_id,
      properties.$session_id,
    ]),
  ).toEqual([
    ['$identify', 'now', session],
    ['vizez_screen_viewed', 'now', session],
    ['vizez_operation_finished', 'then', ''],
    ['$exception', 'now', session],
  ]);
  const logs = bodies.flatMap((body) => ('resourceLogs' in body ? body.resourceLogs : []));
  // `Priya called` is refused as an event, but its log record still goes out with the fixed body,
  // as does the console line. Neither identify nor captureException writes a log record.
  expect(logs[0]!.scopeLogs[0]!.logRecords.map(({ body }) => body.stringValue)).toEqual([
    'vizez_screen_viewed',
    'vizez_operation_finished',
    'Client console output (content redacted)',
    'Client console output (content redacted)',
  ]);
});

/** What the phone's recorder is begun with. */
async function recorderOf(environment: Deployment['environment']) {
  // Forgets earlier clients' calls, so that the first call read below belongs to this one.
  mockSetup.mockClear();
  const client = await loadTelemetryClient('phc_test', 'https://telemetry.test', {
    ...deployment,
    environment,
  });
  await waitFor(() => expect(mockSetup).toHaveBeenCalled());
  const [session, { distinctId }, { sessionReplay }] = mockSetup.mock.calls[0];
  return { client, session, distinctId, ...sessionReplay };
}

test('sessions are recorded without words, faces and touches, and under nobody from before', async () => {
  const { client } = await recorderOf('production');
  client.identify('then', true);
  // The identity is stored in the background; the next client must not start before it is there to
  // be found.
  await waitFor(() => expect([...mockStored.values()].join()).toContain('"then"'));

  const next = await recorderOf('production');
  expect(next.enabled).toBe(true);
  expect(next.sdkReplayConfig).toMatchObject({
    maskAllTextInputs: true,
    maskAllImages: true,
    verifyScreenshotMaskAlignment: true,
    captureTouches: false,
    captureLog: false,
    captureNetworkTelemetry: false,
    throttleDelayMs: 2000,
  });
  // The recorder and the client must share both ids, or a recording would not line up with its
  // events.
  expect(next.client.context()).toEqual({ distinctId: next.distinctId, sessionId: next.session });
  expect(next.distinctId).not.toBe('then');
  expect((await recorderOf('ci')).enabled).toBe(false);
});
