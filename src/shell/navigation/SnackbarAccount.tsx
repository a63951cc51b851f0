import { useLayoutEffect } from 'react';
import { useAuthenticatedAccount } from '@/api';
import { useSharedWorkspaces } from '@/data';
import { endOffers, speakTo } from '@/ui/snackbars/snackbarQueue';

/** Keeps what was said to one person from the next, and what was offered in one account from another. */
export function SnackbarAccount() {
  const { id } = useAuthenticatedAccount().account;
  const shownId = useSharedWorkspaces().selected.id;
  // Layout effects, so that what the next account's views say as they appear stays.
  useLayoutEffect(() => speakTo(id), [id]);
  useLayoutEffect(() => endOffers, [shownId]);
  return null;
}
