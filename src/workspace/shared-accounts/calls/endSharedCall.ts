import { request } from '@/api';
import { scopedPath } from '@/data';
import { isOpenCallJoin } from '@/domain';
import {
  endVoice,
  hangUpAndEnd,
  isCallEndMissing,
  reportEndFailures,
  thenSent,
  unconfirmedCallEnd,
  UNCONFIRMED_CALL_END_MESSAGE,
  type ServerStep,
} from '@/voice';
import { busyAccounts } from '../source/sharedReads';
import { hangUpOwnLeg } from './ownLeg';
import { sameSharedLeg, type SharedActiveCall } from './sharedActiveCall';
import type { SharedCalls } from './sharedCalls';

type EndRequest = { path: string; body: object; unconfirmed: string };

/** What hanging up means to the service: a leaving, the end of the call, or nothing. */
export function sharedEndRequest({ call, membershipId }: SharedActiveCall): EndRequest | undefined {
  const own = call.assistance?.requests.filter(({ actor }) => actor === membershipId);
  const open = own?.find(isOpenCallJoin);
  if (open) {
    return {
      path: '/v1/calls/join',
      body: { callId: call.id, requestId: open.id, action: 'leave' },
      unconfirmed: "Zandle couldn't confirm you left the call. You may still be connected.",
    };
  }
  // Declining a ring leaves the caller to the other members and to the assistant.
  if (call.voiceStatus === 'incoming') return undefined;
  if (own && !own.some(({ status }) => status === 'active')) return undefined;
  return {
    path: '/v1/calls/end',
    body: { id: call.id },
    unconfirmed: own
      ? "Zandle couldn't confirm the call ended. The caller may still be connected to the assistant."
      : "Zandle couldn't confirm the call ended. You may still be connected.",
  };
}

export function sharedServerStep(
  calls: SharedCalls,
  workspaceId: string,
  { path, body }: EndRequest,
): ServerStep {
  const guard = () => calls.assertScope(workspaceId);
  return async (onSent) => {
    guard();
    try {
      await request(scopedPath(workspaceId, path), body, undefined, thenSent(guard, onSent));
    } catch (error) {
      busyAccounts.note(workspaceId, error);
      throw error;
    }
  };
}

/** Ends the shared call on this device, and on the service as far as it is this member's to end. */
export async function endSharedCall(calls: SharedCalls, record: SharedActiveCall): Promise<void> {
  const { workspaceId, call } = record;
  const assisted = call.assistance !== undefined;
  const endSetup = calls.outgoingSetup.cancel(call.id);
  const order = sharedEndRequest(record);
  const step = endSetup ?? (order && sharedServerStep(calls, workspaceId, order));
  const isPlacing = () => endSetup !== undefined && calls.outgoingSetup.holds(call.id);
  let legPending = false;
  let serverDone = false;
  let clearAfterServer = false;

  async function hangUp() {
    legPending = await hangUpOwnLeg(record, endSetup !== undefined);
    // No request will stop this ring, so the phone declines it.
    if (legPending && !step) await endVoice();
  }

  const server: ServerStep | undefined =
    step &&
    (async (onSent) => {
      await step(onSent);
      serverDone = true;
      if (clearAfterServer) clear();
    });

  function unconfirmed() {
    if (isPlacing()) calls.showEndNotice(UNCONFIRMED_CALL_END_MESSAGE, record);
    else if (!endSetup && order && calls.sameScope(workspaceId))
      calls.showEndNotice(order.unconfirmed, record);
  }

  function clear() {
    if (!calls.sameScope(workspaceId)) return;
    calls.setActive((shown) => (sameSharedLeg(shown, record) ? null : shown));
  }

  const options = { order: assisted ? 'server first' : 'together', unconfirmed } as const;
  const failures = await hangUpAndEnd(hangUp, server, options);
  reportEndFailures(
    failures.map((error) =>
      isPlacing() && isCallEndMissing(error) ? unconfirmedCallEnd(error) : error,
    ),
  );
  // A call that is still being set up stays on the screen until the service says that it is over.
  if (endSetup) return;
  clearAfterServer = legPending && server !== undefined && !serverDone;
  if (!clearAfterServer) clear();
}
