/*
 * Answers the app's API, the app-link documents, the release host and the `/sandbox` switches from
 * one Hono app. An API request gets its cookie restored, may use up a planned fault, is tied to an
 * account by its session and is then matched against the endpoint list. A switch skips faults and
 * session, and goes through the same matcher with a list of its own. Endpoints refuse by throwing,
 * which `respond` turns into an answer. Accounts, faults, streams and codes belong to the
 * instance, so another `start` begins with new ones.
 */
import type { HttpBindings } from '@hono/node-server';
import { Hono } from 'hono';
import { refused } from '@/domain/calls/liveError';
import type { Account } from './account';
import { appLinkDocuments } from './appLinkDocuments';
import { createSignIn, type SignIn } from './auth';
import { channelUpdateAnswer } from './channelUpdate';
import { type DemoOptions, fillDemo } from './demo';
import type { Call, Endpoint, Service } from './endpoint';
import { endpoints } from './endpoints';
import { requireCallCapability } from './endpoints/calls/callCapabilities';
import { browserSignInPage } from './endpoints/googleConsent';
import { breakOff, Faults, LostAnswer, withFault } from './faults';
import { isWellEscaped, matchPath } from './matchPath';
import { people } from './people';
import { refusalAnswer } from './refusal';
import { releaseHost } from './releases';
import { onTheRoad } from './road';
import { Streams } from './streams';
import { switches } from './switches';

const API = '/vizez-api';

export type SandboxOptions = {
  /** Told of each texted code. */
  onCode?: (to: string, code: string) => void;
  /** Without it each person has one line, and nothing has happened yet. */
  demo?: DemoOptions;
  /** Answers take as long as they do on the road. */
  slow?: boolean;
};

/** The stand-in service: every account, and everything that tests can make go wrong. */
export class Sandbox implements Service {
  /**
   * Each person is copied, so a field set on an account doesn't change the shared `people` list.
   * The copy is shallow: nested objects would still be shared.
   */
  readonly accounts = new Map<string, Account>(people.map((person) => [person.id, { ...person }]));
  readonly faults = new Faults();
  readonly streams = new Streams();
  readonly codes = new Map<string, string>();
  readonly app = new Hono();
  readonly textCode: Service['textCode'];
  readonly slow: boolean;
  readonly #signIn: SignIn;

  private constructor(options: SandboxOptions) {
    this.slow = options.slow ?? false;
    this.textCode = (to, code) => {
      this.codes.set(to, code);
      options.onCode?.(to, code);
    };
    this.#signIn = createSignIn(this.accounts, this.textCode);
    // Hono runs handlers in the order of their registration, so this has to stand before the
    // routes to see their answers after `next`.
    this.app.use(async (context, next) => {
      await next();
      // The server under it doesn't know of a moved clock. A planned answer may have a time of its own.
      if (!context.res.headers.has('Date')) context.header('Date', new Date().toUTCString());
    });
    this.app.get(`${API}/google/oauth/sign-in`, ({ req }) =>
      browserSignInPage(req.query('target')),
    );
    this.app.route('/', releaseHost(this));
    this.app.all(`${API}/*`, async ({ req }) => {
      const request = withVisibleCookie(req.raw);
      // `/vizez-api/v1/workspace?x=1` becomes `/v1/workspace`: faults and endpoints are matched
      // without the prefix and the query.
      const path = new URL(request.url).pathname.slice(API.length);
      if (!isWellEscaped(path)) return refusalAnswer(refused(400, 'This address is not valid.'));
      // Taken on arrival, before the delay and the session check: on a slow road the plan still
      // goes to the request that came first, and one without a session can use it up too.
      const fault = this.faults.take(request.method, path);
      // Both wrappers get a function instead of a response, so `withFault` can answer in place of
      // the endpoint and `onTheRoad` can wait before the endpoint has its effect.
      const answer = () => withFault(fault, () => this.#answerApi(request, path));
      const response = await (this.slow ? onTheRoad(answer) : answer());
      return showSetCookie(request, response);
    });
    for (const [path, document] of Object.entries(appLinkDocuments)) {
      this.app.get(path, () => Response.json(document));
    }
    this.app.all('/sandbox/*', ({ req }) => this.#answerSwitch(req.raw));
    this.app.onError((error, { env }) => {
      if (!(error instanceof LostAnswer)) console.error(error);
      // `incoming` comes from the Node server's bindings, which is why `start.ts` hands `env` on.
      // With a plain `app.request` there is no socket to pass.
      breakOff((env as Partial<HttpBindings> | undefined)?.incoming?.socket);
      return new Response(null, { status: 500 });
    });
  }

  /**
   * The constructor is private because enrolment has to be awaited; it is finished before the demo
   * is filled and before a caller gets the instance.
   */
  static async start(options: SandboxOptions = {}): Promise<Sandbox> {
    const sandbox = new Sandbox(options);
    await sandbox.#signIn.enrol();
    if (options.demo) await fillDemo(sandbox, options.demo);
    return sandbox;
  }

  account(id: string): Account {
    // An id wins over a sign-in number. An unknown one throws, so callers never have to check for
    // undefined.
    const account =
      this.accounts.get(id) ?? [...this.accounts.values()].find((one) => one.vizezNumber === id);
    if (!account) throw refused(404, 'There is no such account.');
    return account;
  }

  removeSignIn(account: Account): Promise<void> {
    return this.#signIn.remove(account.id);
  }

  async answer(call: Omit<Call, 'params' | 'sandbox'>): Promise<unknown> {
    return run(endpoints, { ...call, sandbox: this });
  }

  async #answerApi(request: Request, path: string): Promise<Response> {
    // Has to come before the session check, as somebody who is signing in has no session yet.
    if (path.startsWith('/api/auth/')) return this.#signIn.handle(request);
    const actor = await this.#signIn.account(request.headers);
    if (!actor) return Response.json({ error: 'Sign in again.' }, { status: 401 });
    const tooOld = channelUpdateAnswer(this, request.method, path);
    if (tooOld) return tooOld;
    return respond(async () => {
      const call = await readCall(request, path);
      // Thrown within `respond`, a refusal becomes an answer and the endpoint doesn't run.
      requireCallCapability(actor, call);
      return this.answer({ ...call, account: actor, actor });
    });
  }

  #answerSwitch(request: Request): Promise<Response> {
    return respond(async () => {
      const call = await readCall(request, new URL(request.url).pathname.slice('/sandbox'.length));
      // There is no session to tell whose switch it is. A GET has no parsed body and so always
      // means the first of `people`.
      const named = (call.body as { account?: string } | undefined)?.account;
      const account = this.account(named ?? people[0].id);
      return run(switches, { ...call, account, actor: account, sandbox: this });
    });
  }
}

/**
 * The first entry whose method and path both fit answers, so the order of the list decides between
 * overlapping patterns.
 */
function run(known: Endpoint[], call: Omit<Call, 'params'>): unknown {
  for (const endpoint of known) {
    if (endpoint.method !== call.method) continue;
    const params = matchPath(endpoint.path, call.path);
    if (params) return endpoint.answer({ ...call, params });
  }
  throw refused(404, 'The sandbox has no answer to this yet.');
}

async function readCall(request: Request, path: string) {
  // A POST may come without a body: empty text becomes undefined instead of failing as JSON.
  const text = request.method === 'POST' ? await request.text() : '';
  return {
    method: request.method as 'GET' | 'POST',
    path,
    query: new URL(request.url).searchParams,
    headers: request.headers,
    body: text === '' ? undefined : readJson(text),
  };
}

function readJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    throw refused(400, 'The request is not JSON.');
  }
}

async function respond(answer: () => Promise<unknown>): Promise<Response> {
  try {
    const value = await answer();
    // A ready `Response`, such as an event stream, passes unchanged. Null and undefined become
    // `{}`, since `Response.json(undefined)` throws.
    return value instanceof Response ? value : Response.json(value ?? {});
  } catch (error) {
    return refusalAnswer(error);
  }
}

/**
 * The phone carries its session in an explicit Cookie header. A browser may neither send that
 * header nor read the answer's, so there the app uses these two names for the same texts.
 */
function withVisibleCookie(request: Request): Request {
  const cookie = request.headers.get('X-Vizez-Cookie');
  if (cookie === null) return request;
  const headers = new Headers(request.headers);
  headers.delete('X-Vizez-Cookie');
  headers.set('Cookie', cookie);
  // The new request keeps the method and takes over the body, so the old one must not be read
  // afterwards.
  return new Request(request, { headers });
}

function showSetCookie(request: Request, response: Response): Response {
  // A page that the browser opens by itself, such as a provider's, keeps its cookies as usual.
  const mode = request.headers.get('Sec-Fetch-Mode');
  if (mode === null || mode === 'navigate') return response;
  const cookies = response.headers.getSetCookie();
  const headers = new Headers(response.headers);
  headers.delete('Set-Cookie');
  // Several cookies share one text: `a=1` and `b=2` arrive as `a=1, b=2`.
  if (cookies.length > 0) headers.set('X-Vizez-Set-Cookie', cookies.join(', '));
  // The body is handed on as a stream, not read first, so an event stream still delivers each
  // event as it is sent.
  return new Response(response.body, { status: response.status, headers });
}
