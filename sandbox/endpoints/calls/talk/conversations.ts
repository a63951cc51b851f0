import { callerHandledWhenAway } from '@/domain/calls/caller/callerNotes';
import { buildDisclosureEnvelope } from '@/domain/calls/caller/disclosureEnvelope';
import { formatVizezNumber } from '@/domain/calls/numberFormatting';
import { effectiveAvailabilityState } from '@/domain/calls/ownerAvailability';
import { callRecordingEnabled } from '@/domain/calls/recording/callRecording';
import { phoneOf } from '../../../phone';
import { settingsOf } from '../../settings';
import { sharedStateOf } from '../../workspaces/document';
import { endByCarrier } from '../live/ending';
import {
  after,
  assistantIsOn,
  at,
  change,
  type LiveCall,
  markAnswered,
  recordOf,
  type Seat,
} from '../live/liveCall';
import { dismiss, makeHolder } from '../live/seats';
import {
  contactStory,
  leaving,
  outgoingStory,
  type Story,
  strangerNumber,
  strangerStory,
  type Turn,
} from './scripts';
import { play } from './speech';

/** Who talks to the other side, and what is said from then on. */

/** The other side stays at least this long after the answer, and after the owner came. */
const conversationMs = 30_000;

/** An owner who keeps their name private goes by the number that the others know. */
export function nameForCallers(live: LiveCall): string {
  const { account } = live;
  const line = phoneOf(account).lines.get(recordOf(live).lineId);
  const number = line && formatVizezNumber(line.number, line.country);
  const sharedName = sharedStateOf(account) && account.name;
  return settingsOf(account).ownerAvailability.nameForCallers || sharedName || number || '';
}

export function storyOf(live: LiveCall): Story {
  const call = recordOf(live);
  const { direction, objective = '', incomingRule, name, destination } = call;
  const owner = nameForCallers(live);
  if (direction === 'outgoing') return outgoingStory(owner, objective, callRecordingEnabled(call));
  const excuses = excusesOf(live, owner);
  // Dana stays Dana once she is among the contacts.
  if (incomingRule?.caller !== 'known' || destination === strangerNumber)
    return strangerStory(owner, excuses);
  return contactStory(owner, name === 'Caller' ? 'Sam' : firstName(name), excuses);
}

/** Why nobody comes to the phone. While the owner is busy or away, their settings give the words. */
function excusesOf(live: LiveCall, owner: string): string[] {
  const { ownerAvailability: availability, contactGroups: groups } = settingsOf(live.account);
  const { destination: number, incomingRule, stirShaken } = recordOf(live);
  const now = Date.now();
  if (effectiveAvailabilityState(availability, now) === 'available')
    return [`${owner} can’t pick up just now.`];
  const helped = callerHandledWhenAway({ groups, availability, number, ...stirShaken, now });
  const { publicLine, allowedItems } = buildDisclosureEnvelope({
    availability,
    now,
    decision: {
      handling: helped ? 'handle' : 'intake',
      disclosure: incomingRule?.group?.rule.disclosure ?? [],
    },
  });
  return [publicLine, ...allowedItems.map(({ text }) => text)];
}

function firstName(name: string): string {
  return name.split(' ')[0] || name;
}

const assistantOn = {
  mode: 'delegate',
  assistantJoined: true,
  assistantStatus: 'active',
  participation: 'assistant_active',
} as const;

export function assistantAnswers(live: LiveCall): void {
  change(live, assistantOn);
  markAnswered(live, { kind: 'assistant' });
}

/** The assistant finds out what the call is about, unless it knows. */
export function assistantOpens(live: LiveCall, then: () => void): void {
  play(live, live.introduced ? [] : storyOf(live).opening, () => {
    live.introduced = true;
    then();
  });
}

/** Nobody else is coming: the assistant sees the call through. */
export function assistantCarriesOn(live: LiveCall): void {
  if (!assistantIsOn(live)) change(live, assistantOn);
  assistantOpens(live, () => talkToTheEnd(live, storyOf(live).alone, recordOf(live).answeredAt));
}

/** The other side is to call back later, and hangs up once they have heard it. */
export function callerLeaves(live: LiveCall, afterMs: number): void {
  live.stopRing?.();
  live.stopTalk?.();
  live.stopTalk = after(live, afterMs, () =>
    play(live, [leaving], () => {
      if (!live.plan.hold) endByCarrier(live);
    }),
  );
}

/** The owner is on the call by themselves, from its start. */
export function ownerTalks(live: LiveCall): void {
  const { greeting, together } = storyOf(live);
  talkToTheEnd(live, [...greeting, ...together]);
}

/** The owner's device takes the assistant's place. */
export function ownerTakesOver(live: LiveCall, seat: Seat): void {
  live.stopRing?.();
  live.routing &&= { callId: live.id, phase: 'active' };
  makeHolder(live, seat);
  for (const other of live.seats.values()) {
    if (other === seat) continue;
    other.onGone = undefined;
    dismiss(live, other);
  }
  live.takeover = undefined;
  change(live, {
    participation: 'owner_active',
    assistantJoined: false,
    assistantStatus: 'off',
    takeover: undefined,
    // An invitation that the owner did not follow says nothing about who may end the call.
    ...(!seat.joinRequestId && { assistance: undefined }),
  });
  const { greeting, together } = storyOf(live);
  talkToTheEnd(live, live.introduced ? together : [...greeting, ...together]);
}

/** After the last word the other side hangs up. */
function talkToTheEnd(live: LiveCall, turns: readonly Turn[], since = Date.now()): void {
  play(live, turns, () => {
    if (live.plan.hold) return;
    live.stopTalk = at(live, since + conversationMs, () => endByCarrier(live));
  });
}
