/*
 * Lets the owner take a call over from the assistant and plays the part of their device, which
 * rings, answers and is connected within a second. The domain code holds the rules of a step-in;
 * this code keeps the latest one per call and copies its standing onto the call record, where the
 * workspace shows it. Each timed report checks first that it still concerns the current step-in.
 */
import { isTerminalCallStatus } from '@/domain/calls/callRecord';
import { isOpenCallJoin } from '@/domain/calls/joining/callAssistance';
import {
  beginHumanStepIn,
  expireHumanStepIn,
  type HumanStepIn,
  type StepInInvitationStatus,
  updateStepInInvitation,
} from '@/domain/calls/joining/humanStepIn';
import { type Account, perAccount } from '../account';
import { post } from '../endpoint';
import { phoneOf, storedCall } from '../phone';

/** What the owner's device reports once it rings, and how long after the request. */
const deviceReports: readonly [afterMs: number, status: StepInInvitationStatus][] = [
  [100, 'ringing'],
  [500, 'answered'],
  [600, 'bridging'],
  [700, 'active'],
];

/** The last step-in of each call. */
const stepInsOf = perAccount(() => new Map<string, HumanStepIn>());

export const callTakeoverEndpoints = [
  post('/v1/calls/takeover', ({ account, headers, body }) => {
    // A missing body becomes an empty object here, so reading its fields does not throw.
    const { callId, requestId = '', deviceId } = Object(body) as Record<string, string>;
    const call = storedCall(account, callId);
    const existing = stepInsOf(account).get(call.id);
    // The body's device goes before the one in the header; with neither, the list of devices is
    // empty.
    const device = deviceId ?? headers.get('X-Vuvov-Device');
    const stepIn = beginHumanStepIn({
      callId: call.id,
      requestId,
      now: Date.now(),
      deviceIds: device ? [device] : [],
      requestedBy: 'owner',
      existing,
      ownerActive: call.participation === 'owner_active',
      callActive: !isTerminalCallStatus(call.status),
      assistantActive: call.assistantJoined === true && call.assistantStatus === 'active',
      contextualInvitation: call.assistance?.requests.find(
        (request) => request.actor === 'owner' && isOpenCallJoin(request),
      ),
    });
    // The same object back means a repeated request: its reports are already under way and must
    // not be scheduled again.
    if (stepIn !== existing) {
      show(account, stepIn);
      for (const [afterMs, status] of deviceReports) {
        setTimeout(() => report(account, stepIn, status), afterMs).unref();
      }
    }
    // Read again, because showing the step-in has replaced the record fetched above.
    return storedCall(account, callId);
  }),
];

function report(
  account: Account,
  { callId, requestId }: HumanStepIn,
  status: StepInInvitationStatus,
) {
  const current = stepInsOf(account).get(callId);
  const call = phoneOf(account).calls.get(callId);
  // Drops reports that come too late: a newer request has taken this one's place, or the call is
  // gone or over.
  if (current?.requestId !== requestId || !call || isTerminalCallStatus(call.status)) return;
  const invitation = current.invitations[0]!;
  const now = Date.now();
  show(
    account,
    now < current.expiresAt
      ? updateStepInInvitation(current, invitation.id, status, undefined, now)
      : expireHumanStepIn(current, now),
  );
}

/** The call tells where its step-in stands: the request while it is open, and the owner's part. */
function show(account: Account, stepIn: HumanStepIn): void {
  stepInsOf(account).set(stepIn.callId, stepIn);
  // The old request is taken off first, so nothing of it remains once the step-in is settled.
  const { takeover, ...call } = storedCall(account, stepIn.callId);
  const { requestId, requestedAt, expiresAt, requestedBy, participation } = stepIn;
  // Settled either way, with the owner on the call or the assistant keeping it, the step-in is no
  // longer open.
  const open = participation !== 'owner_active' && participation !== 'assistant_active';
  phoneOf(account).calls.set(call.id, {
    ...call,
    participation,
    ...(open && { takeover: { requestId, requestedAt, expiresAt, requestedBy } }),
  });
}
