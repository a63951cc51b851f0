/*
 * Asks the service which providers it offers and keeps the last answer on the device. Reading is
 * synchronous so that a first render can use it, while writing runs in the background.
 */
import { httpFetch } from '@/platform/http';
import { keyValueStorage } from '@/platform/keyValueStorage';
import { apiBaseUrl } from '@/api/apiBaseUrl';
import type { ProviderAvailability } from './socialProviders';

const cacheKey = 'vizez.sign-in.providers.v1';

/** Asks the service which providers it offers. */
export async function discoverProviders(signal: AbortSignal): Promise<ProviderAvailability> {
  const response = await httpFetch(`${apiBaseUrl()}/api/auth/providers`, { signal });
  if (!response.ok) throw new Error('Provider discovery failed.');
  const answer = (await response.json()) as Partial<ProviderAvailability> | null;
  if (typeof answer !== 'object' || answer === null) throw new Error('Invalid provider response.');
  // Only a literal true counts: the string "true" or a missing field becomes false, and an array
  // gives false for both.
  return { apple: answer.apple === true, google: answer.google === true };
}

/** The last answer, known before the first frame. */
export function readCachedProviders(): ProviderAvailability | null {
  try {
    const { apple, google } = JSON.parse(keyValueStorage.getItemSync(cacheKey) ?? '');
    // An entry with just one of the two fields counts as no answer at all.
    return typeof apple === 'boolean' && typeof google === 'boolean' ? { apple, google } : null;
  } catch {
    return null;
  }
}

export function writeCachedProviders(providers: ProviderAvailability): void {
  // A failed write is dropped, since the answer in hand is still good for this run.
  keyValueStorage.setItem(cacheKey, JSON.stringify(providers)).catch(() => {});
}
