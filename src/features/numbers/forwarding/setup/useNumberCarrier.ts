/*
 * Makes one lookup for each scope, workspace and number, follows it while mounted and joins its
 * state with its actions. A change of any of the three makes a new store, so the old one is no
 * longer read.
 */
import { useEffect, useMemo } from 'react';
import { useSelectedAccount } from '@/data';
import { useStore } from '@/state';
import { useVizezState } from '@/workspace';
import { createCarrierLookup } from './carrierLookup';
import { phoneOf, type ForwardAccount } from './forwardAccount';

export type NumberCarrierModel = ReturnType<typeof useNumberCarrier>;

/** The carrier of a number. Late answers about another number or account never show. */
export function useNumberCarrier(number: string, account: ForwardAccount = 'personal') {
  const scope = useVizezState((shown) => phoneOf(shown, account).callSurfaceScope);
  const selected = useSelectedAccount();
  const workspaceId =
    account === 'shown' && selected?.kind !== 'personal' ? selected?.id : undefined;
  const { store, follow, select, saveRestore } = useMemo(
    () => createCarrierLookup({ scope, workspaceId, number }),
    [scope, workspaceId, number],
  );
  // `follow` is the effect itself, so whatever it returns serves as the cleanup.
  useEffect(follow, [follow]);
  const state = useStore(store);
  return useMemo(
    () => ({ ...state, number, select, saveRestore }),
    [state, number, select, saveRestore],
  );
}
