/*
 * Stages a call coming in on one of an account's lines. The caller's number is matched against
 * contacts and the devices' screening lists, a trust decision is made from that, and a ringing
 * record is stored under a new id. From the id comes the live call, which gets its time limit and
 * then goes either to the routing or straight to a device that has already answered. The record
 * has to be stored before the limit is set, because the limit is worked out from its creation
 * time.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { defaultCallHardLimitSeconds } from '@/domain/calls/callLimits';
import { LiveCallRecord } from '@/domain/calls/callRecord';
import { decideCallerTrust, parseStirShakenAttestation } from '@/domain/calls/caller/callerTrust';
import { refused } from '@/domain/calls/liveError';
import {
  NumberRedirectHop,
  NumberRedirectReason,
  recordNumberRedirect,
} from '@/domain/calls/numberRedirect';
import { incomingCallMediaPolicy } from '@/domain/calls/outgoing/callMediaPolicy';
import { resolveCallerNumber, resolveContactNumber } from '@/domain/contacts/numberResolution';
import type { Account } from '../../account';
import type { Service } from '../../endpoint';
import { phoneOf } from '../../phone';
import { screeningListsOf } from '../contacts/screening';
import { noteArrivedCall } from '../numbers/forwardingTests';
import { settingsOf } from '../settings';
import { newDevice } from './devices/device';
import { candidatesFor } from './live/audience';
import { endAtLimit } from './live/ending';
import { generation, type LiveCall, liveCallOf, markAnswered } from './live/liveCall';
import { CallPlan } from './live/plan';
import { makeHolder, newSeat } from './live/seats';
import { startRouting } from './routing';
import { ownerTalks } from './talk/conversations';
import { strangerNumber } from './talk/scripts';

export const IncomingCall = CallPlan.omit({ outcome: true }).extend({
  from: z.string().default(strangerNumber),
  lineId: z.string().optional(),
  /** Whether the caller counts as a contact, whatever the contacts say. */
  known: z.boolean().optional(),
  /** Skips the routing: the call has been taken already. */
  answeredBy: z.enum(['assistant', 'another device']).optional(),
  stirShaken: LiveCallRecord.shape.stirShaken,
  numberRedirect: z
    .object({
      from: z.string().optional(),
      reason: NumberRedirectReason.optional(),
      hops: z.array(NumberRedirectHop).optional(),
      incomplete: z.boolean().default(false),
    })
    .optional(),
});
type IncomingCall = z.infer<typeof IncomingCall>;

/** Somebody calls one of the account's lines. */
export function receiveCall(sandbox: Service, account: Account, wish: IncomingCall): LiveCall {
  const { lines, calls, contacts } = phoneOf(account);
  // A lineId that is given has to exist: an unknown one ends in the 404 below and not on another
  // line, and its voice flag is not looked at. Without one, the first line with voice is taken.
  const line = [...lines.values()].find(({ id, voice }) =>
    wish.lineId ? id === wish.lineId : voice,
  );
  if (!line) throw refused(404, 'There is no line to ring.');
  // A number that cannot be resolved for the line's country is kept as it was written, so the call
  // still arrives.
  const from = resolveCallerNumber(wish.from, line.country) ?? wish.from;
  // Saved numbers are resolved for the same country as the caller's, so both sides are compared in
  // resolved form and not as they were typed.
  const contact = [...contacts.values()].find(({ phones }) =>
    phones.some((text) => resolveContactNumber(text, line.country) === from),
  );
  // A number on the list of any device makes the caller known but brings no name, so the record
  // then says "Caller".
  const sharedByDevice = [...screeningListsOf(account).values()].some((list) =>
    list.includes(from),
  );
  const settings = settingsOf(account);
  const { stirShaken } = wish;
  const numberRedirect = wish.numberRedirect && redirectTo(line, wish.numberRedirect);
  noteArrivedCall(account, line, numberRedirect);
  // A given `known` wins over both lookups, also when it is false: a saved contact who calls with
  // `known: false` is judged as unknown.
  const trust = decideCallerTrust({
    callerNumber: from,
    knownContact: wish.known ?? (contact !== undefined || sharedByDevice),
    groups: settings.contactGroups,
    availability: settings.ownerAvailability,
    attestation: parseStirShakenAttestation(stirShaken?.attestation),
    validated: stirShaken?.validated,
    now: Date.now(),
  });
  const id = randomUUID();
  // Without a room the transport and mediaGeneration keys are absent altogether. The media policy
  // is spread last, so its fields win over those above.
  calls.set(id, {
    id,
    provider: 'telnyx',
    ...(wish.room && { transport: 'room', mediaGeneration: generation }),
    lineId: line.id,
    destination: from,
    name: contact?.displayName ?? 'Caller',
    direction: 'incoming',
    mode: 'direct',
    status: 'ringing',
    createdAt: Date.now(),
    durationSeconds: 0,
    maxDurationSeconds: defaultCallHardLimitSeconds,
    summary: '',
    transcript: '',
    incomingRule: trust.appliedRule,
    stirShaken,
    numberRedirect,
    ...incomingCallMediaPolicy(settings.callRecording, from),
  });
  const live = liveCallOf({ sandbox, account }, id, wish);
  // Set before the branch, so that the limit holds for routed calls and for those taken elsewhere.
  endAtLimit(live);
  if (wish.answeredBy === 'another device') answerElsewhere(live);
  else startRouting(live, trust, wish.answeredBy === 'assistant');
  return live;
}

function redirectTo(
  line: { number: string; country: string },
  redirect: NonNullable<IncomingCall['numberRedirect']>,
) {
  const { from, reason } = redirect;
  // Hops that are given win, even as an empty list. Otherwise a lone `from` becomes one
  // 'diversion' hop with the given reason, and without `from` the list is empty.
  const hops =
    redirect.hops ?? (from ? [{ number: from, source: 'diversion' as const, reason }] : []);
  const evidence = { ...redirect, hops };
  return recordNumberRedirect({ lineNumber: line.number, lineCountry: line.country, evidence });
}

/** A device that is not there has the call, from which it can be moved. */
function answerElsewhere(live: LiveCall): void {
  // The account itself stands in when nobody is a candidate, so there is somebody to own the
  // device.
  const person = candidatesFor(live)[0]?.person ?? live.account;
  const device = newDevice(person, 'another-device', 'Tablet');
  // No device will ever report that it has connected, so the seat starts out connected and its
  // callback has nothing to do.
  const seat = { ...newSeat(live, device, { onConnected() {} }), connected: true };
  live.seats.set(device, seat);
  makeHolder(live, seat);
  markAnswered(live, { kind: 'device', generation });
  ownerTalks(live);
}
