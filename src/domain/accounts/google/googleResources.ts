import { z } from 'zod';

export const GoogleResource = z.enum([
  'calendar-list',
  'calendar-events',
  'contacts',
  'gmail',
  'drive',
]);
export type GoogleResource = z.infer<typeof GoogleResource>;

const scopeRoot = 'https://www.googleapis.com/auth';

/** The permission that opens each resource; all of them only read. */
export const googleResourceScopes: Readonly<Record<GoogleResource, string>> = {
  'calendar-list': `${scopeRoot}/calendar.readonly`,
  'calendar-events': `${scopeRoot}/calendar.readonly`,
  contacts: `${scopeRoot}/contacts.readonly`,
  gmail: `${scopeRoot}/gmail.readonly`,
  drive: `${scopeRoot}/drive.readonly`,
};

/** What is asked for when an account is connected. */
export const googleAccountScopes: readonly string[] = [
  ...new Set(['openid', `${scopeRoot}/userinfo.email`, ...Object.values(googleResourceScopes)]),
];
