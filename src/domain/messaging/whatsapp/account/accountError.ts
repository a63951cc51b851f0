// Only a service runs this, never the app.

import { taggedError } from '../../../base/taggedError';

export class WhatsAppAccountError extends taggedError('WhatsAppAccountError')<{
  reason:
    | 'invalid'
    | 'owner'
    | 'missing'
    | 'conflict'
    | 'revoked'
    | 'review-required'
    | 'capacity'
    | 'already-linked'
    | 'unavailable';
}> {}

/**
 * As it returns never, callers can write `value ?? refuse('conflict')` or end a guard with it, and
 * the type is narrowed from there on.
 */
export function refuse(reason: WhatsAppAccountError['reason']): never {
  throw new WhatsAppAccountError({ reason });
}
