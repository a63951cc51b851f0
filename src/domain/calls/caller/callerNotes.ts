import type { ContactGroups } from '../../contacts/contactGroups';
import type { LiveCallRecord } from '../callRecord';
import { isTerminalCallStatus } from '../callStatuses';
import { defaultOwnerAvailability, type OwnerAvailability } from '../ownerAvailability';
import { decideCallerTrust, parseStirShakenAttestation } from './callerTrust';

/** What the carrier says about a calling number, as the call record keeps it. */
type NumberAttestation = { attestation?: string; validated?: boolean };

export type CallerTrustNote = { tone: 'caution' | 'notice'; title: string; detail?: string };

/** A warning about an incoming caller's number, or what is known of a stranger's. */
export function callerTrustNote({
  direction,
  attestation,
  validated,
  caller,
  earlierCalls,
}: NumberAttestation & {
  direction: LiveCallRecord['direction'];
  /** "contact" for one of the owner's contacts. */
  caller: string;
  /** Absent until the workspace is loaded. */
  earlierCalls?: number;
}): CallerTrustNote | null {
  if (direction !== 'incoming') return null;
  if (attestation === 'invalid' || validated === false) {
    return {
      tone: 'caution',
      title: "Caller ID failed the carrier's check",
      detail: 'The number may not be who it says.',
    };
  }
  if (caller === 'contact') return null;
  const verified = attestation === 'A' ? 'Carrier verified' : undefined;
  const [title, detail] = [
    earlierCalls === undefined ? undefined : historyTitle(earlierCalls),
    verified,
  ].filter((text) => text !== undefined);
  if (!title) return null;
  return { tone: 'notice', title, ...(detail && { detail }) };
}

function historyTitle(earlierCalls: number): string {
  if (earlierCalls === 0) return 'First call from this number';
  if (earlierCalls === 1) return 'Called once before';
  return earlierCalls === 2 ? 'Called twice before' : `Called ${earlierCalls} times before`;
}

export type CallerHistory = { earlierCalls: number; ringsToday: number };

/** How often a number called before the current call, and how often it rang today with it. */
export function callerHistory(
  calls: readonly Pick<
    LiveCallRecord,
    'id' | 'destination' | 'direction' | 'status' | 'createdAt'
  >[],
  query: {
    number: string;
    /** The current call under all its ids. */
    callIds: readonly string[];
    /** When the current call's day began. */
    dayStart: number;
  },
): CallerHistory {
  const earlier = calls.filter(
    (call) =>
      call.destination === query.number &&
      call.direction === 'incoming' &&
      !query.callIds.includes(call.id) &&
      isTerminalCallStatus(call.status),
  );
  const today = earlier.filter((call) => call.createdAt >= query.dayStart);
  return { earlierCalls: earlier.length, ringsToday: today.length + 1 };
}

export function ringsTodayWording(ringsToday: number): string | undefined {
  if (ringsToday < 2) return undefined;
  return ringsToday === 2 ? 'rang you twice today' : `rang you ${ringsToday} times today`;
}

/** Whether the assistant would help this caller now, rather than take a message. */
export function callerHandledWhenAway({
  groups,
  number,
  availability = defaultOwnerAvailability,
  attestation,
  validated,
  now,
}: NumberAttestation & {
  groups?: ContactGroups;
  number?: string;
  availability?: OwnerAvailability;
  now: number;
}): boolean {
  if (!groups) return false;
  const decision = decideCallerTrust({
    callerNumber: number,
    // Only a contact group can have the assistant help its members.
    knownContact: false,
    groups,
    availability,
    attestation: parseStirShakenAttestation(attestation),
    validated,
    now,
  });
  return decision.handling === 'handle';
}
