import { openAuthSessionAsync } from 'expo-web-browser';
import { returnAddress } from './returnAddress';

/**
 * Opens an address in the system's browser, until that reaches the app's `returnPath`. Gives the
 * address it came back with, or nothing when it was closed; fails when it can't be opened.
 */
export async function visitInBrowser(url: string, returnPath: string): Promise<URL | undefined> {
  const visit = await openAuthSessionAsync(url, returnAddress(returnPath));
  return visit.type === 'success' ? new URL(visit.url) : undefined;
}
