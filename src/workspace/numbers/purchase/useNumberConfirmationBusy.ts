import { useLayoutEffect, useState } from 'react';
import { createStore, useStore } from '@/state';

/** The right to run the one purchase confirmation of a workspace. */
export type NumberConfirmationClaim = { isCurrent(): boolean; release(): void };

/** Two quick presses must send one purchase, so the claim is taken before anything is drawn again. */
export function useNumberConfirmationBusy() {
  const [holder] = useState(createClaimHolder);
  useLayoutEffect(() => holder.start(), [holder]);
  const busy = useStore(holder.held) !== null;
  return { busy, beginNumberConfirmationBusy: holder.begin };
}

function createClaimHolder() {
  const held = createStore<NumberConfirmationClaim | null>(null);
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
      const claim: NumberConfirmationClaim = {
        isCurrent: () => held.get() === claim,
        release: () => held.set((current) => (current === claim ? null : current)),
      };
      held.set(claim);
      return claim;
    },
  };
}
