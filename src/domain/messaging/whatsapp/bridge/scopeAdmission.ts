// Only a service runs this, never the app.

import type { BridgeEnvelope } from '../../bridgeEnvelope';
import type { ChannelEvent } from '../../channelEvent';
import { dayMs } from '../../../base/days';
import { listsThread } from '../threads';
import { refuse } from './admissionError';
import type { ChannelSyncScope } from './syncScope';

/** Whatever happened in a chat, as against the state of the session. */
export type ChatEvent = Exclude<ChannelEvent, { kind: 'session-state' }>;

type Reported = Pick<BridgeEnvelope, 'origin' | 'event'>;

/** Judges an event by a scope alone: a new one, or one already kept when the scope has changed. */
export function admitRetainedChannelEvent<Envelope extends Reported>(
  scope: ChannelSyncScope,
  envelope: Envelope,
  now: number,
): Envelope {
  const { origin, event } = envelope;
  if (event.kind === 'session-state') return envelope;
  requireScope(scope, event);
  requireHistory(scope, origin, event, now);
  if (scope.media || !('body' in event) || event.body.kind !== 'media') return envelope;
  return { ...envelope, event: { ...event, body: { kind: 'omitted-media' } } };
}

function requireScope(scope: ChannelSyncScope, event: ChatEvent): void {
  const { privacy, thread } = event;
  if (privacy.state !== 'ready' || privacy.visibility.kind === 'unknown') refuse('privacy');
  if (privacy.locked || privacy.visibility.kind === 'view-once') refuse('excluded');
  if (listsThread(scope.denylist, thread) || !selectedByScope(scope, event)) refuse('excluded');
  if (thread.kind === 'whatsapp-group' && !(scope.groups && listsThread(scope.allowlist, thread)))
    refuse('excluded');
}

export function selectedByScope(scope: ChannelSyncScope, { privacy, thread }: ChatEvent): boolean {
  switch (scope.mode) {
    case 'allowlist':
      return listsThread(scope.allowlist, thread);
    case 'nonArchivedContacts':
      return (
        privacy.state === 'ready' &&
        !privacy.archived &&
        privacy.isContact &&
        thread.kind !== 'whatsapp-group'
      );
    case 'allIncludingArchived':
      return true;
  }
}

function requireHistory(
  { history }: ChannelSyncScope,
  origin: Reported['origin'],
  event: ChatEvent,
  now: number,
): void {
  const time = messageTime(event);
  if (time > now || event.occurredAt > now) refuse('history');
  if (history.kind === 'none' && origin === 'history') refuse('history');
  if (history.kind === 'days' && time < now - history.days * dayMs) refuse('history');
}

/** A reaction or a receipt is as old as the message that it is about. */
export function messageTime(event: ChatEvent): number {
  if ('target' in event) return event.target.sentAt;
  return 'sentAt' in event ? event.sentAt : event.occurredAt;
}
