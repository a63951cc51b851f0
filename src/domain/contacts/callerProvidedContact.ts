/*
 * Carries a caller's own name and number from the intake to a contact the owner can save. The
 * suggestion keeps the words as they were said; cleaning and checking wait until the owner
 * confirms the draft, when the number is also looked up among the existing contacts. Nothing here
 * saves: confirmation returns the details or throws a reasoned refusal, and a failed save is
 * turned into text for the owner.
 */
import { taggedError } from '../base/taggedError';
import { type CarriedIntake, intakeValue } from '../calls/intake/callerIntake';
import {
  canonicalVizezNumber,
  contactNumberTexts,
  distinctCountries,
  type NumberBearingContact,
  resolveContactNumber,
} from './numberResolution';
import { endingOf, endingOfText } from './sharedNumbers';

/** A contact as a caller described themselves to the assistant. */
export interface CallerContactSuggestion {
  name: string;
  number: string;
  /** The caller agreed to the number when it was read back. */
  callbackConfirmed: boolean;
}

export function callerContactSuggestion(
  intake: CarriedIntake | undefined,
): CallerContactSuggestion | undefined {
  if (!intake) return undefined;
  const name = intakeValue(intake, 'caller_name');
  const number = intakeValue(intake, 'callback_number');
  // Trimming serves only this test for blanks; the values go on untouched, so ' Ada ' is suggested
  // with its spaces.
  if (!name?.trim() || !number?.trim()) return undefined;
  return { name, number, callbackConfirmed: intake.callbackConfirmed === true };
}

/**
 * The contacts that have a number already. Only numbers that end alike are read: all those of a long
 * address book would take seconds.
 */
export function callerContactMatches<Contact extends NumberBearingContact>(
  number: string,
  contacts: readonly Contact[],
  lineCountries: readonly string[],
): (Contact & { matchedNumber: string })[] {
  // The number is read without a country, so one that doesn't resolve that way has no matches.
  const matchedNumber = resolveContactNumber(number);
  if (matchedNumber === undefined) return [];
  const countries = distinctCountries(lineCountries);
  const read = (text: string) => canonicalVizezNumber(text, countries);
  // The endings are compared first, and the right-hand read runs only where they agree. That read
  // is still needed, because different numbers can end in the same digits.
  const isMatch = (text: string) =>
    endingOfText(text, read) === endingOf(matchedNumber) && read(text) === matchedNumber;
  return contacts
    .filter((contact) => contactNumberTexts(contact).some(isMatch))
    .map((contact) => ({ ...contact, matchedNumber }));
}

export class CallerContactRejected extends taggedError('CallerContactRejected')<{
  reason: 'unreviewed' | 'name' | 'number' | 'duplicate';
  message: string;
}> {}

export interface CallerContactReview {
  /** The owner has reviewed the details. */
  confirmed: boolean;
  draft: { name: string; number: string };
  contacts: readonly NumberBearingContact[];
  lineCountries: readonly string[];
  /** The owner wants a separate contact although the number is in use. */
  acceptNumberMatch?: boolean;
}

export interface ConfirmedCallerContact {
  name: string;
  number: string;
  note: string;
}

const longestName = 200;

/**
 * The first failed check decides the reason: review, name, number, then duplicate. The duplicate
 * search comes last because it needs the resolved number.
 */
export function confirmCallerContact(review: CallerContactReview): ConfirmedCallerContact {
  if (!review.confirmed) {
    throw new CallerContactRejected({
      reason: 'unreviewed',
      message: "Review the caller's details before saving a contact.",
    });
  }
  // Line breaks and runs of spaces become one space, so ' Ada \n Byron ' is saved as 'Ada Byron'.
  // The length is measured after this.
  const name = review.draft.name.trim().replace(/\s+/g, ' ');
  if (name === '') {
    throw new CallerContactRejected({ reason: 'name', message: 'Enter a contact name.' });
  }
  // Exactly 200 passes and 201 is refused. The message spells the limit out, so it has to change
  // together with the constant.
  if (name.length > longestName) {
    throw new CallerContactRejected({
      reason: 'name',
      message: 'Enter a contact name of 200 characters or fewer.',
    });
  }
  // No country is given, so a national number such as (415) 555-2671 is refused even if the owner
  // has a US line.
  const number = resolveContactNumber(review.draft.number);
  if (number === undefined) {
    throw new CallerContactRejected({
      reason: 'number',
      message: 'Enter a complete phone number with its + country code.',
    });
  }
  const matches = callerContactMatches(number, review.contacts, review.lineCountries);
  if (matches.length > 0 && !review.acceptNumberMatch) {
    throw new CallerContactRejected({
      reason: 'duplicate',
      message:
        'This number is already used by a contact. Confirm that you want a separate contact.',
    });
  }
  return {
    name,
    number,
    note: 'Caller-provided details from a Zandle call. Reviewed by you; identity unverified.',
  };
}

export class CallerContactSaveFailed extends taggedError('CallerContactSaveFailed')<{
  /** "unknown" when the contact may have been saved all the same. */
  outcome: 'rejected' | 'unknown';
  message: string;
}> {}

export interface CallerContactSaveRecovery {
  uncertain: boolean;
  message: string;
}

export function callerContactSaveRecovery(
  failure: CallerContactSaveFailed,
): CallerContactSaveRecovery {
  if (failure.outcome === 'rejected') {
    // An empty message falls back too, which `??` would not do.
    const reason = failure.message || 'Review your details and access before trying again.';
    return { uncertain: false, message: `Contact not saved. ${reason}` };
  }
  // The failure's own message is left out here, since it could read as if the save had surely
  // failed.
  return {
    uncertain: true,
    message:
      'The save could not be confirmed. Check Contacts; your attempted details stay here and will not be resent.',
  };
}
