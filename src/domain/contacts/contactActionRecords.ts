// Only a service runs this, never the app.

import { z } from 'zod';

import { E164Number } from '../base/e164';
import { taggedError } from '../base/taggedError';
import type { ContactIdentityContext } from './identity/records/identityState';
import type { ContactIdentitySourceReference } from './identity/records/sourceReference';

const Id = z.string().min(1);

const ContactAction = z.enum(['call', 'message']);
type ContactAction = z.infer<typeof ContactAction>;

/** The wish to call or text a person, as far as it says how. */
export const ContactActionRequest = z.object({
  /** The person's id, or any other anchor of theirs. */
  personId: Id,
  action: ContactAction,
  lineId: Id.optional(),
  number: E164Number.optional(),
  /** The person's preferred number for each action. */
  preferences: z.object({ call: E164Number.optional(), message: E164Number.optional() }).optional(),
  /** The number used last with them: a hint, never a choice. */
  recentNumber: E164Number.optional(),
});
export type ContactActionRequest = z.infer<typeof ContactActionRequest>;

/** A settled choice of line and number, with what it rests on. */
export const ContactActionReady = z.object({
  _tag: z.literal('Ready'),
  target: z.object({ action: ContactAction, lineId: Id, destination: E164Number }),
  witness: z.object({
    ownerId: Id,
    scope: z.enum(['local', 'cloud']),
    personId: Id,
    lineNumber: z.string(),
    lineCountry: z.string(),
    /** The person's contact sources, in the order of their ids. */
    members: z.array(z.object({ sourceId: Id, revision: z.int().min(0) })),
  }),
  selectedBy: z.enum(['explicit', 'preference', 'only-number']),
});
export type ContactActionReady = z.infer<typeof ContactActionReady>;

export interface ContactActionLine {
  readonly id: string;
  readonly number: string;
  readonly label: string;
  readonly country: string;
  readonly status?: string;
  readonly voice?: boolean;
  readonly sms?: boolean;
}

export interface ContactActionContext extends ContactIdentityContext {
  readonly lines: readonly ContactActionLine[];
  readonly controlledLineIds: readonly string[];
  readonly releasedLineIds: readonly string[];
  readonly defaultLineId?: string;
}

/** A number of a person, with every place where it stands. */
export interface ContactNumberChoice {
  number: string;
  sources: {
    sourceId: string;
    revision: number;
    reference: ContactIdentitySourceReference;
    /** As it is written there. */
    raw: string;
    labels: string[];
  }[];
}

export interface ChooseLine {
  _tag: 'ChooseLine';
  action: ContactAction;
  personId: string;
  reason: 'line-unavailable' | 'line-required' | 'no-eligible-lines' | 'line-changed';
  lines: Pick<ContactActionLine, 'id' | 'number' | 'label' | 'country'>[];
}

export interface ChooseNumber {
  _tag: 'ChooseNumber';
  action: ContactAction;
  personId: string;
  lineId: string;
  numbers: ContactNumberChoice[];
  reason:
    | 'selected-number-unavailable'
    | 'preference-unavailable'
    | 'multiple-numbers'
    | 'contact-changed';
  suggestedNumber?: string;
}

export interface NoUsableNumber {
  _tag: 'NoUsableNumber';
  action: ContactAction;
  personId: string;
  reason: 'person-unavailable' | 'me' | 'no-phone-number';
  lineId?: string;
}

export type ContactActionOutcome = ContactActionReady | ChooseLine | ChooseNumber | NoUsableNumber;

export class ContactActionFailure extends taggedError('ContactActionFailure')<{
  reason: 'InvalidInput' | 'InvalidContext' | 'WrongOwner' | 'WrongScope';
}> {}
