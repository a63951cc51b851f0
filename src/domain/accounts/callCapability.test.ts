/*
 * Tests the path from a command to its permission: which scope a request needs, whether claims
 * cover it at a given time, and which shapes the schemas accept. One valid set of claims and one
 * matching command serve as the base, and each refusal changes as little as it needs.
 */
import { decode } from '../base/record';
import {
  authorizeCallCapability,
  CallCapabilityClaims,
  CallCapabilityRequest,
  requiredCallCapabilityScope,
} from './callCapability';
import { callCapabilityOpenApi } from './callCapabilityOpenApi';

// Paths are looked up exactly, so a query string makes a path unknown. "constructor" shows that no
// inherited property is taken for a command.
test.each([
  ['POST', '/v1/calls', 'call:create'],
  ['POST', '/v1/calls/room', 'media:connect'],
  ['POST', '/v1/calls/move', 'media:connect'],
  ['POST', '/v1/calls/move/confirm', 'call:control'],
  ['POST', '/v1/calls/legs/end', 'call:control'],
  ['GET', '/v1/calls', undefined],
  ['POST', '/v1/calls?retry=1', undefined],
  ['POST', '/v1/calls/recording', undefined],
  ['POST', '/v1/workspaces/family/vizez/calls', undefined],
  ['POST', 'constructor', undefined],
])('%s %s needs %s', (method, path, scope) => {
  expect(requiredCallCapabilityScope(method, path)).toBe(scope);
});

/**
 * Issued at 10,000 and ending at 70,000, the claims last exactly the 60,000 ms that `command`
 * permits.
 */
const claims: CallCapabilityClaims = {
  version: 1,
  issuer: 'vizez-app',
  audience: 'vizez-call-control',
  ownerAccountId: 'maya',
  deviceId: 'phone',
  sessionId: 'session',
  nonce: 'nonce',
  issuedAt: 10_000,
  expiresAt: 70_000,
  scopes: ['call:control'],
};
const command = {
  ownerAccountId: 'maya',
  deviceId: 'phone',
  scope: 'call:control',
  maximumLifetimeMs: 60_000,
  now: 40_000,
  clockSkewMs: 1000,
} as const;

// The first row fails on device and scope alike and must report "identity", which fixes the order.
// For the clock, 8,999 + 1,000 falls one short of the issue at 10,000, and 71,000 - 1,000 reaches
// the end at 70,000.
test.each([
  [
    'another device, also without the scope',
    { deviceId: 'tablet', scope: 'call:create' },
    {},
    'identity',
  ],
  ['another account', { ownerAccountId: 'jonas' }, {}, 'identity'],
  ['a scope it lacks', { scope: 'call:create' }, {}, 'scope'],
  ['no lifetime', {}, { expiresAt: 10_000 }, 'lifetime'],
  ['too long a lifetime', {}, { expiresAt: 70_001 }, 'lifetime'],
  ['a clock just before the issue', { now: 8_999 }, {}, 'not-yet-valid'],
  ['a clock just at the end', { now: 71_000 }, {}, 'expired'],
] as const)('a capability is refused for %s', (_case, change, changedClaims, reason) => {
  const authorize = () =>
    authorizeCallCapability({ ...claims, ...changedClaims }, { ...command, ...change });
  expect(authorize).toThrow(expect.objectContaining({ reason }));
});

// The first and last moments that pass: 9,000 + 1,000 equals the issue time, and 70,999 - 1,000 is
// one below the end.
test.each([8_999 + 1, 70_999])('a capability holds at %d, within the clock difference', (now) => {
  expect(authorizeCallCapability(claims, { ...command, now })).toBe(claims);
});

test.each([
  [{ deviceId: 'device_1790000000000_k3x9', scopes: ['call:create', 'media:connect'] }, true],
  [{ deviceId: 'a'.repeat(201), scopes: ['call:create'] }, false],
  [{ deviceId: 'my phone', scopes: ['call:create'] }, false],
  [{ deviceId: 'phone', scopes: [] }, false],
  [{ deviceId: 'phone', scopes: ['call:create', 'call:create'] }, false],
])('request %j is valid: %s', (request, valid) => {
  expect(decode(CallCapabilityRequest, request) !== undefined).toBe(valid);
});

test.each([{ version: 2 }, { audience: 'another' }, { scopes: [] }])(
  'claims with %j are refused',
  (change) => {
    expect(decode(CallCapabilityClaims, { ...claims, ...change })).toBeUndefined();
  },
);

test('the published description tells the rules of the request', () => {
  // The refinement that refuses duplicates is a function, so `uniqueItems` is stated beside it as
  // metadata, and this keeps it in the description.
  const { post } = callCapabilityOpenApi.paths['/v1/capabilities/calls'];
  expect(post.requestBody.content['application/json'].schema).toMatchObject({
    properties: { scopes: { minItems: 1, maxItems: 3, uniqueItems: true } },
    required: ['deviceId', 'scopes'],
  });
});
