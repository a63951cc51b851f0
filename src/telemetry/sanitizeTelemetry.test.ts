/*
 * Feeds private words and borderline values to the sanitizers and checks what is left. One large
 * set of properties puts such words under many keys, among them keys that are allowed with other
 * values, and serves both the event and the log tests. The later tests cover single rules: limits
 * per property, the shape of exceptions, events of earlier accounts, recordings and the build's
 * own properties.
 */
import { deploymentTelemetryProperties, sanitizeLog, sanitizeTelemetry } from './sanitizeTelemetry';

/** The kinds of words that calls, texts and contacts are made of. */
const secrets = {
  name: 'Priya Raman',
  number: '+14155550134',
  text: 'Meet me at the dentist, 5 pm',
  address: 'https://api.example.com/v1/calls/call_77?to=%2B14155550134',
};
/**
 * Fragments are matched in any case, so a partly cut name or number is still found. `notes` stands
 * for the file name in the first stack frame.
 */
const privateWords = /priya|raman|4155550134|dentist|example\.com|call_77|notes/i;

const frame = (filename: string, more = {}) => ({
  filename,
  function: 'placeCall',
  lineno: 3,
  colno: 7,
  ...more,
});

/** Everything the app knows of a person, under every key that might seem harmless. */
const everything = {
  ...secrets,
  message: secrets.text,
  transcript: [{ speaker: secrets.name, text: secrets.text }],
  $set: { name: secrets.name },
  $current_url: secrets.address,
  url: secrets.address,
  screen_name: secrets.name,
  status: { body: secrets.text },
  source: [secrets.number],
  action: secrets.text,
  stage: secrets.name,
  reason: secrets.text,
  error_type: secrets.text,
  search_mode: secrets.number,
  environment: secrets.name,
  vizez_release: secrets.text,
  vizez_platform: secrets.number,
  [secrets.number]: true,
  $exception_message: secrets.text,
  $exception_list: [
    {
      type: secrets.name,
      value: `No contact named ${secrets.name}`,
      mechanism: { data: secrets.text },
      stacktrace: {
        frames: [
          frame(`/home/priya/notes.txt`, { context_line: secrets.text }),
          frame(`https://example.com/a/index.android.bundle?to=${secrets.number}`, {
            function: secrets.text,
          }),
        ],
      },
    },
    secrets.text,
  ],
};

test.each(['vizez_api_request', 'vizez_screen_viewed', '$identify', '$exception'])(
  'no words of a person leave with %s',
  (event) => {
    const sent = sanitizeTelemetry({
      event,
      properties: everything,
      $set: { name: secrets.name },
      $set_once: { number: secrets.number },
    });
    // The whole event is serialised, so `$set` and `$set_once` beside the properties are searched
    // as well.
    expect(JSON.stringify(sent)).not.toMatch(privateWords);
    expect(sent?.properties).toMatchObject({ $geoip_disable: true });
  },
);

test('no words of a person leave with a log record', () => {
  const sent = sanitizeLog({
    body: `Saved ${secrets.name}`,
    level: 'info',
    attributes: { ...everything, token: 'phc_1' },
  });
  // The exact match shows that `token` is gone too, and that no person or session is added when
  // the attributes name none.
  expect(sent).toEqual({
    body: 'Client console output (content redacted)',
    level: 'info',
    attributes: { $geoip_disable: true, 'url.full': '[redacted]' },
  });
});

test('events that are not on the list stay here, also those of the client itself', () => {
  // `$set` is refused as an event name here; as a field of an allowed event it is removed instead.
  for (const event of ['vizez_other', '$set', '$pageview', 'Application Opened']) {
    expect(sanitizeTelemetry({ event, properties: {} })).toBeNull();
  }
  expect(sanitizeTelemetry(undefined)).toBeNull();
});

// The rows sit on the edges of the rules: a release may have 100 characters but not 101, and a
// count goes up to 10 in whole numbers. `duration_ms` may be negative while `dns_ms` may not.
// `constructor` exists on every plain object, so it must not pass for a listed key.
test.each<[string, unknown, boolean]>([
  ['environment', 'qa', true],
  ['environment', 'staging', false],
  ['vizez_release', 'a'.repeat(100), true],
  ['vizez_release', 'a'.repeat(101), false],
  ['vizez_release', 'two words', false],
  ['result_count', 0, true],
  ['result_count', 10, true],
  ['result_count', 11, false],
  ['result_count', 2.5, false],
  ['action', 'mute', true],
  ['action', 'sing', false],
  ['duration_ms', -5, true],
  ['duration_ms', NaN, false],
  ['dns_ms', -5, false],
  ['dns_ms', 5, true],
  ['timeout_ms', '5', false],
  ['error_type', 'java.net.SocketException', true],
  ['operation', 'end_call', true],
  ['operation', ['end_call'], false],
  ['constructor', 'end_call', false],
])('property %s with %p passes: %p', (key, value, passes) => {
  const sent = sanitizeTelemetry({ event: 'vizez_api_request', properties: { [key]: value } });
  // A refused value takes only its own key away; the event still goes out, with `$geoip_disable`
  // added.
  expect(sent!.properties).toEqual({ $geoip_disable: true, ...(passes && { [key]: value }) });
});

test('an exception keeps its kind and where in our code it arose', () => {
  const frames = Array.from({ length: 60 }, (_, line) =>
    frame('/data/app/main.hbc', { lineno: line }),
  );
  // Seven entries, of which five are kept: the two errors and three of the nulls. `AbortError` is
  // not among the named types and becomes `Error`, and a null becomes an `Error` without frames.
  const list = [
    { type: 'TypeError', value: 'x', stacktrace: { frames } },
    { type: 'AbortError', stacktrace: { frames: [frame('a/index.bundle?platform=android')] } },
    ...Array.from({ length: 5 }, () => null),
  ];
  const sent = sanitizeTelemetry({ event: '$exception', properties: { $exception_list: list } });
  const [first, second, third, ...others] = sent!.properties.$exception_list as typeof list;
  expect(first).toMatchObject({
    type: 'TypeError',
    value: 'Application exception (message omitted)',
  });
  expect(first!.stacktrace.frames).toHaveLength(40);
  expect(first!.stacktrace.frames[0]).toEqual(frame('main.hbc', { lineno: 20 }));
  expect(second).toMatchObject({ type: 'Error', stacktrace: { frames: [frame('index.bundle')] } });
  expect(third).toMatchObject({ type: 'Error', stacktrace: { frames: [] } });
  expect(others).toHaveLength(2);
  // A list that is no array gives an empty one instead of throwing.
  expect(
    sanitizeTelemetry({ event: '$exception', properties: { $exception_list: 'x' } })!.properties,
  ).toMatchObject({ $exception_list: [] });
});

test('an event of an earlier account is filed under that account', () => {
  const sent = sanitizeTelemetry({
    event: 'vizez_operation_finished',
    distinct_id: 'now',
    properties: { distinct_id: 'then' },
  });
  // The account in the properties wins over the one on the event itself.
  expect(sent?.distinct_id).toBe('then');
  const log = sanitizeLog({
    body: 'vizez_operation_finished',
    attributes: { distinct_id: 'then', $session_id: '' },
  });
  // A log record has no such field of its own, so the person and the empty session are added as
  // attributes.
  expect(log).toMatchObject({
    body: 'vizez_operation_finished',
    attributes: { posthogDistinctId: 'then', sessionId: '' },
  });
});

test('a recording keeps its data and nothing else unfiltered', () => {
  // `$snapshot` passes without being on the event list, and its data is copied unchecked. `note`
  // has to pass the usual filter and fails.
  const properties = { $snapshot_data: [1], $snapshot_bytes: 1, note: secrets.text };
  expect(sanitizeTelemetry({ event: '$snapshot', properties })?.properties).toEqual({
    $snapshot_data: [1],
    $snapshot_bytes: 1,
    $geoip_disable: true,
  });
});

test('the build has the last word on itself, except for test accounts', () => {
  // The deployment is spread over the given properties, so `ci` gives way to `production`. Only
  // `qa_account: true` is spread after it and turns the environment into `qa`.
  const deployment = { environment: 'production', vizez_platform: 'android' };
  expect(deploymentTelemetryProperties({ environment: 'ci', step: 'a' }, deployment)).toEqual({
    ...deployment,
    step: 'a',
  });
  expect(deploymentTelemetryProperties({ qa_account: true }, deployment)).toEqual({
    ...deployment,
    environment: 'qa',
    qa_account: true,
  });
});
