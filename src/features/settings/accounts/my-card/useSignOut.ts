/*
 * Runs the two ways of signing out, each behind a confirmation. Both share one busy value, which
 * tells the page what is under way and disables both tiles, as a call does. Before signing out
 * other devices it also counts the active API keys, so that the question can mention them.
 */
import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { plainError } from '@/domain';
import { confirmDestructive } from '@/features/settings-kit';
import { haptics } from '@/platform/haptics';
import { serviceNow } from '@/platform/serviceClock';
import { joinPresent } from '@/presentation';
import { showSnackbar } from '@/ui';
import { useVizezActions } from '@/workspace';
import { loadApiKeys } from '../api-keys/apiKeyRequests';
import { activeApiKeyCount, activeKeysNote } from '../api-keys/apiKeyWording';
import { othersSignedOut, signOutError } from './myCardIdentity';

const othersDetail =
  'Every other phone, tablet and browser signed in to this account will need to sign in again. This one stays signed in.';

/** Signing out here, or everywhere else. Each asks first. */
export function useSignOut(onCall: boolean) {
  const phone = useVizezActions();
  const activeKeys = useActiveKeyCount();
  const [busy, setBusy] = useState<'others' | 'here'>();

  // 'Try again' in the snackbar calls this directly, without asking a second time, since the user
  // has already confirmed.
  async function endOthers() {
    setBusy('others');
    try {
      await phone.signOutOtherDevices();
      haptics.confirm();
      showSnackbar({ message: othersSignedOut });
    } catch (error) {
      haptics.reject();
      showSnackbar({
        message: plainError(error, "Couldn't sign out your other devices."),
        action: { label: 'Try again', onPress: () => void endOthers() },
      });
    } finally {
      setBusy(undefined);
    }
  }

  /** Stays busy when it works: the page goes with the account. */
  async function endHere() {
    setBusy('here');
    try {
      await phone.signOut();
    } catch (error) {
      haptics.reject();
      setBusy(undefined);
      showSnackbar({ message: signOutError(error) });
    }
  }

  // signOut is passed as a function and runs only after a confirmation, so busy isn't set while
  // the question is open.
  const ask = (title: string, detail: string, signOut: () => Promise<void>) =>
    void confirmDestructive({ title, detail, action: 'Sign out' }).then((confirmed) =>
      confirmed ? signOut() : undefined,
    );

  return {
    busy: busy !== undefined,
    signingOutOthers: busy === 'others',
    signingOut: busy === 'here',
    disabled: onCall || busy !== undefined,
    // The question is put together at the tap, with the key count known by then.
    signOutOthers: () =>
      ask(
        'Sign out other devices?',
        joinPresent([othersDetail, activeKeysNote(activeKeys)], '\n\n'),
        endOthers,
      ),
    signOut: () => ask('Sign out of Zandle?', 'You can sign in again at any time.', endHere),
  };
}

/** Keys aren't sessions: they go on working, which the owner is told before signing others out. */
function useActiveKeyCount(): number {
  // Zero until the keys are loaded. A failed load leaves the last count as it was.
  const [count, setCount] = useState(0);
  // Runs on every focus, so keys made or revoked on another page are counted on return.
  // useCallback keeps the effect from running again at each render, and the cleanup drops an
  // answer that comes after the page has lost focus.
  useFocusEffect(
    useCallback(() => {
      let current = true;
      loadApiKeys().then(
        (keys) => current && setCount(activeApiKeyCount(keys, serviceNow())),
        () => {}, // The question is asked without the note.
      );
      return () => void (current = false);
    }, []),
  );
  return count;
}
