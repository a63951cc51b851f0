/*
 * Joins everything the My Card page shows into one object: the identity and calling status from
 * the workspace, and the results of the hooks for sign-in, sign-out and the About section. Whether
 * a call is active is read once here and handed to both the sign-in and sign-out hooks, so they
 * block their actions together.
 */
import { router } from 'expo-router';
import { useAccountVisit } from '@/features/settings-kit';
import { showAlert } from '@/platform/alert';
import { openAppSettings } from '@/platform/links';
import { useVizezShallow } from '@/workspace';
import { callingNotReady, endCallToSignOut, myCardIdentity, selectMyCard } from './myCardIdentity';
import { useAbout } from './useAbout';
import { useSignInWays } from './useSignInWays';
import { useSignOut } from './useSignOut';

export type MyCard = ReturnType<typeof useMyCard>;

export function useMyCard() {
  const { calling, onCall, ...names } = useVizezShallow(selectMyCard);
  const identity = myCardIdentity(names);
  const { personalId, canVisit, visit } = useAccountVisit();
  const yourName = {
    disabled: !canVisit(personalId),
    // The page opens only if visit accepts the personal account.
    add: () => visit(personalId) && router.push('/availability'),
  };
  return {
    ...identity,
    /** Offered while the assistant has no name to use. */
    yourName: identity.personName ? undefined : yourName,
    callingStatus: calling && { title: callingNotReady, detail: calling },
    // Does nothing when calls can ring, as calling is undefined then.
    explainCalling: () => calling && explainCalling(calling),
    callFootnote: onCall ? endCallToSignOut : undefined,
    signIn: useSignInWays(onCall),
    session: useSignOut(onCall),
    about: useAbout(),
    openApiKeys: () => router.push('/api-keys'),
  };
}

/**
 * The message is the full reason from callingStatus; the page itself shows only the short title.
 */
function explainCalling(message: string): void {
  showAlert({
    title: callingNotReady,
    message,
    buttons: [
      { text: 'Not now', style: 'cancel' },
      { text: 'Open Settings', onPress: () => void openAppSettings().catch(() => {}) },
    ],
  });
}
