/*
 * Turns contact and line records into the short texts of a contact's card. The functions keep no
 * state: they trim or compare parts, leave out what would be empty or said twice, and return
 * undefined where there is nothing to tell. The two source patterns are shared, so that a
 * contact's provenance and the note about copies agree.
 */
import type { OwnerContactReplica, WorkspaceLine } from '@/domain';
import { compactLineIdentity, joinPresent } from '@/presentation';
import type { CardNumber } from './contactCard';

export const sharedNumberNote =
  "This number is saved for more than one contact. Calls and follow-ups here belong to the number, so who called isn't confirmed.";

export const assistantLanguages = [
  { id: 'default', label: 'Assistant default' },
  { id: 'en', label: 'English' },
  { id: 'ur', label: 'Urdu' },
  { id: 'pl', label: 'Polish' },
  { id: 'zh', label: 'Mandarin Chinese' },
] as const;

export function contactSubtitle(contact: OwnerContactReplica, separator: string): string {
  // The set drops a repeated part after trimming: " Vet" and "Vet " give a single "Vet".
  const parts = new Set([contact.relationship?.trim(), contact.organization?.trim()]);
  return joinPresent([...parts], separator);
}

/**
 * Anchored at both ends, so an empty source or a bare "Phone" is silent, but a longer text that
 * begins with it is shown.
 */
const saysNothing = /^(vizez|phone)?$/i;
/**
 * Such a source already reads as a phrase and stays as it is, where "Google" becomes "From
 * Google".
 */
const isSentence = /^added\b/i;

export function contactProvenance(source: string): string | undefined {
  const text = source.trim();
  if (saysNothing.test(text)) return undefined;
  return isSentence.test(text) ? text : `From ${text}`;
}

export function contactOrigin(contact: OwnerContactReplica): {
  provenance?: string;
  note?: string;
} {
  const provenance = contactProvenance(contact.source);
  // An empty vizezNumbers array counts here too, since it is the field's presence that matters.
  const isCopy = contact.vizezNumbers || (provenance && !isSentence.test(provenance));
  return { provenance, note: isCopy ? 'Original contact records are kept separately.' : undefined };
}

export function contactHasDeviceSource(contact: OwnerContactReplica | undefined): boolean {
  // An explicit flag wins, even when false; the presence of vizezNumbers decides only without one.
  // No contact gives false.
  return contact?.hasDeviceSource ?? contact?.vizezNumbers !== undefined;
}

export function numberDescription({ display, lastLine }: CardNumber): string {
  return lastLine ? `${display}, last call on ${lastLine.label}` : display;
}

type Line = Pick<WorkspaceLine, 'label' | 'number' | 'voice' | 'sms'>;

export function lineChoiceLabel(line: Line): string {
  const identity = compactLineIdentity(line);
  const limit = line.sms ? 'Text only' : 'Calling unavailable';
  // A label such as "Shop (TEXT ONLY)" already tells the limit, so it isn't added again.
  const isSaid = line.voice || identity.toLowerCase().includes(limit.toLowerCase());
  return joinPresent([identity, !isSaid && limit]);
}

/** Why the chosen line can't call. */
export function lineNote(line: Line | undefined): string | undefined {
  if (!line || line.voice) return undefined;
  const limit = line.sms ? 'This line only supports texting.' : "This line can't make calls.";
  return `${limit} Choose a voice line under Calling from.`;
}

export function sourceName({ name, label }: { name: string; label: string }): string {
  return `${name || 'Unnamed contact'} (${label})`;
}
