import { router, useFocusEffect, useIsFocused, useNavigation } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { createDetailsPresence, type Opener } from './detailsPresence';

const presence = createDetailsPresence();

/** For the root stack, to call whenever a native transition has ended. */
export const finishCallDetailsTransition = presence.transitionFinished;

/** Opens a call's details, `brief` at a low first height. Focus returns to the `opener` afterwards. */
export function useCallDetailsLink() {
  const navigation = useNavigation();
  return useCallback(
    (id: string, brief = false, opener?: Opener['element']) => {
      const isFocused = () => navigation.isFocused();
      if (!presence.beginOpening(opener && { element: opener, isFocused })) return;
      router.push({ pathname: '/call-details/[id]', params: { id, ...(brief && { brief: '1' }) } });
    },
    [navigation],
  );
}

/** For the details' own screen, as long as it lives. */
export function useCallDetailsPresence(): void {
  const [screen] = useState(presence.screen);
  useFocusEffect(screen.focused);
  useEffect(() => screen.gone, [screen]);
}

/** What follows the close runs in a turn of its own, once the sheet is on its way out. */
function closeCallDetails(after?: () => void): void {
  if (router.canGoBack()) router.back();
  if (after) setTimeout(after, 0);
}

export const useCloseCallDetails = () => closeCallDetails;

/** For the root of a thread: a screen reader doesn't reach it through the sheet. */
export function useThreadCovered() {
  return { importantForAccessibility: useIsFocused() ? 'auto' : 'no-hide-descendants' } as const;
}
