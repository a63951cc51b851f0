import { z } from 'zod';
import { failureStatus, request, requestSchema } from '@/api';
import { ApiKeyMetadata, CreatedApiKey } from '@/domain';
import type { ApiKeyRequest } from './apiKeyChoices';
import { keyMayExist } from './apiKeyWording';

const ApiKeyList = z.object({ keys: z.array(ApiKeyMetadata) });

export const listedApiKeys = (keys: readonly ApiKeyMetadata[]) =>
  keys.filter(({ revokedAt }) => revokedAt === undefined);

export async function loadApiKeys(): Promise<ApiKeyMetadata[]> {
  return listedApiKeys((await requestSchema('/v1/api-keys', ApiKeyList)).keys);
}

/** Its answer is the only one that holds the whole key. Without it there may be a key that nobody has. */
export async function createApiKey(body: ApiKeyRequest): Promise<CreatedApiKey> {
  try {
    return await requestSchema('/v1/api-keys', CreatedApiKey, body);
  } catch (failure) {
    if (failureStatus(failure) !== undefined) throw failure;
    throw new Error(keyMayExist, { cause: failure });
  }
}

export const revokeApiKey = (keyId: string) =>
  request(`/v1/api-keys/${encodeURIComponent(keyId)}/revoke`, {});
