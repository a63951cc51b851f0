import type { VerifiedCellularDestination } from '../cell/cellularForwarding';

/** Which incoming calls may reach the assistant as its owner, and how they must prove it. */

type IncomingCall = {
  readonly ownerAccountId: string;
  readonly caller: string;
  readonly redirected: boolean;
  /** A leg of the owner's own bridged call, coming back. */
  readonly returnedOwnerLeg: boolean;
};

/** A PIN counts only for the cell verification under which it was set. */
export type OwnerHotlinePinBinding = { readonly verificationId: string; readonly number: string };

type HotlineFacts = IncomingCall & {
  readonly cell?: VerifiedCellularDestination | null;
  readonly pin?: OwnerHotlinePinBinding;
};

export type OwnerHotlineCandidate = {
  readonly authentication: 'caller-id' | 'pin';
  readonly carrierVerified: boolean;
};

/** How a call from the owner's own cell is to prove itself, or nothing for an ordinary call. */
export function ownerHotlineCandidate(
  call: HotlineFacts & {
    readonly callerId?: { readonly attestation: string; readonly validated?: boolean };
    readonly alwaysAskForPin: boolean;
    readonly pinEntryDisabled: boolean;
  },
): OwnerHotlineCandidate | undefined {
  const { cell, callerId } = call;
  if (!callsOwnLine(call) || cell?.revokedAt !== undefined || call.caller !== cell?.number) {
    return undefined;
  }
  const carrierVerified = callerId?.attestation === 'A' && callerId.validated !== false;
  if (carrierVerified && !call.alwaysAskForPin) {
    return { authentication: 'caller-id', carrierVerified };
  }
  if (!carrierVerified && call.pinEntryDisabled) return undefined;
  return hasPin(call) ? { authentication: 'pin', carrierVerified } : undefined;
}

/** Whether a caller from any other phone may try the PIN. */
export function otherVizezHotlineEligible(
  call: HotlineFacts & { readonly disabled: boolean },
): boolean {
  return !call.disabled && hasPin(call) && callsOwnLine(call) && call.caller !== call.cell?.number;
}

/** Whether the session that a call opens stands on the PIN. */
export function ownerHotlinePinGuarded(session: {
  readonly entry?: string;
  readonly carrierVerified: boolean;
}): boolean {
  return session.entry === 'other-phone' || !session.carrierVerified;
}

function callsOwnLine({ ownerAccountId, redirected, returnedOwnerLeg }: IncomingCall): boolean {
  const sharedAccount = ownerAccountId.startsWith('workspace:');
  return !redirected && !returnedOwnerLeg && !sharedAccount;
}

function hasPin({ cell, pin }: HotlineFacts): boolean {
  return (
    !!cell &&
    cell.revokedAt === undefined &&
    pin?.verificationId === cell.id &&
    pin.number === cell.number
  );
}
