import { useLayoutEffect, useState } from 'react';
import { createStore, useStore } from '@/state';

/** The right to run the one purchase confirmation of a workspace. */
export type NumberConfirmationClaim = {
  isCurrent(): boolean;
  /** Its page has gone: the workspace is free for anything but another purchase. */
  leave(): void;
  release(): void;
};

type Held = { claim: NumberConfirmationClaim; left: boolean };

/** Two quick presses must send one purchase, so the claim is taken before anything is drawn again. */
export function useNumberConfirmationBusy() {
  const [holder] = useState(createClaimHolder);
  useLayoutEffect(() => holder.start(), [holder]);
  const held = useStore(holder.held);
  return {
    busy: held !== null && !held.left,
    buyingNumber: held !== null,
    beginNumberConfirmationBusy: holder.begin,
  };
}

function createClaimHolder() {
  const held = createStore<Held | null>(null);
  let live = false;

  return {
    held,
    start() {
      live = true;
      return () => {
        live = false;
        held.set(null);
      };
    },
    /** Gives nothing while another confirmation runs. */
    begin(): NumberConfirmationClaim | null {
      if (!live || held.get()) return null;
      const change = (next: Held | null) =>
        held.set((current) => (current?.claim === claim ? next : current));
      const claim: NumberConfirmationClaim = {
        isCurrent: () => held.get()?.claim === claim,
        leave: () => change({ claim, left: true }),
        release: () => change(null),
      };
      held.set({ claim, left: false });
      return claim;
    },
  };
}
