import { taggedError } from '../base/taggedError';
import type {
  CarrierChannelSource,
  ChannelSource,
  RemoteThreadId,
  WhatsAppChannelSource,
} from './channelRecord';

export class ChannelIdentityError extends taggedError('ChannelIdentityError')<{
  reason: 'thread-network' | 'alias-required';
}> {}

export function isCarrierThread(thread: RemoteThreadId): boolean {
  return thread.kind === 'carrier' || thread.kind === 'carrier-address';
}

/** Refuses a thread of another network than the channel's. A meeting has no threads. */
export function validateChannelThread(
  source: ChannelSource,
  thread: RemoteThreadId,
): asserts source is CarrierChannelSource | WhatsAppChannelSource {
  if (source.kind === 'google-meet' || (source.kind === 'carrier') !== isCarrierThread(thread)) {
    throw new ChannelIdentityError({ reason: 'thread-network' });
  }
}

/**
 * The key of a conversation in its channel. All the addresses of one WhatsApp conversation share an
 * alias, which stands for them in the key.
 */
export function channelConversationKey(
  source: ChannelSource,
  thread: RemoteThreadId,
  alias?: string,
): string {
  validateChannelThread(source, thread);
  if (source.kind === 'carrier') {
    return JSON.stringify([1, 'carrier', source.lineAssignmentId, thread.kind, thread.id]);
  }
  if (!alias) throw new ChannelIdentityError({ reason: 'alias-required' });
  return JSON.stringify([2, 'whatsapp', source.connectedAccountId, alias]);
}
