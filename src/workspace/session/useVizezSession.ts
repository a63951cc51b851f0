import {
  useCallback,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
  type Dispatch,
  type SetStateAction,
} from 'react';
import { useAuthenticatedAccount, useDeviceId, type AuthenticatedAccount } from '@/api';
import {
  createPendingCommands,
  isWorkspaceHydratedForAccount,
  type PendingCommands,
  useVerifiedCell,
} from '@/data';
import { failureMessage } from '@/domain';
import { newId } from './newId';
import { createServiceNotices, type ServiceNotices, type SetNotice } from './serviceNotices';

/** `verifiedCell`: the owner's, who needn't have signed in with it. */
export type OwnerAccount = AuthenticatedAccount['account'] & { verifiedCell?: string };

/** What every part of the personal phone stands on. Its functions and holders never change. */
export type VizezSession = AuthenticatedAccount & {
  account: OwnerAccount;
  /** Work that has waited compares this with the account it began for. Empty once the phone is gone. */
  currentAccountId: { readonly current: string };
  /** What the device saved for this account has been read. */
  accountHydrated: boolean;
  setHydratedAccountId(accountId: string | null): void;
  /** The one sentence shown to the owner. */
  error: string | null;
  setError: SetNotice;
  /** Whether that tells of a call on this device. */
  errorOfCall: boolean;
  setCallError: SetNotice;
  /** How the last thing done on the device itself went; empty when there is nothing to say. */
  nativeStatus: string;
  setNativeStatus: Dispatch<SetStateAction<string>>;
  notices: ServiceNotices;
  pending: PendingCommands;
  /** The calls that the service already knows to be reviewed. */
  reportedReviews: Set<string>;
  /** Both are empty until the device's id has been read. */
  deviceId: string;
  deviceScope: string;
  resetAccount(): void;
};

type Notice = { text: string; ofCall: boolean };

/** The same sentence stays what it was, whoever says it again. */
function noticeSetter(
  setNotice: Dispatch<SetStateAction<Notice | null>>,
  ofCall: boolean,
): SetNotice {
  return (update) =>
    setNotice((shown) => {
      const text = typeof update === 'function' ? update(shown?.text ?? null) : update;
      if (text === (shown?.text ?? null)) return shown;
      return text === null ? null : { text, ofCall };
    });
}

function createHolders(setNotice: Dispatch<SetStateAction<Notice | null>>) {
  const setError = noticeSetter(setNotice, false);
  const setCallError = noticeSetter(setNotice, true);
  return {
    setError,
    setCallError,
    notices: createServiceNotices(setError, setCallError),
    pending: createPendingCommands(newId),
    reportedReviews: new Set<string>(),
  };
}

export function useVizezSession(): VizezSession {
  const authenticated = useAuthenticatedAccount();
  const accountId = authenticated.account.id;
  const account = useOwnerAccount(authenticated.account);
  const [hydratedAccountId, setHydratedAccountId] = useState<string | null>(null);
  const [notice, setNotice] = useState<Notice | null>(null);
  const [nativeStatus, setNativeStatus] = useState('');
  const [holders] = useState(() => createHolders(setNotice));
  const { pending, setError } = holders;
  const reportNoDevice = useCallback(
    (cause: unknown) => setError(failureMessage(cause, 'Device storage is unavailable.')),
    [setError],
  );
  const deviceId = useDeviceId(reportNoDevice) ?? '';

  const currentAccountId = useRef(accountId);
  useLayoutEffect(() => {
    currentAccountId.current = accountId;
    // Another account gets a phone of its own, so this one learns of it only by being taken away.
    return () => {
      currentAccountId.current = '';
      pending.reset();
    };
  }, [accountId, pending]);

  const resetAccount = useCallback(() => {
    setHydratedAccountId(null);
    setNativeStatus('');
    setError(null);
  }, [setError]);

  return {
    ...authenticated,
    account,
    ...holders,
    currentAccountId,
    accountHydrated: isWorkspaceHydratedForAccount(hydratedAccountId, accountId),
    setHydratedAccountId,
    error: notice?.text ?? null,
    errorOfCall: notice?.ofCall ?? false,
    nativeStatus,
    setNativeStatus,
    deviceId,
    deviceScope: deviceId && `${accountId}:${deviceId}`,
    resetAccount,
  };
}

function useOwnerAccount(account: AuthenticatedAccount['account']): OwnerAccount {
  const verifiedCell = useVerifiedCell(account.id);
  return useMemo(() => ({ ...account, verifiedCell }), [account, verifiedCell]);
}
