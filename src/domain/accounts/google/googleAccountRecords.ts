import { z } from 'zod';
import { GoogleAccountId, GoogleCalendarId } from './googleIds';
import { GoogleResource } from './googleResources';

const text = z.string().min(1);
const count = z.int().min(0);
/** Milliseconds since the Unix epoch. */
const time = count;

export const GoogleAccountStatus = z.enum(['syncing', 'ok', 'reconnect-needed', 'error']);
export type GoogleAccountStatus = z.infer<typeof GoogleAccountStatus>;

const accountFields = {
  id: GoogleAccountId,
  email: text,
  scopes: z.array(z.string()),
  /** Rises with every change of the stored account. */
  generation: count,
  createdAt: time,
  status: GoogleAccountStatus,
  disconnectedAt: time.optional(),
};

/** The stored connection. */
export const GoogleAccount = z.object({
  ...accountFields,
  ownerId: text,
  /** Google's lasting id of the connected identity. */
  subject: text,
});
export type GoogleAccount = z.infer<typeof GoogleAccount>;

export const GoogleResourceView = z.object({
  resource: GoogleResource,
  status: z.enum([...GoogleAccountStatus.options, 'disabled', 'not-supported']),
  lastSuccessAt: time.optional(),
});
export type GoogleResourceView = z.infer<typeof GoogleResourceView>;

/** A connected account as its owner sees it. */
export const GoogleAccountView = z.object({
  ...accountFields,
  resources: z.array(GoogleResourceView),
});
export type GoogleAccountView = z.infer<typeof GoogleAccountView>;

export const GoogleAccountsResponse = z.object({ accounts: z.array(GoogleAccountView) });
export type GoogleAccountsResponse = z.infer<typeof GoogleAccountsResponse>;

export const StartGoogleConnect = z.object({
  /** Given to reconnect or widen an account, absent to add one. */
  accountId: GoogleAccountId.optional(),
  /** Where the browser goes back to. */
  returnTarget: z.enum(['web', 'native', 'native-development', 'desktop']).optional(),
});
export type StartGoogleConnect = z.infer<typeof StartGoogleConnect>;

export const GoogleConnectResponse = z.object({ authorizationUrl: z.string() });
export type GoogleConnectResponse = z.infer<typeof GoogleConnectResponse>;

/** How far the import of one resource has come; for events, optionally of one calendar. */
export const GoogleSyncState = z.object({
  accountId: GoogleAccountId,
  resource: GoogleResource,
  calendarId: GoogleCalendarId.optional(),
  /** The account generation it belongs to. */
  generation: count,
  queryVersion: z.literal(1),
  phase: z.enum(['queued', 'syncing', 'ok', 'backoff', 'reconnect-needed']),
  syncToken: z.string().optional(),
  pageToken: z.string().optional(),
  scanId: z.string().optional(),
  /** Failures in a row. */
  retry: count,
  dueAt: time,
  lastSuccessAt: time.optional(),
  failure: z.enum(['quota', 'unavailable', 'scope', 'reconnect', 'invalid', 'config']).optional(),
});
export type GoogleSyncState = z.infer<typeof GoogleSyncState>;
