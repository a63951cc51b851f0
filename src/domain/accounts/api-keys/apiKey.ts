/*
 * Holds the shapes of API keys and the rules for their life: what may be created, when a key is
 * active, and when a retired one leaves the list. These are calculations over the keys and the
 * time passed in; storing and making the key itself are left to the caller. `apiKeyActive` is the
 * shared measure, so the limit on new keys and the forgetting of old ones agree on what is active.
 */
import { z } from 'zod';
import { dayMs } from '../../base/days';
import { decode } from '../../base/record';
import { taggedError } from '../../base/taggedError';
import { ApiKeyScope } from './apiKeyScope';

/** Milliseconds since the Unix epoch. */
const time = z.number();

/** One key as its owner sees it in the list. */
export const ApiKeyMetadata = z.object({
  keyId: z.string(),
  name: z.string(),
  prefix: z.string(),
  scopes: z.array(ApiKeyScope),
  createdAt: time,
  /** Absent for a key without expiry. */
  expiresAt: time.optional(),
  lastUsedAt: time.optional(),
  revokedAt: time.optional(),
});
export type ApiKeyMetadata = z.infer<typeof ApiKeyMetadata>;

/** The only answer that ever carries the whole key. */
export const CreatedApiKey = ApiKeyMetadata.extend({ key: z.string() });
export type CreatedApiKey = z.infer<typeof CreatedApiKey>;

/**
 * Leaving out the expiry asks for a key that doesn't expire.
 */
const CreateApiKey = z.object({
  name: z.string(),
  scopes: z.array(ApiKeyScope).min(1),
  expiresInDays: z.int().min(1).max(365).optional(),
});

export class ApiKeyRequestRejected extends taggedError('ApiKeyRequestRejected')<{
  status: number;
  message: string;
}> {}

/**
 * The refusal below spells this number out, so the two must change together.
 */
export const maximumActiveApiKeys = 25;
export const maximumRetiredApiKeys = 25;
const retiredMemoryMs = 30 * dayMs;
const maximumNameLength = 60;

type KeyLife = Pick<ApiKeyMetadata, 'expiresAt' | 'revokedAt'>;
export type PlannedApiKey = Pick<ApiKeyMetadata, 'name' | 'scopes' | 'createdAt' | 'expiresAt'>;

/** Checks what the owner asked for and gives the key to make. */
export function planApiKey(
  request: unknown,
  keys: readonly KeyLife[],
  createdAt: number,
): PlannedApiKey {
  const wanted = decode(CreateApiKey, request);
  if (!wanted) {
    throw new ApiKeyRequestRejected({
      status: 400,
      message: 'Name the key, choose at least one scope and an expiry of 1 to 365 days.',
    });
  }
  const name = wanted.name.trim();
  // Trimming comes first, so blanks alone make an empty name. Control characters within the name
  // are refused too.
  if (!name || name.length > maximumNameLength || /\p{Cc}/u.test(name)) {
    throw new ApiKeyRequestRejected({
      status: 400,
      message: 'Use a key name of 1 to 60 characters.',
    });
  }
  // Revoked and expired keys don't count, so revoking one makes room at once.
  if (keys.filter((key) => apiKeyActive(key, createdAt)).length >= maximumActiveApiKeys) {
    throw new ApiKeyRequestRejected({
      status: 409,
      message: 'Revoke a key first. An account can have 25 active keys.',
    });
  }
  const { scopes, expiresInDays } = wanted;
  // Filtering the known scopes, not the wanted ones, gives a fixed order and drops duplicates.
  return {
    name,
    scopes: ApiKeyScope.options.filter((scope) => scopes.includes(scope)),
    createdAt,
    ...(expiresInDays !== undefined && { expiresAt: createdAt + expiresInDays * dayMs }),
  };
}

/**
 * The moment of expiry is already too late: with `expiresAt` 1000 a key is active at 999 but not
 * at 1000.
 */
export function apiKeyActive(key: KeyLife, now: number): boolean {
  return key.revokedAt === undefined && (key.expiresAt === undefined || key.expiresAt > now);
}

/** Revoked and expired keys stay listed for a while; gives the ids of those to drop now. */
export function apiKeysToForget(
  keys: readonly (KeyLife & { keyId: string })[],
  now: number,
): string[] {
  // A key retires at its revocation or expiry, whichever is earlier. Sorted newest first, those
  // from index 25 on go, as do those retired for 30 days or more: of 27 keys retired today, the
  // two oldest are dropped.
  return keys
    .filter((key) => !apiKeyActive(key, now))
    .map(({ keyId, revokedAt = Infinity, expiresAt = Infinity }) => ({
      keyId,
      retiredAt: Math.min(revokedAt, expiresAt),
    }))
    .sort((one, other) => other.retiredAt - one.retiredAt)
    .filter(
      ({ retiredAt }, index) =>
        index >= maximumRetiredApiKeys || now - retiredAt >= retiredMemoryMs,
    )
    .map(({ keyId }) => keyId);
}
