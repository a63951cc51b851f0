/*
 * Requests the deletion of the current account and, once that is accepted, clears the device and
 * ends the session. The steps run one after another through useOneAtATime, and their order
 * matters: local data is forgotten and the auth client left before the app goes back to its start
 * route.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { authClient, request, sessionUnauthorized } from '@/api';
import { failureMessage } from '@/domain';
import { useOneAtATime } from '@/state';
import { usePageError, useVizezShallow } from '@/workspace';

/** Wipes everything the device keeps for an account. */
export type ForgetAccount = (accountId: string) => Promise<void>;

const ignore = () => {};

export function useAccountDeletion(forgetAccount: ForgetAccount) {
  const { accountId, onCall } = useVizezShallow((vizez) => ({
    accountId: vizez.account.id,
    onCall: Boolean(vizez.activeCall),
  }));
  const [confirmation, setConfirmation] = useState('');
  const [error, setError] = usePageError();
  const [accepted, setAccepted] = useState(false);
  const { busy, run } = useOneAtATime();
  const blocked = busy || accepted;

  async function requestDeletion() {
    setError(undefined);
    try {
      await request('/v1/account/delete', { confirmation });
    } catch (failure) {
      const sentence = 'Account deletion could not be requested.';
      setError(failureMessage(failure, `${sentence} Try again.`), sentence);
      // Nothing on the device is wiped unless the request succeeded.
      return;
    }
    setAccepted(true);
    // The request can't be undone from here, so a failed wipe is swallowed and must not keep the
    // sign-out below from running.
    await forgetAccount(accountId).catch(ignore);
    // Not by the phone, whose sign-out first reports to an account that is no more.
    await authClient.leave().catch(ignore);
    sessionUnauthorized();
    router.replace('/');
  }

  return {
    confirmation,
    setConfirmation,
    error,
    accepted,
    busy,
    blocked,
    onCall,
    ready: !blocked && !onCall && confirmation === 'DELETE',
    deleteAccount: () => void run(requestDeletion),
  };
}
