import type { Account } from './account';
import type { Sandbox } from './sandbox';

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
  sandbox: Sandbox;
};

/** A value is answered as JSON, a `Response` as it is, a thrown refusal with its status and sentence. */
type Answer = (call: Call) => unknown;

export type Endpoint = { method: 'GET' | 'POST'; path: string; answer: Answer };

/** Paths are written as the app asks for them; `:name` takes one segment, a last `*` the rest. */
export const get = (path: string, answer: Answer): Endpoint => ({ method: 'GET', path, answer });
export const post = (path: string, answer: Answer): Endpoint => ({ method: 'POST', path, answer });

/** The parameters of a path that fits the pattern, or nothing. */
export function matchPath(pattern: string, path: string): Record<string, string> | undefined {
  const wanted = pattern.split('/');
  const given = path.split('/');
  const params: Record<string, string> = {};
  for (const [index, part] of wanted.entries()) {
    const segment = given[index];
    if (part === '*') return { ...params, rest: given.slice(index).join('/') };
    if (segment === undefined) return undefined;
    if (part.startsWith(':')) params[part.slice(1)] = decodeURIComponent(segment);
    else if (part !== segment) return undefined;
  }
  return wanted.length === given.length ? params : undefined;
}
