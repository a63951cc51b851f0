/*
 * Takes a member into a shared call and makes the resulting room the device's active call. Each
 * way in checks its scope first, hands a guard to the voice helper that talks to the service, and
 * shows the entry it gets back. Takeover and move register a pending command before asking and
 * complete it after success. A new read of the account is started at the end without being
 * awaited, while showAnswer bridges the time until then.
 */
import { scopedPath } from '@/data';
import type { SyncedCall } from '@/domain';
import { isOutOfCall } from '@/native';
import {
  answerJoinRequest,
  joinOwnerRoom,
  moveOwnerRoom,
  requestStepIn,
  withAnswer,
  withAnsweredCall,
  type ActionGuard,
  type JoinAnswer,
  type RoomEntry,
} from '@/voice';
import { commandRoad } from '../phone/commandRoad';
import type { SharedPhoneContext } from '../sharedPhoneContext';
import { selectedSeat } from './selectedSeat';
import { sharedCallOnLeg, type CallSeat, type SharedActiveCall } from './sharedActiveCall';

// The three ways in which a member enters a call that they didn't place.

/** The shared call on this device can be acted on from any account; another only from its own. */
export type RoutedCall = { workspaceId: string; active: SharedActiveCall | null; guard(): void };

/**
 * Answers somebody's join request, and enters the room if the answer leads to one. Rejects when
 * either guard throws, be it before sending or before the call is shown.
 */
export async function respondSharedJoin(
  context: SharedPhoneContext,
  { workspaceId, active, guard: accountGuard }: RoutedCall,
  answer: JoinAnswer,
  guard: ActionGuard = () => {},
): Promise<void> {
  // Two conditions in one: the account's scope, then the caller's own guard, which also learns the
  // phase.
  const authorize: ActionGuard = (phase) => {
    accountGuard();
    guard(phase);
  };
  authorize('dispatch');
  // Whether it is a room call is read from the active call first and from the shown list
  // otherwise; a call found in neither counts as having no room.
  const entry = await answerJoinRequest(answer, {
    accountId: context.personal.account.id,
    path: (path) => scopedPath(workspaceId, path),
    showCall: (callId, told) => showAnswer(context, callId, told),
    isRoomCall: (active?.call ?? shownCall(context, answer.callId))?.transport === 'room',
    authorize,
    // The leg is held to the caller's guard alone, without the account's.
    guardLeg: () => guard('media'),
  });
  // No entry means that no room was joined, so the active call stays as it is. With one, both
  // guards are asked again, as things may have changed during the wait.
  if (entry) {
    authorize('media');
    show(context, entry, active);
  }
  void context.source.loadAfterCommand();
}

/** Gives the call, or for one without a room whatever the service answered. */
export async function requestOwnerTakeover(
  context: SharedPhoneContext,
  callId: string,
): Promise<unknown> {
  const { source, pending, groups } = context;
  const { send, path } = commandRoad(context);
  // Taken before anything is registered, so a wrong selection throws without leaving a pending
  // command behind.
  const guard = selectedScope(context);
  const accountId = groups.contextKey;
  const transition = '/v1/calls/takeover';

  let answer: unknown;
  if (shownCall(context, callId)?.transport === 'room') {
    const command = pending.begin({ accountId, kind: 'takeover', fingerprint: callId });
    const entry = await joinOwnerRoom({
      accountId: context.personal.account.id,
      callId,
      transition,
      body: { requestId: command.requestId },
      path,
      guard,
    });
    // Checked once more after the wait. If it throws, or joining failed, the command isn't
    // completed and the call isn't shown.
    guard();
    command.complete();
    answer = show(context, entry);
  } else {
    const post = (body: object) => send(transition, body, undefined, guard);
    answer = await requestStepIn({ pending, accountId, callId, post });
  }
  void source.loadAfterCommand();
  return answer;
}

export async function moveCallHere(
  context: SharedPhoneContext,
  callId: string,
): Promise<SyncedCall> {
  const { source, pending, groups } = context;
  const guard = selectedScope(context);
  // A call that has gone from the shown list is refused before a command is begun for it.
  if (!shownCall(context, callId)) throw new Error('This call is no longer available.');
  const identity = { accountId: groups.contextKey, fingerprint: callId };
  // The kind keeps a move apart from a takeover of the same call, which shares its account and
  // fingerprint.
  const { requestId, complete } = pending.begin({ ...identity, kind: 'move' });
  const accountId = context.personal.account.id;
  const { path } = commandRoad(context);
  const entry = await moveOwnerRoom({ accountId, callId, requestId, path, guard });
  complete();
  show(context, entry);
  void source.loadAfterCommand();
  return entry.call;
}

/** Whoever has begun to enter a call goes on, whichever account is shown and whatever view. */
export function selectedScope({ source, groups, calls }: SharedPhoneContext): () => void {
  source.assertSelected();
  return () => calls.assertScope(groups.selected.id);
}

/** Shows what the service has answered about a call, until the next read. */
export function showAnswer(
  { calls, source }: SharedPhoneContext,
  callId: string,
  answer: Partial<SyncedCall>,
): void {
  // The call lives in two places, the workspace's list and the active record, and both must take
  // the answer or the screen would contradict itself. With no active call the && leaves null as it
  // is.
  source.change((workspace) => withAnsweredCall(workspace, callId, answer));
  calls.setActive((shown) => shown && { ...shown, call: withAnswer(shown.call, callId, answer) });
}

function shownCall({ data }: SharedPhoneContext, callId: string): SyncedCall | undefined {
  return data.calls.find(({ id }) => id === callId);
}

function show(context: SharedPhoneContext, entry: RoomEntry, known?: CallSeat | null): SyncedCall {
  // The leg may have ended while the service was answering; showing it now would bring back a
  // finished call. The caller still gets the call.
  if (isOutOfCall(entry.call.id, entry.state)) return entry.call;
  // A seat that came with the active call is kept, since its account may not be the selected one.
  // Otherwise the seat is worked out from the selected account and the call's line.
  const seat = known ?? selectedSeat(context, entry.call.lineId);
  context.calls.setActive((shown) => sharedCallOnLeg(seat, entry, shown));
  return entry.call;
}
