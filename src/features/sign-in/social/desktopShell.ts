/*
 * Connects the app with a desktop shell that may surround it: it hands over sign-in requests and
 * works out the badge count and the one call to show. The shell is looked up on the global object
 * at the time of asking, and outside a shell there is none. The count and the call are computed
 * purely from the records passed in, so the caller has to ask again when those change.
 */
import {
  conversationKey,
  formatVizezNumber,
  isConversationUnread,
  isTerminalCallStatus,
  type LiveCallRecord,
  type ConversationRead,
  type WorkspaceSnapshot,
} from '@/domain';

/** What a desktop shell around the app offers it. */
export type DesktopShell = { signIn?: (request: unknown) => void };

export function vizezDesktop(): DesktopShell | undefined {
  return (globalThis as { vizezDesktop?: DesktopShell }).vizezDesktop;
}

/** Leaves the sign-in to the shell, where it has one of its own. */
export function desktopSignIn(request: unknown): boolean {
  const shell = vizezDesktop();
  // False tells the caller that nothing was started and the sign-in is still its own to do.
  if (!shell?.signIn) return false;
  shell.signIn(request);
  return true;
}

/** How many conversations the shell's badge counts. Only a text can be unread, so calls don't matter. */
export function desktopUnreadCount(
  { messages }: Pick<WorkspaceSnapshot, 'messages'>,
  reads: readonly ConversationRead[],
  readIds: Readonly<Record<string, readonly string[]>>,
): number {
  // Both maps use the key of line and peer, so a read marker is found by the line and sender of a
  // text.
  const markers = new Map(reads.map((read) => [conversationKey(read.lineId, read.peer), read]));
  const unread = new Set<string>();
  for (const text of messages) {
    const key = conversationKey(text.lineId, text.from);
    // Texts are judged one by one, and the set folds several unread ones from the same sender on
    // the same line into one.
    if (isConversationUnread([text], markers.get(key), readIds[key])) unread.add(key);
  }
  return unread.size;
}

export type DesktopCallState =
  | { kind: 'idle' }
  | {
      kind: 'invited';
      callId: string;
      requestId: string;
      name: string;
      reason: string;
      since: number;
    }
  | { kind: 'ringing'; callId: string; name: string }
  | { kind: 'active'; callId: string; name: string; since: number }
  | {
      kind: 'assistant';
      callId: string;
      name: string;
      since: number;
      direction: LiveCallRecord['direction'];
    };

/** The one call that the shell shows, for whoever takes part under this id. */
export function desktopCallState(
  calls: readonly LiveCallRecord[],
  participantId: string,
  activeCall: (LiveCallRecord & { voiceStatus?: string }) | null,
): DesktopCallState {
  const live = calls.filter(({ status }) => !isTerminalCallStatus(status));
  // The order of the checks is the priority: an invitation, then the call on this device, then one
  // led by the assistant. Among several invitations the first in the given order wins.
  for (const call of live) {
    const request = openInvitation(call, participantId);
    if (!request) continue;
    const reason = shortened(request.reason, 240);
    return { kind: 'invited', ...shownCall(call), requestId: request.id, reason };
  }
  // This call is passed separately and hasn't gone through the filter above, so its status needs a
  // check of its own.
  if (activeCall && !isTerminalCallStatus(activeCall.status)) {
    // The time is split off because a ringing call is shown without one.
    const { since, ...call } = shownCall(activeCall);
    return activeCall.voiceStatus === 'incoming'
      ? { kind: 'ringing', ...call }
      : { kind: 'active', ...call, since };
  }
  const assisted = live.find(({ assistantStatus }) => assistantStatus === 'active');
  return assisted
    ? { kind: 'assistant', ...shownCall(assisted), direction: assisted.direction }
    : { kind: 'idle' };
}

/**
 * A request with another status, such as "declined", no longer counts as an open invitation.
 */
const answerable: readonly string[] = ['offered', 'connecting', 'uncertain'];

function openInvitation({ assistance }: LiveCallRecord, participantId: string) {
  if (!assistance || assistance.phase === 'ended' || assistance.phase === 'human') return undefined;
  return assistance.requests.find(
    ({ actor, status }) => actor === participantId && answerable.includes(status),
  );
}

function shownCall({ id, name, destination, createdAt }: LiveCallRecord) {
  // A name that merely repeats the destination is a bare number, so it is formatted for reading.
  const shown = name === destination ? formatVizezNumber(destination) : name;
  return { callId: id, name: shortened(shown, 80), since: createdAt };
}

/**
 * The ellipsis counts towards the limit: with 240, a text of 300 characters keeps 239 and one of
 * exactly 240 stays whole.
 */
const shortened = (text: string, most: number) =>
  text.length > most ? `${text.slice(0, most - 1)}…` : text;
