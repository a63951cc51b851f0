import { taggedError } from '../../base/taggedError';

export class CellularForwardingRejected extends taggedError('CellularForwardingRejected')<{
  reason: 'invalid' | 'conflict' | 'cooldown' | 'code' | 'expired' | 'unverified';
  /** One whole sentence for people. */
  message: string;
}> {}

export function cellularRefusal(
  reason: CellularForwardingRejected['reason'],
  message: string,
): CellularForwardingRejected {
  return new CellularForwardingRejected({ reason, message });
}

/** How a sender of codes fails. Without the flag the text may still arrive. */
export class CellularCodeDeliveryFailed extends taggedError('CellularCodeDeliveryFailed')<{
  definitelyRejected?: boolean;
}> {}
