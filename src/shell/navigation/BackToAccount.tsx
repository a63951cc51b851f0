import { useEffect, useRef } from 'react';
import { useSharedWorkspaces } from '@/data';
import { useVizezState } from '@/workspace';
import { showOwnedSnackbar } from '@/ui';

type Offer = { move: string; withdraw: () => void };

/** When the app has moved to another account by itself, offers the way back: once, after the call. */
export function BackToAccount() {
  const { accountMove, previousAccount, returnToPreviousAccount, selected } = useSharedWorkspaces();
  const inCall = useVizezState(({ activeCall }) => Boolean(activeCall));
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
          onPress: returnToPreviousAccount,
          anyAccount: true,
        },
      }),
    };
  }, [accountMove, inCall, previousAccount, returnToPreviousAccount, selected]);
  useEffect(() => () => offer.current?.withdraw(), []);
  return null;
}
