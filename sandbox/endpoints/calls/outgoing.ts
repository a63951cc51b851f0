/*
 * Plays out calls that leave an account, through two entries: a room port, whose dispatch lets
 * either the assistant or the owner place the call, and a carrier placement for an assistant
 * without a room. Both bind the waiting plan to a live call and set its time limit before anything
 * is dialled. The dialling itself ends in a shared step that turns the plan's outcome into timers.
 * An owner on a device is the exception in order: dispatch leaves that call waiting, and the dial
 * starts from seatCaller once the seat connects. The per-account wishes are the state that the
 * switches write and these calls read.
 */
import {
  type AssistantCallPurpose,
  authorizeAssistantCallPurpose,
} from '@/domain/calls/assistant/assistantCallPurpose';
import { failedOutcome } from '@/domain/calls/outgoing/carrierDispatch';
import type { CallRoomPort, CarrierReceipt } from '@/domain/calls/outgoing/livePhonePorts';
import type { CallRoomOwner } from '@/domain/calls/rooms/roomAnswer';
import { allowCallRoomOutboundDial } from '@/domain/calls/rooms/roomDialing';
import { callOutcomeDueAt } from '@/domain/calls/settlement/callOutcome';
import { settleCall } from '@/domain/calls/settlement/callSettlement';
import { type Account, perAccount } from '../../account';
import type { Service } from '../../endpoint';
import { withLedger } from '../../limits';
import type { Device } from './devices/device';
import { askForOwner } from './joins';
import { endAtLimit, endByCarrier, endCall } from './live/ending';
import {
  after,
  at,
  change,
  generation,
  hasEnded,
  type LiveCall,
  liveCallOf,
  markAnswered,
  recordOf,
  type Seat,
} from './live/liveCall';
import type { CallPlan } from './live/plan';
import { giveSeat, makeHolder, newSeat } from './live/seats';
import { type CellAnswer, ringCell } from './ownerCell';
import {
  assistantAnswers,
  assistantCarriesOn,
  assistantOpens,
  ownerTalks,
} from './talk/conversations';

/** What becomes of a call that the owner or the assistant places. */

const assistantStartMs = 1000;
const farRingMs = 3000;
const unansweredMs = 8000;

/** What the switches have said about the account's next calls. */
export const wishesOf = perAccount(
  (): { next?: CallPlan; purpose: AssistantCallPurpose | 'unavailable'; cell: CellAnswer } => ({
    purpose: 'non_promotional',
    cell: 'person',
  }),
);

export function roomPortOf(sandbox: Service, account: Account): CallRoomPort {
  return {
    reserve: (call) => ({ ...call, transport: 'room', mediaGeneration: generation }),
    async dispatch({ id, mode, ownerDelivery }) {
      const live = begin(sandbox, account, id);
      if (mode === 'delegate') {
        // Awaited before any reservation, so a rejection leaves dispatch with no assistant time
        // held and nothing dialled.
        await checkPurpose(live);
        reserveAssistant(live);
      }
      // In a room the missing answer is written into the record and dispatch still returns it;
      // placeOnCarrier throws for the same plan.
      if (live.plan.outcome === 'uncertain') {
        change(live, failedOutcome(new Error('The carrier did not answer.')));
      } else if (mode === 'delegate') {
        change(live, { status: 'connecting' });
        assistantDials(live);
      } else if (ownerDelivery) {
        // The final true tells the outbound guard that the owner joined by cell, since no device
        // seat connects on this path.
        ringCell(live, wishesOf(account).cell, () => ownerDials(live, { kind: 'cell' }, true));
      }
      // Matters for an owner on a device: the other branches move the call's status on, and the
      // deadline is set only while it is 'awaiting-client'.
      settleIfNothingComes(live);
      return recordOf(live);
    },
  };
}

/** An assistant call that runs on a carrier leg of its own, without a room. */
export function placeOnCarrier(sandbox: Service, account: Account, id: string): CarrierReceipt {
  const live = begin(sandbox, account, id);
  reserveAssistant(live);
  if (live.plan.outcome === 'uncertain') throw new Error('The carrier did not answer.');
  assistantDials(live);
  return { sid: `sandbox-${id}`, status: 'queued' };
}

function begin(sandbox: Service, account: Account, id: string): LiveCall {
  const wishes = wishesOf(account);
  const live = liveCallOf({ sandbox, account }, id, wishes.next);
  // A plan serves one call. Without this reset the following call would repeat it, whereas purpose
  // and cell stay as set until a switch changes them.
  wishes.next = undefined;
  endAtLimit(live);
  return live;
}

function checkPurpose(live: LiveCall): Promise<void> {
  const classify = async () => {
    const { purpose } = wishesOf(live.account);
    if (purpose === 'unavailable') throw new Error('The classifier is down.');
    return purpose;
  };
  // The second argument lets the check find out whether the call ended while the classifier was
  // being awaited.
  return authorizeAssistantCallPurpose(classify, () => !hasEnded(live));
}

/** The call lasts as long as the day's assistant time allows, and is charged however it ends. */
function reserveAssistant(live: LiveCall): void {
  const wantedMs = recordOf(live).maxDurationSeconds * 1000;
  const grant = withLedger(live.sandbox, live.account, (ledger) =>
    ledger.reserveAssistant(live.id, wantedMs),
  );
  // Rounds down so that the call never outlasts its grant: 90,500 ms becomes 90 seconds. The limit
  // is set again below because begin set it from the duration before this change.
  change(live, { maxDurationSeconds: Math.floor(grant.maximumDurationMs / 1000) });
  endAtLimit(live);
  live.atEnd.add(() =>
    withLedger(live.sandbox, live.account, (ledger) => ledger.assistantStopped(live.id)),
  );
}

function settleIfNothingComes(live: LiveCall): void {
  const waiting = recordOf(live);
  const dueAt = callOutcomeDueAt(waiting, undefined);
  if (waiting.status !== 'awaiting-client' || dueAt === undefined) return;
  at(live, dueAt, () => {
    const call = recordOf(live);
    // The timer is not cancelled when the call moves on, so a changed status means that someone
    // came and there is nothing to settle.
    if (call.status !== waiting.status) return;
    endCall(live, { status: settleCall(call, 'device-never-joined').status });
  });
}

/** The other side is dialled only once the owner's phone is in the room. */
export function seatCaller(live: LiveCall, device: Device): Seat {
  const seat = newSeat(live, device, {
    onConnected() {
      makeHolder(live, seat);
      // A first connection starts the dial, while one made during the conversation lets the owner
      // talk at once. In another status, such as 'ringing', the seat just becomes the holder and
      // the dial under way carries on.
      if (recordOf(live).status === 'awaiting-client')
        ownerDials(live, { kind: 'device', generation });
      else if (recordOf(live).status === 'in-progress') ownerTalks(live);
    },
  });
  return giveSeat(live, seat);
}

function ownerDials(live: LiveCall, owner: CallRoomOwner, cellJoined = false): void {
  allowCallRoomOutboundDial(recordOf(live), cellJoined);
  dial(live, () => {
    markAnswered(live, owner);
    ownerTalks(live);
  });
}

function assistantDials(live: LiveCall): void {
  after(live, assistantStartMs, () => {
    // Another party may have brought the call into progress during the 1,000 ms before this runs;
    // dialling then would put it back to 'ringing'.
    if (recordOf(live).status === 'in-progress') return;
    change(live, { assistantStatus: 'joining' });
    dial(live, () => {
      // The ledger hears of the start at the answer, not at the dial, so the ringing comes before
      // the assistant's time.
      withLedger(live.sandbox, live.account, (ledger) => ledger.assistantStarted(live.id));
      assistantAnswers(live);
      assistantOpens(live, () => (live.plan.ask ? askForOwner(live) : assistantCarriesOn(live)));
    });
  });
}

/**
 * Busy ends the call after 3,000 ms, and an answer arrives after the same wait. No answer ends it
 * after 8,000 ms, unless the plan holds, in which case no timer is set here and it rings until
 * something else ends it. For an assistant the answer falls 4,000 ms after dispatch: 1,000 to
 * start and 3,000 to ring.
 */
function dial(live: LiveCall, onAnswer: () => void): void {
  const { outcome, hold } = live.plan;
  change(live, { status: 'ringing' });
  if (outcome === 'busy') after(live, farRingMs, () => endByCarrier(live, 'user_busy'));
  else if (outcome !== 'no-answer') after(live, farRingMs, onAnswer);
  else if (!hold) after(live, unansweredMs, () => endByCarrier(live, 'no_answer'));
}
