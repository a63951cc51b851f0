import type { Account } from './account';
import type { Faults } from './faults';
import type { Streams } from './streams';

/** What endpoints and switches may use of the sandbox that runs them. */
export type Service = {
  readonly accounts: Map<string, Account>;
  /** The last code texted to each number. */
  readonly codes: Map<string, string>;
  readonly faults: Faults;
  readonly streams: Streams;
  /** As life is on the road: late answers, and people's words one by one as they are spoken. */
  readonly slow: boolean;
  /** The account with this id or sign-in number, or a refusal. */
  account(id: string): Account;
  /** Texts a one-time code to a number. */
  textCode(to: string, code: string): void;
  /** Deletes a person's ways to sign in, and their sessions. */
  removeSignIn(account: Account): Promise<void>;
  /** Answers one call of the API; a shared account's path runs the personal one by this. */
  answer(call: Omit<Call, 'params' | 'sandbox'>): Promise<unknown>;
};

export type Call = {
  /** Whose data the call reads and changes. */
  account: Account;
  /** Who is signed in: the same account, or a member acting in a shared one. */
  actor: Account;
  method: 'GET' | 'POST';
  path: string;
  params: Readonly<Record<string, string>>;
  query: URLSearchParams;
  headers: Headers;
  /** The JSON body, not yet checked. */
  body: unknown;
  sandbox: Service;
};

/** A value is answered as JSON, a `Response` as it is, a thrown refusal with its status and sentence. */
type Answer = (call: Call) => unknown;

export type Endpoint = { method: 'GET' | 'POST'; path: string; answer: Answer };

/** Paths are written as the app asks for them; `:name` takes one segment, a last `*` the rest. */
export const get = (path: string, answer: Answer): Endpoint => ({ method: 'GET', path, answer });
export const post = (path: string, answer: Answer): Endpoint => ({ method: 'POST', path, answer });
