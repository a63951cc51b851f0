/*
 * Decides whether a call may dial out and which telephone leg gets a keypad digit. Neither
 * function dials or sends anything; a refusal is thrown.
 */
import type { LiveCallRecord } from '../callRecord';
import { type CallRoomLeg, roomRefusal } from './callRoom';

export function allowCallRoomOutboundDial(
  call: Pick<LiveCallRecord, 'ownerDelivery' | 'direction' | 'numberRedirect'>,
  cellJoined = false,
): void {
  if (call.ownerDelivery === 'cellular' && !cellJoined) {
    throw roomRefusal('forbidden', 409, 'Your cell has not joined this call.');
  }
  // A call without a redirect record yields two undefined flags and passes.
  const { loopDetected, incomplete } = call.numberRedirect ?? {};
  if (call.direction === 'incoming' && (loopDetected || incomplete)) {
    throw roomRefusal(
      'forbidden',
      403,
      'This redirected call cannot be forwarded again. You can still answer in Zandle.',
    );
  }
}

/** The telephone that hears a keypad digit. */
export function selectCallRoomDtmfLeg(input: {
  digit: string;
  legs: readonly CallRoomLeg[];
  legId?: string;
}): CallRoomLeg {
  const { digit, legId } = input;
  // Exactly one character: "12" and a lower-case "a" are both refused.
  if (!/^[0-9*#A-D]$/.test(digit)) throw roomRefusal('invalid', 400, 'Enter one keypad digit.');
  const phones = input.legs.filter(
    ({ kind, status }) => kind === 'pstn' && (status === 'active' || status === 'ringing'),
  );
  // `another` is set when more than one telephone fits, so an ambiguous choice fails just as an
  // empty one does.
  const [leg, another] = legId === undefined ? phones : phones.filter(({ id }) => id === legId);
  if (!leg || another) {
    throw roomRefusal('invalid', 409, 'Choose an active phone participant for the keypad.');
  }
  return leg;
}
