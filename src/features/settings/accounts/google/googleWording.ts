/*
 * Turns account statuses and connection results into the texts shown for them. Statuses are a
 * closed type, so a record covers them; a result can be any value, so it is looked up in a map.
 */
import type { GoogleAccountStatus } from '@/domain';

export const googleStatusLabels: Record<GoogleAccountStatus, string> = {
  syncing: 'Syncing',
  ok: 'Up to date',
  'reconnect-needed': 'Reconnect needed',
  error: 'Sync error',
};

// A map, because the key comes from a link.
const resultTexts = new Map<unknown, string>([
  [
    'denied',
    "Google access wasn't granted. Your existing connections are unchanged. You can try again.",
  ],
  ['expired', 'This Google connection link expired. Add the account again to continue.'],
  [
    'browser-mismatch',
    'Open Google connection from your own Zandle account in this browser and try again.',
  ],
  [
    'sign-in-required',
    'Sign in to your Zandle account in the system browser, then add Google there. You will return to this app when it connects.',
  ],
  [
    'error',
    "Google couldn't connect this account. Your saved connections are unchanged. Try again or reconnect.",
  ],
]);

/** What is said of a connection that didn't come about; of any other result, nothing. */
export function connectionResult(googleResult: unknown) {
  // A plain object would also find inherited names, such as 'constructor'. Here an unknown string,
  // undefined or an array gives undefined, and the caller shows no notice.
  const footer = resultTexts.get(googleResult);
  if (!footer) return undefined;
  const needsSignIn = googleResult === 'sign-in-required';
  const title = needsSignIn ? 'Sign in to Zandle in browser' : 'Google connection needs attention';
  return { footer, title, needsSignIn };
}
