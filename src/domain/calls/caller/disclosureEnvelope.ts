// Only a service runs this, never the app.

import {
  type BriefItem,
  defaultPublicLine,
  effectiveAvailabilityState,
  type OwnerAvailability,
} from '../ownerAvailability';
import type { AssistantCallerContext } from './assistantCallerContext';
import type { CallerTrustDecision } from './callerTrust';

/** What the assistant may say to this caller. */
export type DisclosureEnvelope = {
  /** Screened for the owner, asked for a message, or helped. */
  audience: 'screening' | 'intake' | 'handle';
  publicLine: string;
  ownerName?: string;
  caller?: AssistantCallerContext;
  allowedItems: BriefItem[];
};

export function buildDisclosureEnvelope(input: {
  availability: OwnerAvailability;
  now: number;
  /** The assistant is screening the call for the owner. */
  screening?: boolean;
  decision: Pick<CallerTrustDecision, 'handling' | 'disclosure'>;
  caller?: AssistantCallerContext;
}): DisclosureEnvelope {
  const { availability, now, screening, decision, caller } = input;
  const away = effectiveAvailabilityState(availability, now) !== 'available';
  const helped = decision.handling === 'handle' && away && caller?.known !== false;
  const audience = screening ? 'screening' : helped ? 'handle' : 'intake';
  const ownerName = availability.nameForCallers.trim();
  return {
    audience,
    publicLine: (away && availability.publicLine.trim()) || defaultPublicLine,
    ...(ownerName && { ownerName }),
    ...(caller && { caller }),
    allowedItems:
      audience === 'handle'
        ? availability.briefItems
            .filter(({ key }) => decision.disclosure.includes(key))
            .map(({ key, label, text }) => ({ key, label, text }))
        : [],
  };
}

export function allowedBriefItem(
  envelope: Pick<DisclosureEnvelope, 'allowedItems'>,
  key: string,
): BriefItem | undefined {
  return envelope.allowedItems.find((item) => item.key === key);
}

/** Only a caller who is being helped may be met with what the owner's contacts say about them. */
export function envelopeAllowsContactHints(
  envelope: Pick<DisclosureEnvelope, 'audience'>,
): boolean {
  return envelope.audience === 'handle';
}
