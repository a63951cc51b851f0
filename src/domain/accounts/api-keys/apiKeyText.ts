/**
 * A key reads "zandle_ID_SECRET": 16 and 32 bytes in URL-safe base64 without padding, whose last
 * letter can only be one of a few.
 */
export const apiKeyTextPrefix = 'zandle';

const idRule = '[A-Za-z0-9_-]{21}[AQgw]';
const secretRule = '[A-Za-z0-9_-]{42}[AEIMQUYcgkosw048]';

export const apiKeyIdPattern = new RegExp(`^${idRule}$`);
const keyPattern = new RegExp(`^${apiKeyTextPrefix}_(${idRule})_(${secretRule})$`);

export function parseApiKey(text: string): { keyId: string; secret: string } | undefined {
  const [, keyId, secret] = keyPattern.exec(text) ?? [];
  return keyId && secret ? { keyId, secret } : undefined;
}

/** What lists show of a key. */
export function apiKeyPrefix(keyId: string): string {
  return `${apiKeyTextPrefix}_${keyId.slice(0, 8)}`;
}

/** The key a request presents. Other bearer tokens count as keys only under "/v1/". */
export function presentedApiKey(
  authorization: string | undefined,
  path: string,
): string | undefined {
  const bearer = /^bearer(?:\s+([^]*))?$/i.exec(authorization?.trim() ?? '');
  if (!bearer) return undefined;
  const token = bearer[1] ?? '';
  const isKey = token.toLowerCase().startsWith(`${apiKeyTextPrefix}_`) || path.startsWith('/v1/');
  return isKey ? token : undefined;
}
