import { useState } from 'react';
import type { PortOrder } from '@/domain';
import { useVizezShallow, useWorkspaceSelector, type PortDetails } from '@/workspace';
import { takePortPrefill } from '../portPrefill';
import { defaultPortDetails } from './portDetails';
import { reachedStep, resumeStep, type PortStep } from './portSteps';

type Held = {
  step: PortStep;
  /** Where "Keep transfer" leads back to. */
  returnStep: PortStep;
  /** As typed; in E.164 once it is checked. */
  number: string;
  label: string;
  /** With the account number and the PIN, which are kept nowhere else. */
  details: PortDetails;
  adopted: PortOrder | undefined;
  error: string | null;
  /** It isn't known what became of the last changing command. */
  uncertain: boolean;
};

/** What one flow holds, joined with the phone's copy of its transfer, which sync keeps current. */
export function usePortFlowState() {
  const vizez = useVizezShallow(({ account, connected, lines, portOrders, workspaceIdentity }) => ({
    account,
    connected,
    lines,
    portOrders,
    workspaceIdentity,
  }));
  const portOrderId = useWorkspaceSelector((workspace) => workspace.portOrderId);
  const synced = vizez.portOrders.find(({ id }) => id === portOrderId);
  const [held, setHeld] = useState(() => startingState(synced, vizez.account.name));
  const order = synced ?? held.adopted;
  return {
    ...held,
    vizez,
    portOrderId,
    order,
    step: reachedStep(held.step, order),
    hold: (change: Partial<Held>) => setHeld((now) => ({ ...now, ...change })),
    holdDetails: (change: Partial<PortDetails>) =>
      setHeld((now) => ({ ...now, details: { ...now.details, ...change } })),
  };
}

function startingState(order: PortOrder | undefined, holder: string): Held {
  return {
    step: order ? resumeStep(order) : 'check',
    returnStep: 'tracking',
    number: order?.number ?? takePortPrefill() ?? '',
    label: order?.label ?? 'Personal',
    details: defaultPortDetails(holder, order?.number),
    adopted: order,
    error: null,
    uncertain: false,
  };
}
