import { apiBaseUrl, request, requestSchema } from '@/api';
import { CalendarsResponse, GoogleAccountsResponse, GoogleConnectResponse } from '@/domain';
import { returnTarget } from '@/platform/returnAddress';

// Always the owner's own paths, whichever account is shown.
const accountPath = (id: string) => `/v1/google/accounts/${encodeURIComponent(id)}`;

export async function readGoogleAccounts() {
  return (await requestSchema('/v1/google/accounts', GoogleAccountsResponse)).accounts;
}

/** Gives the address of Google's consent page. Without an id it is for one more account. */
export async function startConnection(accountId?: string): Promise<string> {
  const body = { accountId, returnTarget };
  return (await requestSchema('/v1/google/connect', GoogleConnectResponse, body)).authorizationUrl;
}

export const browserSignInUrl = () => `${apiBaseUrl()}/google/oauth/sign-in?target=${returnTarget}`;

export const endConnection = (id: string) => request(`${accountPath(id)}/disconnect`, {});

export async function readCalendars(id: string) {
  return (await requestSchema(`${accountPath(id)}/calendars`, CalendarsResponse)).calendars;
}

export const selectCalendar = (id: string, calendarId: string, enabled: boolean) =>
  request(`${accountPath(id)}/calendars`, { calendarId, enabled });
