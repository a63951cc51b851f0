/*
 * Shows a snackbar that leads back to the previous account, and closes the pages which that
 * account can't show. The component draws nothing itself; an effect compares the current move with
 * the offer kept in a ref. A press finishes the saves, closes the pages and only then changes the
 * account, because the pages are judged by what the phone holds before the change.
 */
import { router, useNavigationContainerRef } from 'expo-router';
import { findFocusedRoute } from 'expo-router/react-navigation';
import { useEffect, useRef } from 'react';
import { useSharedWorkspaces } from '@/data';
import { useLatestHandler } from '@/state';
import { showOwnedSnackbar } from '@/ui';
import {
  finishSavesBeforeMove,
  holds,
  type NavigatorRoute,
  useVizezState,
  useVizezStore,
  withoutPages,
} from '@/workspace';

/**
 * Stays in the ref after its snackbar has gone, which is how a move is known to have been offered.
 */
type Offer = { move: string; withdraw: () => void };

/** When the app has moved to another account by itself, offers the way back: once, after the call. */
export function BackToAccount() {
  const { accountMove, previousAccount, returnToPreviousAccount, selected } = useSharedWorkspaces();
  const inCall = useVizezState(({ activeCall }) => Boolean(activeCall));
  const closePages = useClosePagesSinceMove();
  const offer = useRef<Offer>(null);
  const goBack = useLatestHandler(async () => {
    const taken = offer.current;
    await finishSavesBeforeMove();
    // While the saves were finishing, the offer may have been withdrawn or replaced. The press
    // then belongs to a move that is over.
    if (offer.current !== taken) return;
    closePages();
    returnToPreviousAccount();
  });
  useEffect(() => {
    // With `a>b` offered, a null or another move takes the snackbar away and makes room for the
    // next offer.
    if (offer.current && offer.current.move !== accountMove) {
      offer.current.withdraw();
      offer.current = null;
    }
    // During a call nothing is offered yet; `inCall` is a dependency, so the end of the call runs
    // this again.
    if (!accountMove || !previousAccount || inCall || offer.current) return;
    offer.current = {
      move: accountMove,
      withdraw: showOwnedSnackbar({
        message: `Now in ${selected.name}`,
        action: {
          label: `Back to ${previousAccount.name}`,
          onPress: () => void goBack(),
          anyAccount: true,
        },
      }),
    };
  }, [accountMove, goBack, inCall, previousAccount, selected]);
  // Reads the ref at unmount, so it withdraws the latest offer and not the one of the first
  // render.
  useEffect(() => () => offer.current?.withdraw(), []);
  return null;
}

/** Closes the conversations and calls in front that the account to go back to doesn't have. */
function useClosePagesSinceMove() {
  const phone = useVizezStore();
  const { previousAccount } = useSharedWorkspaces();
  const container = useNavigationContainerRef();

  function isOfMove({ name, params }: NavigatorRoute): boolean {
    const { id: callId, lineId } = (params ?? {}) as { id?: string; lineId?: string };
    const isConversation = name.endsWith('conversation/[number]');
    if (!isConversation && !name.endsWith('call-details/[id]')) return false;
    // If the personal account can be asked, a page closes when that account lacks its line or
    // call. Otherwise it closes when the account now shown has it.
    const { personal, ...shown } = phone.get();
    const named = isConversation ? { lineId } : { callId };
    // Of a shared account nothing is on the device while another is shown.
    return personal && previousAccount?.kind === 'personal'
      ? !holds(personal, named)
      : holds(shown, named);
  }

  return () => {
    const open = container.getRootState();
    const rest = withoutPages(open, isOfMove);
    if (rest !== open) container.reset(rest as typeof open);
    // A page of the move may still be in front, as when it was the only one open. Home then takes
    // its place.
    const front = findFocusedRoute(rest as typeof open);
    if (front && isOfMove(front)) router.dismissTo('/inbox');
  };
}
