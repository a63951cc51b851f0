/*
 * Creates, lists and revokes an account's API keys, keeping only their metadata in a map by key
 * id. Every endpoint goes through the same lookup, which first drops the keys the domain rules say
 * to forget, so no timer is needed for that.
 */
import { randomBytes } from 'node:crypto';
import {
  type ApiKeyMetadata,
  apiKeysToForget,
  planApiKey,
} from '@/domain/accounts/api-keys/apiKey';
import { apiKeyPrefix, apiKeyTextPrefix } from '@/domain/accounts/api-keys/apiKeyText';
import { refused } from '@/domain/calls/liveError';
import { type Account, perAccount } from '../account';
import { get, post } from '../endpoint';

/** No secret is kept: nothing here is open to keys, only their owner lists and revokes them. */
const keptKeys = perAccount(() => new Map<string, ApiKeyMetadata>());

function keysOf(account: Account): Map<string, ApiKeyMetadata> {
  const keys = keptKeys(account);
  for (const keyId of apiKeysToForget([...keys.values()], Date.now())) keys.delete(keyId);
  return keys;
}

export const apiKeyEndpoints = [
  get('/v1/api-keys', ({ account }) => ({ keys: [...keysOf(account).values()] })),

  post('/v1/api-keys', ({ account, body }) => {
    const keys = keysOf(account);
    // Planned against the keys still held, and before anything is stored, so a refused request
    // leaves the map as it was.
    const planned = planApiKey(body, [...keys.values()], Date.now());
    const keyId = randomBytes(16).toString('base64url');
    const secret = randomBytes(32).toString('base64url');
    const key: ApiKeyMetadata = { keyId, prefix: apiKeyPrefix(keyId), ...planned };
    keys.set(keyId, key);
    // The one time the secret leaves this function; it is not put into the map.
    return { ...key, key: `${apiKeyTextPrefix}_${keyId}_${secret}` };
  }),

  post('/v1/api-keys/:keyId/revoke', ({ account, params }) => {
    const keys = keysOf(account);
    const key = keys.get(params.keyId ?? '');
    if (!key) throw refused(404, 'This key is no longer listed.');
    // The stored key is spread last, so an earlier revocation time wins: a key revoked at 1000 and
    // again at 2000 keeps 1000.
    keys.set(key.keyId, { revokedAt: Date.now(), ...key });
  }),
];
