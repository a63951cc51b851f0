/*
 * Simulates the owner's cell joining a call they place through it. ringCell prepares an attempt,
 * then feeds timed events to a domain state machine and carries out the commands that come back,
 * some of which report further events at once. The chain ends either in the owner's audio being
 * recorded and onJoined being called, or in the call ending as 'no-answer'. The current attempt
 * lives in the closure, so events must pass through report to see the latest state.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { LiveError } from '@/domain/calls/liveError';
import {
  advanceCellularOwnerAttempt,
  type CellularOwnerAttemptEvent,
  type CellularOwnerCommand,
} from '@/domain/calls/owner-cell/advanceCellularOwnerAttempt';
import {
  type CellularOwnerAttempt,
  CellularOwnerBridgeRejected,
  prepareCellularOwnerAttempt,
} from '@/domain/calls/owner-cell/cellularOwnerAttempt';
import { forwardingRingSecondsFor } from '@/domain/numbers/lines/redirectedNumber';
import { cellForwardingOf } from '../numbers/cellNumber';
import { forwardedNumbersOf } from '../numbers/forwardingTests';
import { endCall } from './live/ending';
import { after, at, change, generation, type LiveCall, recordOf } from './live/liveCall';

/** Who picks up the owner's cell. */
export const CellAnswer = z.enum(['person', 'machine', 'none']);
export type CellAnswer = z.infer<typeof CellAnswer>;

const pickUpMs = 2000;
const analysisMs = 1000;

/** Rings the owner's cell for a call they place through it. Refuses when it may not be rung. */
export function ringCell(live: LiveCall, answer: CellAnswer, onJoined: () => void): void {
  // Prepared before the record changes, so a refusal throws while the call's status is still
  // untouched.
  let attempt = prepare(live);
  const leg = { identity: `cell_${attempt.id}`, sid: 'private' };

  const commands: Record<CellularOwnerCommand, () => void> = {
    transfer: () => report({ type: 'private-participant', ...leg, at: Date.now() }),
    // The same identity appears under a second sid, with sourceSid naming the private leg it came
    // from, so the move can be tied to the leg that was answered.
    move: () => report({ type: 'joined', ...leg, sid: 'room', sourceSid: leg.sid, at: Date.now() }),
    'welcome-and-stop': () => {
      change(live, { ownerAudio: { kind: 'cell', label: 'your cell', connectedAt: Date.now() } });
      onJoined();
    },
    hangup: () =>
      endCall(live, { status: 'no-answer', ownerTransferFailure: 'owner-not-reachable' }),
  };

  function report(event: CellularOwnerAttemptEvent): void {
    const step = advanceCellularOwnerAttempt(attempt, event, true);
    // Stored before the commands run, because transfer and move call report again from inside the
    // loop and must build on this step, not on the one before.
    attempt = step.attempt;
    for (const command of step.commands) commands[command]();
  }

  change(live, { status: 'connecting' });
  // Nothing cancels this sweep, so it also reaches an attempt that has long joined. For 'none' it
  // is the sole event, which leaves the ring's expiry to decide the call.
  at(live, attempt.ringExpiresAt, () => report({ type: 'sweep', at: Date.now() }));
  if (answer === 'none') return;
  const result = answer === 'person' ? 'human_residence' : 'machine';
  after(live, pickUpMs, () => report({ type: 'answered', at: Date.now() }));
  // The verdict on who picked up follows the answer by 1,000 ms, so it comes 3,000 ms after the
  // ring begins.
  after(live, pickUpMs + analysisMs, () => report({ type: 'amd', result, at: Date.now() }));
}

function prepare(live: LiveCall): CellularOwnerAttempt {
  const { account, room } = live;
  const { lineId, destination, maxDurationSeconds } = recordOf(live);
  const forwarding = cellForwardingOf(account);
  // A missing number, like a missing room below, goes in as an empty string and is left for the
  // preparation to judge.
  const cellNumber = forwarding.settings.destination?.number ?? '';
  try {
    return prepareCellularOwnerAttempt({
      ...forwarding,
      id: randomUUID(),
      callId: live.id,
      ownerAccountId: account.id,
      lineId,
      fromNumber: destination,
      generation,
      mediaBindingId: room?.mediaBindingId ?? '',
      roomName: room?.roomName ?? '',
      roomSid: room?.roomSid ?? '',
      maxDurationSeconds,
      authorized: true,
      ownerShouldJoin: true,
      noAnswerSeconds: forwardingRingSecondsFor(forwardedNumbersOf(account), cellNumber),
      now: Date.now(),
    });
  } catch (refusal) {
    if (!(refusal instanceof CellularOwnerBridgeRejected)) throw refusal;
    // Any other error would be reworded as a carrier's whose outcome is unknown.
    throw new LiveError({ status: 409, unsent: true, message: refusal.message });
  }
}
