import { router } from 'expo-router';
import { useAccountVisit } from '@/features/settings-kit';
import { showAlert } from '@/platform/alert';
import { openAppSettings } from '@/platform/links';
import { useVizezShallow } from '@/workspace';
import { endCallToSignOut, myCardIdentity, selectMyCard } from './myCardIdentity';
import { useAbout } from './useAbout';
import { useSignInWays } from './useSignInWays';
import { useSignOut } from './useSignOut';

export type MyCard = ReturnType<typeof useMyCard>;

const callingStatus = {
  title: "Calling isn't ready",
  detail: 'Reopen Zandle, or check its microphone and notification permissions.',
};

export function useMyCard() {
  const { callingNotReady, onCall, ...names } = useVizezShallow(selectMyCard);
  const identity = myCardIdentity(names);
  const { personalId, canVisit, visit } = useAccountVisit();
  const yourName = {
    disabled: !canVisit(personalId),
    add: () => visit(personalId) && router.push('/availability'),
  };
  return {
    ...identity,
    /** Offered while the assistant has no name to use. */
    yourName: identity.personName ? undefined : yourName,
    callingStatus: callingNotReady ? callingStatus : undefined,
    explainCalling,
    callFootnote: onCall ? endCallToSignOut : undefined,
    signIn: useSignInWays(onCall),
    session: useSignOut(onCall),
    about: useAbout(),
    openApiKeys: () => router.push('/api-keys'),
  };
}

function explainCalling(): void {
  showAlert({
    title: callingStatus.title,
    message: callingStatus.detail,
    buttons: [
      { text: 'Not now', style: 'cancel' },
      { text: 'Open Settings', onPress: () => void openAppSettings().catch(() => {}) },
    ],
  });
}
