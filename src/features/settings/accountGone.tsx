import { router, useFocusEffect } from 'expo-router';
import { type ComponentType, useCallback, useRef } from 'react';
import { useAccountTaken } from '@/data';

/**
 * Stands in the place of a page whose account is gone. Only the page on top leaves: one beneath it
 * takes its turn as it comes into view.
 */
export function AccountGone() {
  const left = useRef(false);
  useFocusEffect(
    useCallback(() => {
      if (left.current) return;
      left.current = true;
      if (router.canGoBack()) router.back();
      else router.replace('/inbox');
    }, []),
  );
  return null;
}

/**
 * For a page with the settings of the account shown. It leaves when the owner is no longer in that
 * account: Personal's settings would take their place under a finger that means the other ones.
 */
export function leavingWithAccount(Page: ComponentType) {
  return function AccountSettingsPage() {
    return useAccountTaken() ? <AccountGone /> : <Page />;
  };
}
