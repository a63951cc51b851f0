import type { ForwardingScope } from '../lines/redirectedNumber';
import type { CarrierForwardingRow, ForwardingCondition } from './carrierForwardingRow';
import { forwardingCarrier, standardGsm, verizonFamily } from './forwardingCarrier';
import { setCode } from './forwardingCodePlan';
import type { ForwardingRestore } from './forwardingRestore';

export type ForwardingTurnOffPlan = {
  /** The one code that turns forwarding off, or back to the carrier's default. */
  readonly reset?: { readonly code: string; readonly verizon: boolean };
  /** For phones that don't accept the reset. */
  readonly perCondition: readonly { readonly id: ForwardingCondition; readonly code: string }[];
  /** Sends unanswered calls back to the carrier's voicemail. */
  readonly restore?: { readonly code: string; readonly number: string };
};

/** The voicemail number that missed calls go back to: the owner's reviewed one before the carrier's. */
export function forwardingVoicemail(number: {
  readonly carrierId: string;
  readonly restore?: ForwardingRestore;
}): string | undefined {
  const { carrierId, restore } = number;
  return restore?.carrierId === carrierId
    ? restore.destination
    : forwardingCarrier(carrierId).voicemail;
}

export function forwardingTurnOff(choice: {
  readonly carrierId: string;
  readonly scope: ForwardingScope;
  readonly voicemail?: string;
}): ForwardingTurnOffPlan {
  const carrier = forwardingCarrier(choice.carrierId);
  if (verizonFamily(carrier)) {
    const code = carrier.conditions.all.remove ?? '*73';
    return { reset: { code, verizon: true }, perCondition: [] };
  }
  if (carrier.method === 'app-or-web') return { perCondition: [] };
  return {
    ...gsmTurnOff(carrier, choice.scope),
    ...restoreCode(carrier, choice.voicemail),
  };
}

/** The codes that end the forwarding of every call, first the one that ends the least besides. */
export function everyCallOffCodes(carrierId: string): readonly string[] {
  const { reset, perCondition } = forwardingTurnOff({ carrierId, scope: 'every' });
  return [...perCondition.filter(({ id }) => id === 'all'), ...(reset ? [reset] : [])].map(
    ({ code }) => code,
  );
}

/** The carrier's own codes, with the generic ones in its gaps. */
export function gsmTurnOff(
  carrier: CarrierForwardingRow,
  scope: ForwardingScope,
): ForwardingTurnOffPlan {
  const standard = standardGsm();
  const cancel = scope === 'every' ? 'cancelAll' : 'cancelConditional';
  const reset = carrier[cancel] ?? standard[cancel];
  const missed = ['no-answer', 'busy', 'unreachable'] as const;
  const order = scope === 'every' ? (['all', ...missed] as const) : ([...missed, 'all'] as const);
  return {
    ...(reset !== undefined && { reset: { code: reset, verizon: false } }),
    perCondition: order.flatMap((id) => {
      const code = carrier.conditions[id].remove ?? standard.conditions[id].remove;
      return code === undefined ? [] : [{ id, code }];
    }),
  };
}

export function restoreCode(
  carrier: CarrierForwardingRow,
  voicemail: string | undefined,
): Pick<ForwardingTurnOffPlan, 'restore'> {
  if (voicemail === undefined) return {};
  const restored = setCode(carrier, 'no-answer', voicemail);
  return 'code' in restored ? { restore: { code: restored.code, number: voicemail } } : {};
}
