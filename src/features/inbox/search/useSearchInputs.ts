import { useIsFocused } from 'expo-router/react-navigation';
import { useMemo, useState } from 'react';
import { useRowClock } from '@/presentation';
import { shallowEqual } from '@/state';
import {
  selectPeople,
  selectSearchablePeople,
  useVizezShallow,
  useWorkspaceSelector,
} from '@/workspace';
import { useHomeAttention } from '../home/useHomeAttention';

/** The fields as they were when the screen was last in view: one record while they are the same. */
export function useWhileFocused<Fields extends object>(fields: Fields): Fields {
  const focused = useIsFocused();
  const [held, hold] = useState(fields);
  if (!focused || shallowEqual(held, fields)) return held;
  hold(fields);
  return fields;
}

/** What is searched. A search that lies beneath another screen is not run again for what changes. */
export function useSearchInputs(active: boolean) {
  // Only a query needs each word of a live call.
  const select = useIsFocused() && active ? selectSearchablePeople : selectPeople;
  const phone = useVizezShallow((vizez) => ({
    people: select(vizez),
    contacts: vizez.contacts,
    names: vizez.names,
    lines: vizez.lines,
    historicalLines: vizez.historicalLines,
  }));
  const favourites = useWorkspaceSelector((workspace) => workspace.favoriteContacts);
  const held = useWhileFocused({ ...phone, ...useHomeAttention(), favourites });
  const now = useRowClock(held.people);
  return useMemo(
    () => ({ ...held, favoriteIds: new Set(held.favourites.map(({ id }) => id)), now }),
    [held, now],
  );
}
