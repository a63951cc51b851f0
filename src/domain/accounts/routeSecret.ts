// Only a service runs this, never the app.

import { taggedError } from '../base/taggedError';

export class RouteSecretMissing extends taggedError('RouteSecretMissing')<{ message: string }> {}

/** There is no default: a secret that everybody knows protects nothing. */
export function routeSecret(environment: Readonly<Record<string, string | undefined>>): string {
  const secret = environment.VIZEZ_ROUTE_SECRET;
  if (!secret) throw new RouteSecretMissing({ message: 'VIZEZ_ROUTE_SECRET is not configured.' });
  return secret;
}
