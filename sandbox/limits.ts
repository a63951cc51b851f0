/*
 * Keeps a usage ledger in memory for each account and runs work against the ledger of whoever
 * pays. Usage and override live in that ledger, so members with the same payer draw on the same
 * limits. The `/limits` switch writes to the ledger of the account it is sent for, without looking
 * up a payer.
 */
import { z } from 'zod';
import { AccountLimitError } from '@/domain/accounts/limits/accountLimitError';
import { accountLimits } from '@/domain/accounts/limits/accountLimits';
import { AccountLimitValues, emptyAccountUsage } from '@/domain/accounts/limits/usageState';
import { workspaceUsageOwner } from '@/domain/accounts/workspaces/workspaceUsageOwner';
import { LiveError } from '@/domain/calls/liveError';
import { accept } from './accept';
import { type Account, perAccount } from './account';
import { post, type Service } from './endpoint';
import { sharedStateOf } from './endpoints/workspaces/document';

const ledgerOf = perAccount(() => {
  // Each step gets the latest state, and its result is stored before the value goes back. A step
  // that throws leaves the state as it was.
  let stored = emptyAccountUsage();
  return accountLimits({
    transaction(step) {
      const { state, value } = step(stored);
      stored = state;
      return value;
    },
  });
});

type Ledger = ReturnType<typeof ledgerOf>;

/**
 * Uses the ledger of whoever pays for an account. Its refusals come as a `LiveError`, the only kind
 * that the rules for calls, texts and purchases pass on.
 */
export function withLedger<Value>(
  sandbox: Service,
  account: Account,
  work: (ledger: Ledger) => Value,
): Value {
  const payer = workspaceUsageOwner(sharedStateOf(account)?.memberships ?? []);
  try {
    return work(ledgerOf(payer ? sandbox.account(payer) : account));
  } catch (failure) {
    // Only what `work` throws synchronously arrives here; a promise it returns would reject past
    // this catch. Other errors go on unchanged.
    if (!(failure instanceof AccountLimitError)) throw failure;
    const { status, code, message, unsent } = failure;
    throw new LiveError({ status, code, message, unsent });
  }
}

export function setLimits(account: Account, limits: AccountLimitValues | null): void {
  ledgerOf(account).setOverride(limits && { limits, reason: 'Set in the sandbox.' });
}

export const limitsSwitch = post('/limits', ({ account, body }) => {
  const wish = z.object({ limits: AccountLimitValues.nullable() });
  setLimits(account, accept(wish, body, 'Give all four limits, or null.').limits);
});
