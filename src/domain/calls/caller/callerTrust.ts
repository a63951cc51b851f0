import {
  type ContactGroups,
  type GroupRule,
  groupsForNumber,
  mergeGroupRules,
} from '../../contacts/contactGroups';
import {
  effectiveAvailabilityState,
  type OwnerAvailability,
  type OwnerAvailabilityState,
} from '../ownerAvailability';

/** The carrier's word for how far it vouches for a calling number, "A" being the most. */
export type StirShakenAttestation = 'A' | 'B' | 'C' | 'invalid';

export function parseStirShakenAttestation(value: unknown): StirShakenAttestation | undefined {
  const text = typeof value === 'string' ? value.trim().toUpperCase() : '';
  if (text === '') return undefined;
  return text === 'A' || text === 'B' || text === 'C' ? text : 'invalid';
}

export type CallerTrustInput = {
  /** In E.164 form. */
  callerNumber?: string;
  knownContact: boolean;
  groups: ContactGroups;
  availability: OwnerAvailability;
  attestation?: StirShakenAttestation;
  /** The carrier's validation flag; only false counts. */
  validated?: boolean;
  now: number;
};

export type CallerTrustDecision = {
  /** Kept on the call record, to show the owner what decided the call. */
  appliedRule: {
    version: 1;
    caller: 'known' | 'unknown';
    group?: { id: string; name: string; rule: GroupRule };
  };
  trust: 'blocked' | 'known_number' | 'trusted' | 'unknown';
  groupIds: string[];
  incoming?: GroupRule['incoming'];
  ringThroughDnd: boolean;
  /** Keys of the brief items that the caller may hear. */
  disclosure: string[];
  /** The assistant helps the caller, or only takes a message. */
  handling: 'handle' | 'intake';
  ownerState: OwnerAvailabilityState;
  identityConfidence: 'none' | 'number' | 'number_attested' | 'number_disputed';
  attestation: StirShakenAttestation | 'absent';
};

/** How far the caller is trusted. The first contact group that holds the number gives the rule. */
export function decideCallerTrust(input: CallerTrustInput): CallerTrustDecision {
  const { callerNumber, availability, attestation, now } = input;
  const groups = groupsForNumber(input.groups, callerNumber);
  const rule = mergeGroupRules(groups.map((group) => group.rule));
  const [group] = groups;
  const known = callerNumber !== undefined && (input.knownContact || rule !== undefined);
  const trust = callerTrust(known, rule);
  const ownerState = effectiveAvailabilityState(availability, now);
  const identityConfidence = known ? numberConfidence(input) : 'none';
  const helped =
    trust === 'trusted' && ownerState !== 'available' && identityConfidence !== 'number_disputed';
  return {
    appliedRule: {
      version: 1,
      caller: known ? 'known' : 'unknown',
      ...(group && rule && { group: { id: group.id, name: group.name, rule } }),
    },
    trust,
    groupIds: groups.map(({ id }) => id),
    ...(rule && { incoming: rule.incoming }),
    // A group may still hold it from before it was screened.
    ringThroughDnd: rule?.incoming === 'ring' && rule.ringThroughDnd,
    disclosure: rule?.disclosure ?? [],
    handling: helped ? 'handle' : 'intake',
    ownerState,
    identityConfidence,
    attestation: attestation ?? 'absent',
  };
}

function callerTrust(known: boolean, rule: GroupRule | undefined): CallerTrustDecision['trust'] {
  if (rule?.incoming === 'blocked') return 'blocked';
  if (!known) return 'unknown';
  return rule?.whenAway === 'handle' ? 'trusted' : 'known_number';
}

function numberConfidence({
  attestation,
  validated,
}: Pick<CallerTrustInput, 'attestation' | 'validated'>): CallerTrustDecision['identityConfidence'] {
  if (attestation === 'invalid' || validated === false) return 'number_disputed';
  return attestation === 'A' ? 'number_attested' : 'number';
}
