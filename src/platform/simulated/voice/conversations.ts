/*
 * Translates the phone's leg into the system's list of conversations, which has one entry or none.
 * `tell` sends the list to listeners when it differs from the last one sent, while the module's
 * commands go back to the leg by its system call id.
 */
import { createEvents } from '../events';
import { nativeError, type System } from '../system';
import { isOver, type Leg, type Legs } from './leg';

/** The system's own view of the phone's call: the module `VoIPConversations`. */
export function createConversations(system: System, legs: Legs) {
  const { addListener, emit } = createEvents();
  let told = '[]';

  function snapshot() {
    const leg = legs.latest();
    // A leg that is over stays listed while its system call is ending or retained.
    return leg && legs.busy() ? [conversationOf(leg)] : [];
  }

  function required(command: string, id: string): Leg {
    // Comes first, so a failure planned for one time is used up even if the id is wrong.
    system.attempt(command);
    const leg = legs.live();
    if (leg?.systemCallId !== id) throw nativeError('NO_CALL', 'The call is no longer available.');
    return leg;
  }

  return {
    /** A call that has ended is shown once more before it leaves the list. */
    tell(ended?: Leg) {
      const conversations = ended ? [conversationOf(ended)] : snapshot();
      // Compared as text, since each list is built anew; an empty list at the start is not sent.
      if (told === JSON.stringify(conversations)) return;
      told = JSON.stringify(conversations);
      emit('conversationsChanged', { conversations });
    },
    module: {
      snapshot,
      setMuted: async (id: string, muted: boolean) =>
        legs.change(required('setMuted', id), { muted }),
      reportEnded: async (id: string) => legs.lose(required('reportEnded', id)),
      // This system never asks the app to start a call.
      setStartHandler() {},
      addListener,
    },
  };
}

function conversationOf(leg: Leg) {
  return {
    id: leg.systemCallId,
    status: conversationStatus(leg),
    isMuted: leg.muted,
    connectedAt: leg.connectedAt ? new Date(leg.connectedAt).toISOString() : undefined,
    ended:
      isOver(leg) && !leg.ending
        ? { reason: leg.status === 'failed' ? 'failed' : 'hungUp' }
        : undefined,
  };
}

function conversationStatus(leg: Leg) {
  // While the system lets go, an ended leg is "ending" and has no `ended` reason yet.
  if (isOver(leg)) return leg.ending ? 'ending' : 'ended';
  if (leg.held) return 'held';
  return leg.status === 'incoming' ? 'ringing' : leg.status;
}
