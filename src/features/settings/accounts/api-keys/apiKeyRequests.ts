import { z } from 'zod';
import { request, requestSchema } from '@/api';
import { ApiKeyMetadata, CreatedApiKey } from '@/domain';
import type { ApiKeyRequest } from './apiKeyChoices';

const ApiKeyList = z.object({ keys: z.array(ApiKeyMetadata) });

export const listedApiKeys = (keys: readonly ApiKeyMetadata[]) =>
  keys.filter(({ revokedAt }) => revokedAt === undefined);

export async function loadApiKeys(): Promise<ApiKeyMetadata[]> {
  return listedApiKeys((await requestSchema('/v1/api-keys', ApiKeyList)).keys);
}

/** Its answer is the only one that holds the whole key. */
export const createApiKey = (body: ApiKeyRequest) =>
  requestSchema('/v1/api-keys', CreatedApiKey, body);

export const revokeApiKey = (keyId: string) =>
  request(`/v1/api-keys/${encodeURIComponent(keyId)}/revoke`, {});
