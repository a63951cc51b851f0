import { taggedError } from '../../base/taggedError';

/** Why no forwarding code can be given: never a guess at what the carrier hasn't confirmed. */
export class ForwardingCodeUnavailable extends taggedError('ForwardingCodeUnavailable')<{
  reason: 'carrier' | 'unverified' | 'unsupported' | 'timer' | 'number' | 'destination';
  /** One whole sentence for people. */
  message: string;
}> {}

export function noForwardingCode(
  reason: ForwardingCodeUnavailable['reason'],
  message: string,
): ForwardingCodeUnavailable {
  return new ForwardingCodeUnavailable({ reason, message });
}
