import type { ForwardingScope } from '../lines/redirectedNumber';
import { validateCarrierForwardingTarget } from './forwardingCode';
import { forwardingCodePlan } from './forwardingCodePlan';
import { ForwardingCodeUnavailable } from './forwardingCodeUnavailable';

/** Where forwarding is turned on: by dialing codes, in the phone's settings or the carrier's app. */
export type ForwardingWay = 'codes' | 'phone-settings' | 'carrier-app';

const waysWithoutCodes: Partial<Record<string, ForwardingWay>> = {
  'vizez-settings': 'phone-settings',
  'app-or-web': 'carrier-app',
};

/** How a carrier can be made to forward these calls to a number, if it can. */
export function forwardingWay(choice: {
  readonly carrierId: string;
  readonly destination: string;
  readonly scope: ForwardingScope;
}): ForwardingWay | undefined {
  const { carrier, cards } = forwardingCodePlan(choice);
  if (cards.some((card) => 'code' in card)) return 'codes';
  return takesTarget(carrier.id, choice.destination) ? waysWithoutCodes[carrier.method] : undefined;
}

function takesTarget(carrierId: string, destination: string): boolean {
  try {
    validateCarrierForwardingTarget(carrierId, destination);
    return true;
  } catch (error) {
    if (error instanceof ForwardingCodeUnavailable) return false;
    throw error;
  }
}
