/*
 * Decides whether a quoted number can be ordered and, if not, which one sentence says why.
 * `canOrderNumberQuote` goes by the quote alone, while `blockedReason` puts the same check among
 * the facts of the moment. In both, an undefined reason means that nothing stands in the way.
 */
import type { NumberDiscoveryResult } from '@/domain';

export function canOrderNumberQuote(quote: NumberDiscoveryResult): boolean {
  return unorderableReason(quote) === undefined;
}

function unorderableReason({ addressRequirements, capabilities }: NumberDiscoveryResult) {
  if (addressRequirements !== 'none') {
    return "This number needs a verified local address, which Zandle can't take yet.";
  }
  if (capabilities.voice && capabilities.sms) return undefined;
  return "Calls and texts weren't confirmed for this number.";
}

/** Why the quote can't be ordered now, if it can't. */
export function blockedReason(
  quote: NumberDiscoveryResult,
  now: {
    orderExists: boolean;
    expired: boolean;
    connected: boolean;
    ordering: boolean;
    /** It isn't known what became of an order for another number. */
    otherInDoubt: boolean;
  },
): string | undefined {
  // The order is what the owner gets to read. An offline owner whose quote needs a local address
  // is told of the address, because reconnecting wouldn't help.
  if (now.orderExists) return 'This number is already ordered.';
  if (now.expired) return 'This quote expired. Search again for a fresh one.';
  const unorderable = unorderableReason(quote);
  if (unorderable) return unorderable;
  if (!now.connected) return 'Reconnect to order this number.';
  if (now.ordering) return 'Your last order is still being placed. One moment.';
  return now.otherInDoubt
    ? 'Your last order isn’t confirmed yet. Check its status before buying a number.'
    : undefined;
}
