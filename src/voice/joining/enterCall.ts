/*
 * Checks the account, picks the road for a call with or without a room, and hands the work to the
 * joining modules. A room entry that comes back becomes the active call, and the workspace is then
 * refreshed without being waited for. Takeovers and moves run under a pending command, which is
 * completed after success, so a failed attempt leaves it open.
 */
import type { SyncedCall } from '@/domain';
import { isOutOfCall } from '@/native';
import { personalPath, post } from '../callRequests';
import { accountGuard, type CallActionContext } from '../context';
import { ignoreFailure } from '../settlement';
import { activeCallFor } from '../tracking/activeVoiceCall';
import { answerJoinRequest, type JoinAnswer } from './answerJoinRequest';
import { joinOwnerRoom, moveOwnerRoom, type ActionGuard, type RoomEntry } from './ownerRoom';
import { requestStepIn } from './stepIn';

// The three ways in which the personal phone enters a call that it didn't place. Each ends by its
// own answer: an owner who is in the call is not told otherwise because the read after it failed.

const ACCOUNT_CHANGED = 'Your account changed. Check call activity before retrying.';

export async function respondCallJoin(
  context: CallActionContext,
  answer: JoinAnswer,
  guard: ActionGuard = () => {},
): Promise<void> {
  // Made before the first wait, so that later steps are held to the account that began the action.
  const assertAccount = accountGuard(context, ACCOUNT_CHANGED);
  const entry = await answerJoinRequest(answer, {
    accountId: context.accountId,
    path: personalPath,
    isRoomCall: isRoomCall(context, answer.callId),
    requireConnection: context.requireConnection,
    showCall: context.showCall,
    // The account comes first: once it has changed, the caller's guard isn't asked.
    authorize(phase) {
      assertAccount();
      guard(phase);
    },
    // Leaves out the account check, so a change of account alone doesn't keep the leg from being
    // answered or ended.
    guardLeg: () => guard('media'),
  });
  // There is no entry after a refusal, a ring answered here or a call without a room, and the
  // active call is then left alone.
  if (entry) show(context, entry);
  void context.refresh().catch(ignoreFailure);
}

/** Gives the call, or for one without a room whatever the service answered. */
export async function requestOwnerTakeover(
  context: CallActionContext,
  callId: string,
): Promise<unknown> {
  const { accountId, pending } = context;
  context.requireConnection();
  const guard = accountGuard(context, ACCOUNT_CHANGED);
  const transition = '/v1/calls/takeover';

  let answer: unknown;
  if (isRoomCall(context, callId)) {
    const path = personalPath;
    // The call id is the fingerprint, so a repeated takeover of the same call finds the command
    // that is still open.
    const command = pending.begin({ accountId, kind: 'takeover', fingerprint: callId });
    const body = { requestId: command.requestId };
    const entry = await joinOwnerRoom({ accountId, callId, transition, body, path, guard });
    // Not reached when joining throws: the command stays open for a retry.
    command.complete();
    answer = show(context, entry);
  } else {
    // Begins and completes its own pending command, so none is begun here.
    const ask = (body: object) => post(transition, body, guard);
    answer = await requestStepIn({ pending, accountId, callId, post: ask });
  }
  // The account may have changed during the wait. The caller then gets an error, though the
  // takeover has gone through.
  guard();
  void context.refresh().catch(ignoreFailure);
  return answer;
}

export async function moveCallHere(
  context: CallActionContext,
  callId: string,
): Promise<SyncedCall> {
  const { accountId } = context;
  context.requireConnection();
  // Its kind keeps a move apart from a takeover of the same call, which has the same fingerprint.
  const command = context.pending.begin({ accountId, kind: 'move', fingerprint: callId });
  const entry = await moveOwnerRoom({
    accountId,
    callId,
    requestId: command.requestId,
    path: personalPath,
    guard: accountGuard(context),
  });
  // Comes after the commit was answered; a move that fails before that keeps its command open.
  command.complete();
  show(context, entry);
  void context.refresh().catch(ignoreFailure);
  return entry.call;
}

/**
 * A call that isn't in the loaded data counts as one without a room.
 */
function isRoomCall({ data }: CallActionContext, callId: string): boolean {
  return data.calls.find(({ id }) => id === callId)?.transport === 'room';
}

/**
 * Gives the call even when the owner has hung up by now, but doesn't show it then.
 */
function show({ setActiveCall }: CallActionContext, { call, state }: RoomEntry): SyncedCall {
  // The updater form works from what is shown when the update runs, not from what was shown before
  // the waits.
  if (!isOutOfCall(call.id, state)) setActiveCall((shown) => activeCallFor(call, state, shown));
  return call;
}
