/** Somebody who can sign in, or the shared account of a family or business. */
export type Account = {
  readonly id: string;
  name: string;
  /** The person's own cell. */
  vizezNumber?: string;
  /** The line the account begins with. */
  lineNumber?: string;
  email?: string;
};

/**
 * What one kind of endpoint keeps for each account: `const keys = perAccount(() => [] as ApiKey[])`,
 * then `keys(account)`. Made when first asked for; gone with the sandbox that holds the account.
 */
export function perAccount<T>(create: (account: Account) => T): (account: Account) => T {
  const kept = new WeakMap<Account, T>();
  return (account) => {
    let value = kept.get(account);
    if (value === undefined) {
      value = create(account);
      kept.set(account, value);
    }
    return value;
  };
}
