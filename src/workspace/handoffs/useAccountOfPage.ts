import { useIsFocused } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { useSharedWorkspaces } from '@/data';
import { useVizezState } from '../phone/VizezStateProvider';
import { holds, type Named } from './holds';
import { useShowAccountOf } from './useShowAccountOf';

/** "failed" while it can't be told whether another account has it. */
export type AccountSearch = 'searching' | 'failed' | 'over';

/**
 * For a page about a line or a call: a link may open one of another account than the one shown, and
 * so may the way back from an alert. The app then moves there, once each time that the page comes to
 * the front.
 */
export function useAccountOfPage({ lineId, callId }: Named): AccountSearch {
  const showAccountOf = useShowAccountOf();
  const accountsRead = useSharedWorkspaces().settled;
  const inFront = useIsFocused();
  const connected = useVizezState((vizez) => vizez.connected);
  const isHere = useVizezState((vizez) => holds(vizez, { lineId, callId }));
  const settled = useRef(false);
  const [last, setLast] = useState<{ search: unknown; result: AccountSearch }>();
  useEffect(() => {
    // Whoever chooses another account from here on isn't brought back.
    if (!inFront || isHere) settled.current = inFront;
    const canSearch = connected && accountsRead && Boolean(lineId || callId);
    if (!inFront || !canSearch || settled.current) return undefined;
    let wanted = true;
    const end = (result: AccountSearch) => wanted && setLast({ search: showAccountOf, result });
    showAccountOf({ lineId, callId }, () => wanted).then(
      () => {
        if (wanted) settled.current = true;
        end('over');
      },
      // It is searched for again as soon as there is more to go by.
      () => end('failed'),
    );
    return () => {
      wanted = false;
    };
  }, [inFront, isHere, connected, accountsRead, lineId, callId, showAccountOf]);
  // Another function searches again only where the last search has failed.
  const isLast = last?.result === 'over' || last?.search === showAccountOf;
  return last && isLast ? last.result : 'searching';
}
