// Only a service runs this, never the app.

import { taggedError } from '../../../base/taggedError';

export class ChannelAdmissionError extends taggedError('ChannelAdmissionError')<{
  reason:
    | 'invalid'
    | 'identity'
    | 'custody'
    | 'consent'
    | 'state'
    | 'session'
    | 'lease'
    | 'scope'
    | 'privacy'
    | 'excluded'
    | 'history'
    | 'expired';
}> {}

/**
 * Its `never` return lets TypeScript narrow after a guard: requireScope can read `privacy.locked`
 * because every state but "ready" has been refused by then.
 */
export function refuse(reason: ChannelAdmissionError['reason']): never {
  throw new ChannelAdmissionError({ reason });
}
