import { z } from 'zod';

/** In canonical order. */
export const ApiKeyScope = z.enum([
  'calls:read',
  'calls:write',
  'recordings:read',
  'tasks:read',
  'tasks:write',
  'messages:read',
  'messages:write',
  'inbound:read',
]);
export type ApiKeyScope = z.infer<typeof ApiKeyScope>;

/** The preset for an agent that places calls. */
export const agentCallsApiKeyScopes: readonly ApiKeyScope[] = ['calls:write'];
