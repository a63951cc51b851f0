import { useIsFocused } from 'expo-router';
import { useEffect, useRef } from 'react';
import { selectAllLines } from '../inbox/peopleSelectors';
import { useVizezState } from '../phone/VizezStateProvider';
import { useShowAccountOf } from './alertAccount';

/**
 * For a conversation: a link may open one of another account than the one shown, and so may the way
 * back from an alert. The app then moves there, once each time that the page comes to the front.
 */
export function useAccountOfPage(number: string, lineId: string | undefined): void {
  const showAccountOf = useShowAccountOf();
  const inFront = useIsFocused();
  const connected = useVizezState((vizez) => vizez.connected);
  const isHere = useVizezState((vizez) => selectAllLines(vizez).some(({ id }) => id === lineId));
  const settled = useRef(false);
  useEffect(() => {
    // Whoever chooses another account from here on isn't brought back.
    if (!inFront || isHere) settled.current = inFront;
    if (!inFront || !connected || !lineId || settled.current) return undefined;
    let wanted = true;
    const search = showAccountOf({ kind: 'conversation', number, lineId }, () => wanted);
    search.then(
      () => {
        if (wanted) settled.current = true;
      },
      // It is searched for again as soon as there is more to go by.
      () => {},
    );
    return () => {
      wanted = false;
    };
  }, [inFront, isHere, connected, lineId, number, showAccountOf]);
}
