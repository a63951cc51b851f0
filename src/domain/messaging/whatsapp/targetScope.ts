// Only a service runs this, never the app.

import { taggedError } from '../../base/taggedError';

/**
 * Thrown by channelTargetScope when the members and flags leave it open whether one participant or
 * the whole conversation is meant.
 */
export class ChannelTargetError extends taggedError('ChannelTargetError')<{
  reason: 'ambiguous-participant';
}> {}

export type ChannelTargetScope = { kind: 'whole' } | { kind: 'participant'; participantId: string };

/** Whether an action means a whole conversation or one participant. It never guesses. */
export function channelTargetScope(
  members: readonly (string | undefined)[],
  flags: readonly (boolean | undefined)[],
  participantId?: string,
  direct: readonly string[] = [],
): ChannelTargetScope {
  if (participantId === undefined) {
    // A list of zero or one member leaves nobody else to confuse, unless direct has entries.
    if (direct.length === 0 && members.length <= 1) return { kind: 'whole' };
  } else {
    const participant = { kind: 'participant', participantId } as const;
    // One undefined id may be the participant, so it spoils the proof. The length check is needed
    // because every() is true for an empty list.
    const isSurelyNoMember =
      members.length > 0 && members.every((id) => id !== undefined && id !== participantId);
    if (direct.includes(participantId) || isSurelyNoMember) return participant;
    if (members.length <= 1) return { kind: 'whole' };
    // A single false or undefined flag ends in the throw below.
    if (members.includes(participantId) && flags.every(Boolean)) return participant;
  }
  throw new ChannelTargetError({ reason: 'ambiguous-participant' });
}
