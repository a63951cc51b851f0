/*
 * Takes an invitation from being offered, through connecting, listening and introducing, to a
 * person who has the call, or to one who declined or withdrew. Its state is kept in the call
 * record's assistance and is read anew at each step, while the Invitation passed around holds just
 * the keys to find it. An answer from the app or a phone that is picked up sets the intent and
 * leads to a seat, whose callbacks then drive the later steps. Whichever way an invitation fails,
 * it ends in turnDown, which gives the call back to the assistant.
 */
import { z } from 'zod';
import {
  type CallAssistance,
  type CallJoinRequest,
  type CallJoinRequestStatus,
  endCallAssistance,
  isOpenCallJoin,
  offerCallJoin,
  setCallJoinIntent,
  transitionCallJoin,
} from '@/domain/calls/joining/callAssistance';
import { selectCallCandidate } from '@/domain/calls/joining/callCandidate';
import { refused } from '@/domain/calls/liveError';
import { accept } from '../../accept';
import type { Account } from '../../account';
import { type Call, post } from '../../endpoint';
import { askingDevice } from './devices/askingDevice';
import type { Device } from './devices/device';
import { actorOf, candidatesFor, tiersOf } from './live/audience';
import { leaveSeat } from './live/leaving';
import {
  after,
  change,
  type LiveCall,
  liveCallOf,
  recordOf,
  type Seat,
  shown,
} from './live/liveCall';
import { ringDevices } from './live/ringing';
import { admissionOf, dismiss, giveSeat, newSeat } from './live/seats';
import { assistantCarriesOn, nameForCallers, ownerTakesOver, storyOf } from './talk/conversations';
import { asides } from './talk/scripts';
import { play } from './talk/speech';

/** The assistant invites a person into its call, who listens or is introduced once connected. */

const introductionMs = 2000;

const JoinAnswer = z.object({
  callId: z.string(),
  requestId: z.string(),
  action: z.enum(['join', 'listen', 'decline', 'handle', 'leave']),
  revision: z.number().optional(),
});

/**
 * The record knows a person by actor and the seats know them by account, so both are carried along
 * with the id.
 */
type Invitation = Pick<CallJoinRequest, 'id' | 'actor'> & { live: LiveCall; person: Account };

/** Calls in which the assistant asks only once: afterwards the owner can still take over. */
const askedOnce = new WeakSet<LiveCall>();

export const joinEndpoints = [
  post('/v1/calls/join', (call) => {
    const answer = accept(JoinAnswer, call.body, 'Choose how to answer this call.');
    const live = liveCallOf(call, answer.callId);
    // The actor comes from whoever sent the request and not from the body, so requestOf finds only
    // an invitation made to that person.
    const { actor } = actorOf(live, call.actor);
    const invitation = { live, id: answer.requestId, actor, person: call.actor };
    const { action } = answer;
    if (action === 'join' || action === 'listen') {
      // The intent is stored first because follow may introduce a listener at once, which depends
      // on joinOnConnect.
      intend(invitation, action === 'join', answer.revision);
      follow(invitation, call);
    } else {
      // 'decline' and 'handle' count as declining, while 'leave' only withdraws.
      turnDown(invitation, action !== 'leave');
    }
    return shown(live);
  }),
];

/** The assistant asks by itself, and carries on when there is nobody to ask. */
export function askForOwner(live: LiveCall, reason = storyOf(live).reason): void {
  // Stricter than invite, which falls back to the first candidate when none is chosen for the
  // reason.
  if (!candidateFor(live, reason)) return assistantCarriesOn(live);
  askedOnce.add(live);
  invite(live, reason);
}

export function invite(live: LiveCall, reason: string, rings = true): void {
  const candidate = candidateFor(live, reason) ?? candidatesFor(live)[0];
  if (!candidate) throw refused(409, 'Nobody can take calls on this line.');
  const { assistance, createdAt, maxDurationSeconds } = recordOf(live);
  const state = assistance ?? { callId: live.id, revision: 0, phase: 'assistant', requests: [] };
  // Closed requests stay in the list, so ids are not reused: with one declined request the next id
  // is 'invitation-2'.
  const id = `invitation-${state.requests.length + 1}`;
  // The offer can last as long as the call may. In milliseconds, a call created at 1,000,000 with
  // a limit of 600 seconds gives 1,600,000.
  const until = createdAt + maxDurationSeconds * 1000;
  change(live, {
    assistance: offerCallJoin({ state, candidate, id, reason, now: Date.now(), until }),
  });
  play(live, [asides.asking(nameForCallers(live))]);
  if (rings) ring({ live, id, actor: candidate.actor, person: candidate.person });
}

function candidateFor(live: LiveCall, reason: string) {
  const candidates = candidatesFor(live);
  const chosen = selectCallCandidate({ candidates, previous: [], reason, preferred: 'owner' });
  // The selection is typed without the person, so the chosen object is found again by identity in
  // the array it was picked from.
  return candidates.find((candidate) => candidate === chosen);
}

function ring(invitation: Invitation): void {
  const { live, person } = invitation;
  ringDevices(live, {
    tiers: tiersOf([person]),
    // A ring that nobody answers counts as declining.
    onMissed: () => turnDown(invitation, true),
    onAnswer(device) {
      // Picking up means joining, unless the app has just said what its person wants.
      if (requestOf(invitation)?.status === 'offered') {
        intend(invitation, true);
        move(invitation, 'connecting');
      }
      return admissionOf(seatGuest(invitation, device));
    },
  });
}

/** A room call is entered with an admission; for any other the app answers the phone's ring. */
function follow(invitation: Invitation, call: Call): void {
  const { live } = invitation;
  const status = requestOf(invitation)?.status;
  // Somebody who is already listening needs no new seat. They are introduced if they now want to
  // join, and otherwise nothing happens.
  if (status === 'listening') introduce(invitation);
  // An answer that is repeated while the device is connecting stops here, so no second seat is
  // made.
  if (status !== 'offered') return;
  const device = askingDevice(call);
  // This has to come before the phone is answered. Once the request is no longer 'offered',
  // onAnswer keeps the intent as it is, where it would otherwise turn a 'listen' into a join.
  move(invitation, 'connecting');
  if (live.room) {
    live.stopRing?.();
    seatGuest(invitation, device);
  } else if (!live.stopRing) {
    // Nothing is ringing yet, for instance because the invitation was made with `rings` false. A
    // ring that is under way is left for the phone to answer.
    ring(invitation);
  }
}

function seatGuest(invitation: Invitation, device: Device): Seat {
  const { live, id } = invitation;
  const seat = newSeat(live, device, {
    joinRequestId: id,
    onConnected() {
      // Those who want to speak pass through 'listening' too, and introduce then takes them
      // further in the same step.
      move(invitation, 'listening');
      introduce(invitation);
    },
    onGone: () => turnDown(invitation, false),
  });
  return giveSeat(live, seat);
}

function introduce(invitation: Invitation): void {
  const { live } = invitation;
  if (!requestOf(invitation)?.joinOnConnect) return;
  move(invitation, 'introducing');
  play(live, [asides.introducing(nameForCallers(live))]);
  after(live, introductionMs, () => {
    // The seat is looked up after the introduction, since the person may have gone during those
    // two seconds. The owner then does not take over.
    const seat = seatOf(invitation);
    if (!seat) return;
    move(invitation, 'active');
    ownerTakesOver(live, seat);
  });
}

function turnDown(invitation: Invitation, declines: boolean): void {
  const { live } = invitation;
  const request = requestOf(invitation);
  const seat = seatOf(invitation);
  // Somebody who already has the call is past the invitation, so leaving is settled through their
  // seat.
  if (seat && live.holder === seat) return leaveSeat(live, seat);
  // A request that is closed already is left alone, so the assistant is not sent back to the call
  // a second time.
  if (request && !isOpenCallJoin(request)) return;
  // Declining is possible only before connecting: 'handle' from somebody who is already listening
  // gives 'withdrawn'.
  move(invitation, declines && request?.status === 'offered' ? 'declined' : 'withdrawn');
  live.stopRing?.();
  if (seat) dismiss(live, seat);
  // The state is read again after the move above, so the ended assistance keeps the request's new
  // status.
  if (askedOnce.has(live)) change(live, { assistance: endCallAssistance(assistanceOf(live)) });
  assistantCarriesOn(live);
}

function intend({ live, id, actor }: Invitation, speak: boolean, seen?: number): void {
  const state = assistanceOf(live);
  // An app sends the revision it last saw, and an outdated one is refused. A phone that is picked
  // up sends none and goes by the current state.
  const revision = seen ?? state.revision;
  change(live, {
    assistance: setCallJoinIntent({ state, id, actor, speak, revision, now: Date.now() }),
  });
}

function move({ live, id, actor }: Invitation, status: CallJoinRequestStatus): void {
  const state = assistanceOf(live);
  change(live, { assistance: transitionCallJoin({ state, id, actor, status, now: Date.now() }) });
}

/**
 * Throws when the call has no assistance, so an answer to a call that never had an invitation gets
 * a 409 whatever its action.
 */
function assistanceOf(live: LiveCall): CallAssistance {
  const { assistance } = recordOf(live);
  if (!assistance) throw refused(409, 'Nobody is invited.');
  return assistance;
}

function requestOf({ live, id, actor }: Invitation): CallJoinRequest | undefined {
  return assistanceOf(live).requests.find((one) => one.id === id && one.actor === actor);
}

function seatOf({ live, id, person }: Invitation): Seat | undefined {
  return [...live.seats.values()].find(
    ({ joinRequestId, device }) => joinRequestId === id && device.person === person,
  );
}
