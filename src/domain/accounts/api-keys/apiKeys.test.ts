/*
 * Runs the rules for API keys as plain functions, with times passed in as numbers, so no clock or
 * server is needed. The cases follow a key's life: reading its text, planning and forgetting it,
 * authorizing a route, filtering what it sees, naming its writes, and limiting and logging its
 * use. A shared `keyId` ties the fixtures together, since ownership of a call or task is decided
 * by comparing that id. Most time cases sit exactly on a limit or one step beside it, so moving a
 * comparison from inclusive to exclusive makes them fail.
 */
import type { LiveCallRecord } from '../../calls/callRecord';
import type { MessageRecord } from '../../messaging/messageRecord';
import { apiKeyActive, apiKeysToForget, planApiKey } from './apiKey';
import {
  apiKeyMayReach,
  apiKeyReadsMessage,
  apiKeyReadsRecording,
  apiKeyReadsTask,
  authorizeApiKey,
} from './apiKeyRights';
import type { ApiKeyScope } from './apiKeyScope';
import { apiKeyPrefix, parseApiKey, presentedApiKey } from './apiKeyText';
import {
  type ApiKeyUsageEvent,
  apiKeyUseDue,
  countApiKeyRequest,
  recordApiKeyUsage,
} from './apiKeyUsage';
import { apiKeyWorkspace } from './apiKeyWorkspace';
import { apiKeyRequestCallId, apiKeyRequestTaskId, apiKeyWriteRequest } from './apiKeyWriteIds';

const day = 24 * 60 * 60 * 1000;
/**
 * The final "A" matters: 22 base64 letters hold 132 bits but 16 bytes fill 128, so the last letter
 * must leave four bits at zero. The secret's 43 letters have two spare bits in the same way.
 */
const keyId = `${'k'.repeat(21)}A`;
const secret = `${'s'.repeat(42)}A`;
const text = `zandle_${keyId}_${secret}`;

test('only a key as it was issued is read as one', () => {
  expect(parseApiKey(text)).toEqual({ keyId, secret });
  expect(apiKeyPrefix(keyId)).toBe('zandle_kkkkkkkk');
  // In order: a trailing space, a changed case, a last letter that the secret can't have, and one
  // that the id can't have. The replacement hits the id because "kA_" occurs just at its end.
  const wrong = [
    `${text} `,
    text.toUpperCase(),
    text.slice(0, -1) + 'B',
    text.replace('kA_', 'kB_'),
  ];
  expect(wrong.map(parseApiKey)).toEqual(wrong.map(() => undefined));
});

// A bare "Bearer" under "/v1/" presents an empty key, not undefined, so it still counts as an
// attempt to use one. "Bearerabc" lacks the space that must follow the scheme. Outside "/v1/" the
// prefix decides, whatever its case.
test.each([
  [undefined, '/v1/calls', undefined],
  ['Basic abc', '/v1/calls', undefined],
  ['Bearerabc', '/v1/calls', undefined],
  ['Bearer', '/v1/calls', ''],
  [' bearer \n  abc\ndef ', '/v1/calls', 'abc\ndef'],
  ['Bearer abc', '/other', undefined],
  ['Bearer ZANDLE_abc', '/other', 'ZANDLE_abc'],
])('the header %j on %s presents %j', (header, path, key) => {
  expect(presentedApiKey(header, path)).toBe(key);
});

describe('planning a key', () => {
  const wanted = { name: ' Agent ', scopes: ['calls:write', 'calls:read', 'calls:read'] };
  // Planning happens at time 5, so keys that expire at 6 are still active and fill the 25 places.
  const active = Array.from({ length: 25 }, () => ({ expiresAt: 6 }));

  // One of the 25 keys expires at 5, the moment of planning, and no longer counts. That leaves 24
  // active keys and room for this one.
  test('keeps the name trimmed and the scopes in order, each once', () => {
    expect(
      planApiKey({ ...wanted, expiresInDays: 2 }, [{ expiresAt: 5 }, ...active.slice(1)], 5),
    ).toEqual({
      name: 'Agent',
      scopes: ['calls:read', 'calls:write'],
      createdAt: 5,
      expiresAt: 5 + 2 * day,
    });
  });

  const incomplete = 'Name the key, choose at least one scope and an expiry of 1 to 365 days.';
  const badName = 'Use a key name of 1 to 60 characters.';
  // The row with a tab in the name also has a full list of keys, yet expects 400: the request is
  // judged before the count. The last row has no `expiresInDays` and gets as far as the count, so
  // an expiry may be left out.
  test.each([
    [{ ...wanted, scopes: [] }, [], 400, incomplete],
    [{ ...wanted, scopes: ['everything'] }, [], 400, incomplete],
    [{ ...wanted, expiresInDays: 366 }, [], 400, incomplete],
    [{ ...wanted, name: '  ' }, [], 400, badName],
    [{ ...wanted, name: 'x'.repeat(61) }, [], 400, badName],
    [{ ...wanted, name: 'a\tb' }, active, 400, badName],
    [wanted, active, 409, 'Revoke a key first. An account can have 25 active keys.'],
  ])('refuses %j', (request, keys, status, message) => {
    expect(() => planApiKey(request, keys, 5)).toThrow(
      expect.objectContaining({ status, message }),
    );
  });
});

test('retired keys are forgotten beyond the newest 25, and after 30 days', () => {
  const now = 100 * day;
  // A higher index means an earlier revocation, so 0 to 24 are the newest 25 and 25 to 29 must go.
  // The active key is neither counted nor forgotten.
  const retired = Array.from({ length: 30 }, (_, index) => ({
    keyId: `retired-${index}`,
    revokedAt: now - index,
    expiresAt: now + day,
  }));
  const keys = [{ keyId: 'active' }, ...retired];
  expect(apiKeysToForget(keys, now)).toEqual(
    [25, 26, 27, 28, 29].map((index) => `retired-${index}`),
  );
  // Revoked just now but expired exactly 30 days ago: the earlier end counts, and the thirtieth
  // day is already too late.
  expect(
    apiKeysToForget([{ keyId: 'old', revokedAt: now, expiresAt: now - 30 * day }], now),
  ).toEqual(['old']);
  expect(apiKeyActive({ expiresAt: now }, now)).toBe(false);
});

const key = (...scopes: ApiKeyScope[]) => ({ keyId, scopes });

/**
 * Returns a function that hasn't run yet, because `toThrow` has to make the call itself to catch
 * the error.
 */
const authorize = (scopes: readonly ApiKeyScope[], method: string, path: string) => () =>
  authorizeApiKey(key(...scopes), { method, path, now: 5 });

// The encoded slash in "a%2Fb" must stay inside one path segment, or the media route wouldn't
// match.
test.each([
  [['inbound:read'], 'GET', '/v1/workspace'],
  [['recordings:read'], 'GET', '/v1/calls/a-1/recording/carrier-left'],
  [['messages:read'], 'GET', '/v1/messages/a%2Fb/media/12'],
  [['calls:write'], 'POST', '/v1/calls'],
  [['calls:write'], 'POST', '/v1/calls/end'],
  [['tasks:read'], 'GET', '/v1/lines'],
  [['tasks:write'], 'POST', '/v1/outbound-tasks/a/cancel'],
  [['tasks:read'], 'GET', '/v1/outbound-tasks/a/events'],
] as const)('a key with %j may %s %s', (scopes, method, path) => {
  expect(authorize(scopes, method, path)).not.toThrow();
});

// "route" means that no scope would help, "scope" that another one might. Reading "/v1/calls" by
// GET is closed to keys, although POST on the same path is open.
test.each([
  [['recordings:read'], 'GET', '/v1/workspace', 'scope'],
  [['tasks:read'], 'POST', '/v1/outbound-tasks', 'scope'],
  [['calls:write'], 'GET', '/v1/calls', 'route'],
  [['tasks:read'], 'GET', '/v1/outbound-tasks/a/events/b', 'route'],
  [['calls:write'], 'POST', '/v1/settings/call-routing', 'route'],
  [['calls:write'], 'constructor', '/v1/calls', 'route'],
] as const)('a key with %j may not %s %s: %s', (scopes, method, path, reason) => {
  expect(authorize(scopes, method, path)).toThrow(expect.objectContaining({ reason }));
});

// The path is closed too, so these cases also fix the order of the checks. A `revokedAt` of 9
// counts at time 5: its presence decides, not its value.
test('a revoked or expired key opens nothing', () => {
  const request = { method: 'POST', path: '/v1/nowhere', now: 5 };
  const refusal = (reason: string) => expect.objectContaining({ reason });
  expect(() => authorizeApiKey({ ...key(), revokedAt: 9, expiresAt: 5 }, request)).toThrow(
    refusal('revoked'),
  );
  expect(() => authorizeApiKey({ ...key(), expiresAt: 5 }, request)).toThrow(refusal('expired'));
});

const calls = [
  { id: 'in', direction: 'incoming', mode: 'direct' },
  { id: 'own', direction: 'outgoing', mode: 'delegate', createdByApiKey: keyId },
  { id: 'other', direction: 'outgoing', mode: 'delegate', createdByApiKey: 'other' },
] as LiveCallRecord[];
const messages = [
  { id: 'friend', incoming: true, from: '+12025550101', to: '+12025550143' },
  { id: 'blocked', incoming: true, from: '+12025550199', to: '+12025550143' },
  { id: 'sent', incoming: false, from: '+12025550143', to: '+12025550199' },
] as MessageRecord[];
/**
 * This number sent "blocked" and received "sent". The incoming text alone is hidden, so what the
 * owner wrote to a blocked number stays readable.
 */
const callerBlockList = { numbers: ['+12025550199'] };

test.each<[ApiKeyScope[], string[] | undefined, string[] | undefined]>([
  [
    ['calls:read', 'messages:read'],
    ['in', 'own', 'other'],
    ['friend', 'sent'],
  ],
  [['calls:write'], ['own'], undefined],
  [['inbound:read'], ['in'], ['friend']],
  [['recordings:read'], undefined, undefined],
])('a key with %j sees the calls %j and the texts %j', (scopes, seenCalls, seenTexts) => {
  // `secret` here and `contacts` below are extra fields that must not come through to the key.
  const line = {
    id: 'home',
    number: '+12025550143',
    label: 'Home',
    country: 'US',
    voice: true,
    sms: true,
    inbound: true,
    secret: 'x',
  };
  const workspace = {
    mode: 'live',
    ownerAccountId: 'maya',
    lines: [line],
    calls,
    messages,
    callerBlockList,
    contacts: [],
  };
  const seen = apiKeyWorkspace(workspace, key(...scopes));
  expect(seen.calls?.map(({ id }) => id)).toEqual(seenCalls);
  expect(seen.messages?.map(({ id }) => id)).toEqual(seenTexts);
  expect(seen).not.toHaveProperty('contacts');
  expect(seen.lines[0]).not.toHaveProperty('secret');
});

test('recordings need the right to the call too; tasks are open to their maker', () => {
  const readable = (...scopes: ApiKeyScope[]) =>
    calls.filter((call) => apiKeyReadsRecording(key(...scopes), call)).map(({ id }) => id);
  // No call is readable without a second scope. Adding "inbound:read" opens the incoming call and
  // leaves the key's own outgoing one closed, as that needs "calls:write".
  expect(readable('recordings:read')).toEqual([]);
  expect(readable('recordings:read', 'inbound:read')).toEqual(['in']);
  expect(apiKeyReadsTask(key('tasks:write'), { createdByApiKey: keyId })).toBe(true);
  expect(apiKeyReadsTask(key('tasks:write'), {})).toBe(false);
  expect(apiKeyReadsMessage(key('messages:read'), messages[1]!, { numbers: [] })).toBe(true);
});

test('a write is kept under a bounded id', () => {
  expect(apiKeyRequestCallId('/v1/calls', { requestId: 'a-1' })).toBe('a-1');
  expect(apiKeyRequestCallId('/v1/calls/end', { id: 'a 1' })).toBeUndefined();
  // The id in the path is one letter too long, and the valid `requestId` in the body must not take
  // its place.
  expect(
    apiKeyRequestTaskId(`/v1/outbound-tasks/${'x'.repeat(101)}/cancel`, { requestId: 'a' }),
  ).toBeUndefined();
  expect(apiKeyRequestTaskId('/v1/outbound-tasks/a-1/cancel', undefined)).toBe('a-1');
  expect(apiKeyWriteRequest('/v1/messages', { requestId: 'a-1' })).toEqual({
    kind: 'message',
    id: 'a-1',
  });
  expect(apiKeyWriteRequest('/v1/messages', null)).toBeUndefined();
});

test('premium-rate numbers are out of reach', () => {
  expect(() => apiKeyMayReach('+12025550101')).not.toThrow();
  expect(() => apiKeyMayReach('+19002345678')).toThrow(
    expect.objectContaining({ number: '+19002345678' }),
  );
});

test('a key makes 600 requests in a minute', () => {
  const full = { startedAt: 0, count: 600 };
  const wait = (retryAfterSeconds: number) => expect.objectContaining({ retryAfterSeconds });
  // The 600th request is admitted in the last millisecond of the window and keeps its start.
  expect(countApiKeyRequest({ startedAt: 0, count: 599 }, 59_999)).toEqual(full);
  // 800 ms remain, which round up to one second; a client told to wait 0 would come back too
  // early.
  expect(() => countApiKeyRequest(full, 59_200)).toThrow(wait(1));
  expect(() => countApiKeyRequest(full, 30_000)).toThrow(wait(30));
  // At exactly 60,000 ms the old window is over, and a new one starts with this request counted.
  expect(countApiKeyRequest(full, 60_000)).toEqual({ startedAt: 60_000, count: 1 });
  // From 5 to 60,004 is 59,999 ms, one short of the minute that makes a stamp due.
  expect([apiKeyUseDue(undefined, 5), apiKeyUseDue(5, 60_004), apiKeyUseDue(5, 60_005)]).toEqual([
    true,
    false,
    true,
  ]);
});

test('the log keeps writes and the rest apart, and one entry for a run of 401', () => {
  const event = (method: string, status: number, at = 0): ApiKeyUsageEvent => ({
    keyId,
    method,
    route: '/v1/'.padEnd(300, 'x'),
    status,
    at,
  });
  // Feeds each log into the next call, as a service would. An undefined limit falls back to the
  // default of 50.
  const logged = (events: ApiKeyUsageEvent[], limit?: number) =>
    events.reduce<readonly ApiKeyUsageEvent[]>(
      (log, entry) => recordApiKeyUsage(log, entry, limit),
      [],
    );
  expect(logged([event('GET', 401), event('GET', 401), event('GET', 401)])).toHaveLength(1);
  // The 200 between them breaks the run, so the second 401 gets an entry of its own.
  expect(logged([event('GET', 401), event('GET', 200), event('GET', 401)])).toHaveLength(3);
  const mixed = [
    event('POST', 200, 1),
    event('GET', 200, 2),
    event('POST', 403, 3),
    event('GET', 200, 4),
  ];
  // With room for two of each kind, the refused POST at 3 counts among the rest. The rest are then
  // 4, 3 and 2, so 2 drops out, while the older write at 1 stays.
  expect(logged(mixed, 2).map(({ at }) => at)).toEqual([4, 3, 1]);
  expect(logged([event('GET', 200)])[0]?.route).toHaveLength(200);
});
