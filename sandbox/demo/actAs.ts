import type { Account } from '../account';
import type { Service } from '../endpoint';

/** Sends requests in an account's name, so that the endpoints' rules check what the demo sets up. */
export function actAs(sandbox: Service, account: Account) {
  return (path: string, body: object) =>
    sandbox.answer({
      account,
      actor: account,
      method: 'POST',
      path,
      body,
      query: new URLSearchParams(),
      headers: new Headers(),
    });
}
