import { Redirect, router, useFocusEffect } from 'expo-router';
import { type ReactElement, useCallback, useRef, useState } from 'react';

/** What a shared account's page shows in its own place while Personal is selected, if anything. */
export function useAccountGone(personal: boolean): ReactElement | undefined {
  const [wasShown, setWasShown] = useState(false);
  if (!personal && !wasShown) setWasShown(true);
  if (!personal) return undefined;
  return wasShown ? <AccountGone /> : <Redirect href="/settings" />;
}

/** Only the page on top leaves: one beneath it takes its turn as it comes into view. */
function AccountGone() {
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
