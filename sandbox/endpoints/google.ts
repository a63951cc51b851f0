import { randomUUID } from 'node:crypto';
import {
  googleAccountDisconnectState,
  GoogleAccountError,
  googleAccountFromGrant,
  googleConnectAdmission,
} from '@/domain/accounts/google/googleAccount';
import {
  type GoogleAccount,
  type GoogleSyncState,
  StartGoogleConnect,
} from '@/domain/accounts/google/googleAccountRecords';
import { googleAccountView } from '@/domain/accounts/google/googleAccountView';
import { type Calendar, CalendarSelection } from '@/domain/accounts/google/googleCalendar';
import { GoogleAccountId, GoogleCalendarId } from '@/domain/accounts/google/googleIds';
import { googleAccountScopes, type GoogleResource } from '@/domain/accounts/google/googleResources';
import { decode } from '@/domain/base/record';
import { refused } from '@/domain/calls/liveError';
import { accept } from '../accept';
import { type Account, perAccount } from '../account';
import { get, post } from '../endpoint';

type Connected = { account: GoogleAccount; calendars: Calendar[] };

const connectedTo = perAccount(() => new Map<string, Connected>());
/** The connections that wait for the owner's word in the browser, by their one-time state. */
const pendingOf = perAccount(() => new Map<string, StartGoogleConnect>());

/** Those that are connected now. */
export function googleAccountsOf(owner: Account): GoogleAccount[] {
  return [...connectedTo(owner).values()]
    .map(({ account }) => account)
    .filter(({ disconnectedAt }) => disconnectedAt === undefined);
}

const imported: readonly GoogleResource[] = ['calendar-list', 'calendar-events', 'contacts'];

export const googleEndpoints = [
  get('/v1/google/accounts', ({ account }) => ({
    accounts: [...connectedTo(account).values()].map((connected) =>
      googleAccountView(connected.account, syncStates(connected.account), imported),
    ),
  })),

  post('/v1/google/connect', ({ account, body, headers }) => {
    const request = accept(StartGoogleConnect, body ?? {}, 'Choose a Google account again.');
    if (request.accountId === undefined) admit(account);
    else connectedAccount(account, request.accountId);
    const state = randomUUID();
    pendingOf(account).set(state, request);
    const host = headers.get('Host') ?? '127.0.0.1';
    return { authorizationUrl: `http://${host}/sandbox/google/consent?state=${state}` };
  }),

  post('/v1/google/accounts/:id/disconnect', ({ account, params }) => {
    const connected = connectedAccount(account, params.id);
    const ended = googleAccountDisconnectState(account.id, connected.account, Date.now());
    connectedTo(account).set(ended.id, { account: ended, calendars: [] });
  }),

  get('/v1/google/accounts/:id/calendars', ({ account, params }) => ({
    calendars: connectedAccount(account, params.id).calendars,
  })),

  post('/v1/google/accounts/:id/calendars', ({ account, params, body }) => {
    const connected = connectedAccount(account, params.id);
    const selection = decode(CalendarSelection, body);
    const { calendars } = connected;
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

/** The page that stands for Google's: the browser comes here and goes back with the owner's word. */
export const googleSwitches = [
  post('/google/connect', ({ account }) => grant(account, {})),

  get('/google/consent', ({ query }) => {
    const state = encodeURIComponent(query.get('state') ?? '');
    const link = (answer: string) =>
      `<a href="answer?state=${state}&answer=${answer}">${answer}</a>`;
    const page = `<!doctype html><meta name="viewport" content="width=device-width">
      <title>Google, in the sandbox</title><h1>Let Zandle read this account?</h1>
      <p>${link('allow')} &nbsp; ${link('deny')}</p>`;
    return new Response(page, { headers: { 'Content-Type': 'text/html; charset=utf-8' } });
  }),

  get('/google/answer', ({ query, sandbox }) => {
    const state = query.get('state') ?? '';
    const owner = [...sandbox.accounts.values()].find((account) => pendingOf(account).has(state));
    const request = owner && pendingOf(owner).get(state);
    if (!request) return backToApp('expired');
    pendingOf(owner).delete(state);
    if (query.get('answer') !== 'allow') return backToApp('denied', request);
    grant(owner, request);
    return backToApp('connected', request);
  }),
];

const appSchemes: Partial<Record<string, string>> = {
  native: 'vizez-app:/',
  'native-development': 'vizez-app-dev:/',
};

function backToApp(result: string, { returnTarget = 'web' }: StartGoogleConnect = {}): Response {
  const location = `${appSchemes[returnTarget] ?? ''}/google-accounts?googleResult=${result}`;
  return new Response(null, { status: 302, headers: { Location: location } });
}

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
  connected.set(id, { account, calendars: kept ?? demoCalendars(account) });
}

function admit(owner: Account): void {
  try {
    googleConnectAdmission(googleAccountsOf(owner).length);
  } catch (error) {
    if (!(error instanceof GoogleAccountError)) throw error;
    throw refused(409, 'Disconnect a Google account before you connect another one.');
  }
}

function connectedAccount(owner: Account, id = ''): Connected {
  const connected = connectedTo(owner).get(id);
  if (!connected) throw refused(404, 'This Google account is no longer connected.');
  return connected;
}

function syncStates({ id, generation, createdAt }: GoogleAccount): GoogleSyncState[] {
  return (['calendar-list', 'contacts'] as const).map((resource) => ({
    accountId: id,
    resource,
    generation,
    queryVersion: 1,
    phase: 'ok',
    retry: 0,
    dueAt: createdAt,
    lastSuccessAt: createdAt,
  }));
}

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
