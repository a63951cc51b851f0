/*
 * Gathers the endpoints and the switches for calls into two lists and adds the endpoint that
 * creates a call. That endpoint settles whether a room port is needed and leaves the rest to the
 * account's live phone.
 */
import { isPlainObject } from '@/domain/base/plainObject';
import { post } from '../../endpoint';
import { livePhoneOf } from '../../livePhone';
import { assistantReplyEndpoints } from './assistantReplies';
import { callCapabilityEndpoints } from './callCapabilities';
import { controlEndpoints } from './controls';
import { lineSwitches } from './devices/line';
import { registrationEndpoints } from './devices/registration';
import { joinEndpoints } from './joins';
import { moveEndpoints } from './moves';
import { roomPortOf, wishesOf } from './outgoing';
import { playSwitches } from './switches';
import { takeoverEndpoints } from './takeovers';

export const callEndpoints = [
  post('/v1/calls', ({ sandbox, account, body }) => {
    // A phone enters a call only through its room, so only the assistant can do without one.
    const hasBrief = isPlainObject(body) && body.objective !== undefined;
    // Both conditions must hold. An objective with no next wish, or with a wish that leaves `room`
    // unset, still gets a room port, and so does a body without an objective when `room` is false.
    const onCarrier = hasBrief && wishesOf(account).next?.room === false;
    const rooms = onCarrier ? undefined : roomPortOf(sandbox, account);
    return livePhoneOf(sandbox, account, rooms).createCall(body);
  }),
  ...assistantReplyEndpoints,
  ...callCapabilityEndpoints,
  ...controlEndpoints,
  ...joinEndpoints,
  ...moveEndpoints,
  ...registrationEndpoints,
  ...takeoverEndpoints,
];

export const callSwitches = [...lineSwitches, ...playSwitches];
