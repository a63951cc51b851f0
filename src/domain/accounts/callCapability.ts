/*
 * Defines the shapes exchanged for call capabilities and decides whether one covers a command. A
 * request is mapped to the scope it needs by `requiredCallCapabilityScope`; the caller puts that
 * scope into the expected command, and `authorizeCallCapability` compares it with the claims. Both
 * functions are pure: the time, the permitted lifetime and the clock difference come from the
 * caller.
 */
import { z } from 'zod';
import { taggedError } from '../base/taggedError';

/**
 * Commands that create or control a call, or connect this device's media to it, need more than a
 * session: a short-lived token for one account and one device that names what it allows.
 */

export const CallCapabilityScope = z.enum(['call:create', 'call:control', 'media:connect']);
export type CallCapabilityScope = z.infer<typeof CallCapabilityScope>;

/** What a token stands for. Only the service reads it: to the app the token is opaque. */
export const CallCapabilityClaims = z.object({
  version: z.literal(1),
  issuer: z.literal('vizez-app'),
  audience: z.literal('vizez-call-control'),
  ownerAccountId: z.string().min(1),
  deviceId: z.string().min(1),
  sessionId: z.string().min(1),
  nonce: z.string().min(1),
  issuedAt: z.int(),
  expiresAt: z.int(),
  scopes: z.array(CallCapabilityScope).min(1),
});
export type CallCapabilityClaims = z.infer<typeof CallCapabilityClaims>;

/**
 * The limit of three equals the number of scopes there are, so a new scope needs a higher limit
 * before a device can ask for them all.
 */
export const CallCapabilityRequest = z.object({
  deviceId: z.string().regex(/^[A-Za-z0-9._:-]{1,200}$/),
  scopes: z
    .array(CallCapabilityScope)
    .min(1)
    .max(3)
    .refine((scopes) => new Set(scopes).size === scopes.length, 'unique call capability scopes')
    .meta({ uniqueItems: true }),
});
export type CallCapabilityRequest = z.infer<typeof CallCapabilityRequest>;

export const CallCapabilityResponse = z.object({ token: z.string().min(1), expiresAt: z.int() });
export type CallCapabilityResponse = z.infer<typeof CallCapabilityResponse>;

export const CallCapabilityErrorResponse = z.object({ error: z.string(), retryable: z.boolean() });
export type CallCapabilityErrorResponse = z.infer<typeof CallCapabilityErrorResponse>;

export class InvalidCallCapability extends taggedError('InvalidCallCapability')<{
  reason: 'identity' | 'scope' | 'lifetime' | 'expired' | 'not-yet-valid';
}> {}

/**
 * A Map has no inherited keys, so a path like "constructor" finds nothing. A new command that
 * needs a capability must be entered here, or it is reported as needing none.
 */
const scopeOfCommand: ReadonlyMap<string, CallCapabilityScope> = new Map([
  ['/v1/calls', 'call:create'],
  ['/v1/calls/room', 'media:connect'],
  ['/v1/calls/move', 'media:connect'],
  ['/v1/calls/assistant', 'call:control'],
  ['/v1/calls/assistant-reply', 'call:control'],
  ['/v1/calls/join', 'call:control'],
  ['/v1/calls/takeover', 'call:control'],
  ['/v1/calls/move/confirm', 'call:control'],
  ['/v1/calls/move/cancel', 'call:control'],
  ['/v1/calls/end', 'call:control'],
  ['/v1/calls/leave', 'call:control'],
  ['/v1/calls/legs/end', 'call:control'],
  ['/v1/calls/dtmf', 'call:control'],
]);

/** The scope a request needs, or none. Shared accounts' paths need none: their members' rights decide. */
export function requiredCallCapabilityScope(
  method: string,
  path: string,
): CallCapabilityScope | undefined {
  return method === 'POST' ? scopeOfCommand.get(path) : undefined;
}

type CommandToAuthorize = {
  ownerAccountId: string;
  deviceId: string;
  scope: CallCapabilityScope;
  maximumLifetimeMs: number;
  now: number;
  clockSkewMs: number;
};

/**
 * Takes claims already decoded and compares their content alone. It returns the same object or
 * throws at the first mismatch: identity, scope, lifetime, then the clock.
 */
export function authorizeCallCapability(
  claims: CallCapabilityClaims,
  expected: CommandToAuthorize,
): CallCapabilityClaims {
  const lifetime = claims.expiresAt - claims.issuedAt;
  if (claims.ownerAccountId !== expected.ownerAccountId || claims.deviceId !== expected.deviceId) {
    throw new InvalidCallCapability({ reason: 'identity' });
  }
  if (!claims.scopes.includes(expected.scope)) {
    throw new InvalidCallCapability({ reason: 'scope' });
  }
  // Limits the span written in the claims, whatever the time is now. With a maximum of 60,000,
  // claims from 10,000 to 70,001 are refused even while they are current.
  if (lifetime <= 0 || lifetime > expected.maximumLifetimeMs) {
    throw new InvalidCallCapability({ reason: 'lifetime' });
  }
  // The clock difference widens the period at both ends. With 1,000 ms, claims from 10,000 to
  // 70,000 hold from 9,000 up to and including 70,999.
  if (expected.now + expected.clockSkewMs < claims.issuedAt) {
    throw new InvalidCallCapability({ reason: 'not-yet-valid' });
  }
  if (expected.now - expected.clockSkewMs >= claims.expiresAt) {
    throw new InvalidCallCapability({ reason: 'expired' });
  }
  return claims;
}
