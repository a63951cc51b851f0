/*
 * Plays the service's Google accounts for the app, with every account held in one map per owner.
 * Connecting starts in the consent pages, which call grant once the owner allows it; grant writes
 * the account and its calendars into the map. The other routes look the entry up by id and replace
 * it with a changed copy. Disconnecting keeps the entry, marked as ended, so that a later grant
 * can build on it. The switches set the states that Google would otherwise cause.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import {
  googleAccountDisconnectState,
  GoogleAccountError,
  googleAccountFromGrant,
  googleConnectAdmission,
} from '@/domain/accounts/google/googleAccount';
import {
  type GoogleAccount,
  GoogleAccountStatus,
  type GoogleSyncState,
  StartGoogleConnect,
} from '@/domain/accounts/google/googleAccountRecords';
import { googleAccountView } from '@/domain/accounts/google/googleAccountView';
import { type Calendar, CalendarSelection } from '@/domain/accounts/google/googleCalendar';
import { GoogleAccountId, GoogleCalendarId } from '@/domain/accounts/google/googleIds';
import {
  googleAccountScopes,
  GoogleResource,
  googleResourceScopes,
} from '@/domain/accounts/google/googleResources';
import { decode } from '@/domain/base/record';
import { refused } from '@/domain/calls/liveError';
import { accept } from '../accept';
import { type Account, perAccount } from '../account';
import { get, post } from '../endpoint';
import { beginConsent, consentSwitches } from './googleConsent';

/**
 * An entry without a phase counts as "ok".
 */
type Connected = {
  account: GoogleAccount;
  calendars: Calendar[];
  phase?: GoogleSyncState['phase'];
};

/**
 * Keyed by account id. Disconnected accounts stay in here, so the size of the map is not the
 * number of connected accounts.
 */
const connectedTo = perAccount(() => new Map<string, Connected>());

/** Those that are connected now. */
export function googleAccountsOf(owner: Account): GoogleAccount[] {
  return [...connectedTo(owner).values()]
    .map(({ account }) => account)
    .filter(({ disconnectedAt }) => disconnectedAt === undefined);
}

const imported: readonly GoogleResource[] = ['calendar-list', 'calendar-events', 'contacts'];

export const googleEndpoints = [
  get('/v1/google/accounts', ({ account }) => ({
    accounts: googleAccountsOf(account).map((listed) =>
      googleAccountView(listed, syncStates(connectedAccount(account, listed.id)), imported),
    ),
  })),

  post('/v1/google/connect', ({ account, body, headers }) => {
    const request = accept(StartGoogleConnect, body ?? {}, 'Choose a Google account again.');
    // An id that the owner never had ends here with a 404. A disconnected one is still found, and
    // is then treated like a new account for the limit.
    const known = request.accountId && connectedAccount(account, request.accountId).account;
    if (!known || known.disconnectedAt !== undefined) admit(account);
    // The address is built on the host that the client itself used, so that the browser on the
    // same device can reach it.
    const host = headers.get('Host') ?? '127.0.0.1';
    return { authorizationUrl: `http://${host}${beginConsent(account, request)}` };
  }),

  post('/v1/google/accounts/:id/disconnect', ({ account, params }) => {
    const connected = connectedAccount(account, params.id);
    const ended = googleAccountDisconnectState(account.id, connected.account, Date.now());
    // The entry is overwritten, not deleted: its calendars and phase go, but the ended account
    // stays for a reconnection under the same id.
    connectedTo(account).set(ended.id, { account: ended, calendars: [] });
  }),

  get('/v1/google/accounts/:id/calendars', ({ account, params }) => ({
    calendars: connectedAccount(account, params.id).calendars,
  })),

  post('/v1/google/accounts/:id/calendars', ({ account, params, body }) => {
    const connected = connectedAccount(account, params.id);
    const selection = decode(CalendarSelection, body);
    const { calendars } = connected;
    // A body that does not decode and a calendar that is not listed get the same refusal.
    if (!selection || !calendars.some(({ id }) => id === selection.calendarId)) {
      throw refused(400, 'Choose one of the listed calendars.');
    }
    const { calendarId, enabled } = selection;
    connectedTo(account).set(connected.account.id, {
      ...connected,
      calendars: calendars.map((calendar) =>
        calendar.id === calendarId ? { ...calendar, enabled } : calendar,
      ),
    });
  }),
];

const Standing = z.object({
  /** The first that is connected when left out. */
  id: z.string().optional(),
  status: GoogleAccountStatus.default('ok'),
  withheld: z.array(GoogleResource).default([]),
});

/**
 * This connects an account at once, with neither the consent page nor the limit on accounts.
 */
export const googleSwitches = [
  post('/google/connect', ({ account }) => grant(account, {})),

  post('/google/status', ({ account, body }) => {
    const { id, status, withheld } = accept(Standing, body, 'Name a status and resources.');
    // With no id and nothing connected, the lookup runs with an empty id and answers 404.
    const connected = connectedAccount(account, id ?? googleAccountsOf(account)[0]?.id);
    const denied = withheld.map((resource) => googleResourceScopes[resource]);
    // The scopes are worked out from the full set, not from what the account has now, so leaving
    // out "withheld" gives everything back.
    const scopes = googleAccountScopes.filter((scope) => !denied.includes(scope));
    connectedTo(account).set(connected.account.id, {
      ...connected,
      account: { ...connected.account, status, scopes },
      phase: phases[status],
    });
  }),

  ...consentSwitches(grant),
];

/**
 * Gives the sync phase that goes with an account status. They share their names except for
 * "error", which a sync shows as "backoff".
 */
const phases = {
  ok: 'ok',
  syncing: 'syncing',
  error: 'backoff',
  'reconnect-needed': 'reconnect-needed',
} as const;

/**
 * Runs when the owner has allowed access, for a new account, a repair and a return alike. The id
 * in the request decides which: an account still connected keeps its subject, email and calendars,
 * while a disconnected one gets new ones but still hands its old record on as "previous".
 */
function grant(owner: Account, { accountId }: StartGoogleConnect): void {
  const connected = connectedTo(owner);
  const previous = accountId && connected.get(accountId)?.account;
  const id = accountId ?? GoogleAccountId.parse(randomUUID());
  const isNew = !previous || previous.disconnectedAt !== undefined;
  const account = googleAccountFromGrant({
    id,
    ownerId: owner.id,
    subject: isNew ? randomUUID() : previous.subject,
    email: isNew
      ? `${owner.id.replace('account-', '')}.${connected.size + 1}@mail.example`
      : previous.email,
    scopes: [...googleAccountScopes],
    now: Date.now(),
    ...(previous && { previous }),
  });
  const kept = isNew ? undefined : connected.get(id)?.calendars;
  // The new entry has no phase, which puts an account that was ailing back to "ok".
  connected.set(id, { account, calendars: kept ?? demoCalendars(account) });
}

function admit(owner: Account): void {
  try {
    googleConnectAdmission(googleAccountsOf(owner).length);
  } catch (error) {
    // Just the domain's own refusal becomes a 409; another error is passed on unchanged, so that a
    // bug does not look like a full list.
    if (!(error instanceof GoogleAccountError)) throw error;
    throw refused(409, 'Disconnect a Google account before you connect another one.');
  }
}

/**
 * Finds disconnected accounts as well, which the connect route needs in order to tell them from
 * unknown ids.
 */
function connectedAccount(owner: Account, id = ''): Connected {
  const connected = connectedTo(owner).get(id);
  if (!connected) throw refused(404, 'This Google account is no longer connected.');
  return connected;
}

/**
 * Both resources report the entry's one phase, with the account's creation time as their last
 * success.
 */
function syncStates({ account, phase = 'ok' }: Connected): GoogleSyncState[] {
  const { id, generation, createdAt } = account;
  return (['calendar-list', 'contacts'] as const).map((resource) => ({
    accountId: id,
    resource,
    generation,
    queryVersion: 1,
    phase,
    retry: 0,
    dueAt: createdAt,
    lastSuccessAt: createdAt,
  }));
}

/**
 * The id comes from the name, so "Family" has the same id in every account and accountId tells
 * them apart. The primary calendar starts enabled, the other two do not.
 */
function demoCalendars({ id, email }: GoogleAccount): Calendar[] {
  return [
    { name: email, primary: true, accessRole: 'owner' },
    { name: 'Family', primary: false, accessRole: 'writer' },
    { name: 'Holidays', primary: false, accessRole: 'reader' },
  ].map((calendar) => ({
    ...calendar,
    accountId: id,
    id: GoogleCalendarId.parse(calendar.name),
    enabled: calendar.primary,
  }));
}
