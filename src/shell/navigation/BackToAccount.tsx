import { router, usePathname } from 'expo-router';
import { useEffect, useRef } from 'react';
import { useSharedWorkspaces } from '@/data';
import { useLatestHandler } from '@/state';
import { showOwnedSnackbar } from '@/ui';
import { isConversationPath, useVizezState } from '@/workspace';

type Offer = { move: string; withdraw: () => void };

/** When the app has moved to another account by itself, offers the way back: once, after the call. */
export function BackToAccount() {
  const { accountMove, previousAccount, returnToPreviousAccount, selected } = useSharedWorkspaces();
  const inCall = useVizezState(({ activeCall }) => Boolean(activeCall));
  const path = usePathname();
  const goBack = useLatestHandler(() => {
    // The conversation in front is of the account that is left.
    if (isConversationPath(path) || path.startsWith('/call-details/')) router.dismissTo('/inbox');
    returnToPreviousAccount();
  });
  const offer = useRef<Offer>(null);
  useEffect(() => {
    if (offer.current && offer.current.move !== accountMove) {
      offer.current.withdraw();
      offer.current = null;
    }
    if (!accountMove || !previousAccount || inCall || offer.current) return;
    offer.current = {
      move: accountMove,
      withdraw: showOwnedSnackbar({
        message: `Now in ${selected.name}`,
        action: {
          label: `Back to ${previousAccount.name}`,
          onPress: goBack,
          anyAccount: true,
        },
      }),
    };
  }, [accountMove, goBack, inCall, previousAccount, selected]);
  useEffect(() => () => offer.current?.withdraw(), []);
  return null;
}
