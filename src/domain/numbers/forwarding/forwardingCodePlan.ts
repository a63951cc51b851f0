import type { ForwardingScope } from '../lines/redirectedNumber';
import type { CarrierForwardingRow, ForwardingCondition } from './carrierForwardingRow';
import { forwardingCarrier, redirectUsesStandard, verizonFamily } from './forwardingCarrier';
import { carrierForwardingCode } from './forwardingCode';
import { ForwardingCodeUnavailable } from './forwardingCodeUnavailable';

/** A code to dial, or why there is none. */
export type ForwardingSetCode =
  | { readonly code: string; readonly ringSeconds?: number }
  | { readonly message: string };

export type ForwardingCodeCard = ForwardingSetCode & {
  readonly id: ForwardingCondition | 'no-answer-busy';
};

export type ForwardingPlan = {
  readonly carrier: CarrierForwardingRow;
  /** Some code is the generic one, since the carrier has confirmed none of its own. */
  readonly standard: boolean;
  /** The chosen ring time is one that the carrier accepts. */
  readonly ringTime: boolean;
  /** The carrier can forward calls while the phone is unreachable. */
  readonly unreachable: boolean;
  readonly cards: readonly ForwardingCodeCard[];
};

/** The codes that send missed calls, or every call, from a phone on this carrier to a line. */
export function forwardingCodePlan(choice: {
  readonly carrierId: string;
  readonly destination: string;
  readonly ringSeconds?: number;
  readonly scope: ForwardingScope;
}): ForwardingPlan {
  const carrier = forwardingCarrier(choice.carrierId);
  const oneCodeForMissed = verizonFamily(carrier);
  const ringSeconds = acceptedRingTime(carrier, choice.ringSeconds);
  const planned = planConditions(carrier, choice.scope);
  return {
    carrier,
    standard: planned.some(({ condition }) => redirectUsesStandard(carrier, condition)),
    ringTime: !oneCodeForMissed && ringSeconds !== undefined,
    unreachable: !oneCodeForMissed && carrier.conditions.unreachable.evidence !== 'unsupported',
    cards: planned.map(({ id, condition }) => ({
      id,
      ...setCode(carrier, condition, choice.destination, ringSeconds),
    })),
  };
}

/** The cards to show, each with the condition whose code it holds. */
export function planConditions(
  carrier: CarrierForwardingRow,
  scope: ForwardingScope,
): { id: ForwardingCodeCard['id']; condition: ForwardingCondition }[] {
  if (scope === 'every') return [{ id: 'all', condition: 'all' }];
  if (verizonFamily(carrier)) {
    const condition = carrier.conditions['no-answer'].set === undefined ? 'busy' : 'no-answer';
    return [{ id: 'no-answer-busy', condition }];
  }
  return (['no-answer', 'busy', 'unreachable'] as const).map((id) => ({ id, condition: id }));
}

/** One code to set forwarding: the carrier's own, or the generic one where that may work. */
export function setCode(
  carrier: CarrierForwardingRow,
  condition: ForwardingCondition,
  destination: string,
  ringSeconds?: number,
): ForwardingSetCode {
  const standard = redirectUsesStandard(carrier, condition);
  const seconds = condition === 'no-answer' && !standard ? ringSeconds : undefined;
  try {
    const code = carrierForwardingCode({
      carrierId: standard ? 'standard-gsm' : carrier.id,
      condition,
      action: 'set',
      destination,
      seconds,
    });
    return seconds === undefined ? { code } : { code, ringSeconds: seconds };
  } catch (error) {
    if (error instanceof ForwardingCodeUnavailable) return { message: error.message };
    throw error;
  }
}

function acceptedRingTime({ timer }: CarrierForwardingRow, seconds: number | undefined) {
  const accepted = seconds !== undefined && timer.set && timer.allowedSeconds.includes(seconds);
  return accepted ? seconds : undefined;
}
