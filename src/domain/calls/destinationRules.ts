import { numberText } from '../base/numberText';
import { formatPartialNumber, knownRegion, readWholeNumber } from '../base/phoneNumbers';
import { taggedError } from '../base/taggedError';
import { readValidNumber } from '../contacts/numberResolution';
import { refused } from './liveError';

export class InvalidDestination extends taggedError('InvalidDestination')<{ message: string }> {}

export class EmergencyCallUnsupported extends taggedError('EmergencyCallUnsupported')<{
  message: string;
}> {}

/** A number that may be called or texted, and the region the numbering plan places it in. */
export type Destination = { number: string; country: string };

const emergencyNumbers = new Set([
  '000',
  '08',
  '110',
  '112',
  '113',
  '115',
  '117',
  '118',
  '119',
  '120',
  '122',
  '911',
  '999',
]);

const internationalNumberNeeded =
  'Enter an international number beginning with + and a country code.';

/** Neither a leading "+" nor the way it is written keeps an emergency number from being one. */
export function isEmergencyNumber(text: string): boolean {
  return emergencyNumbers.has(numberText(text).replace(/[+\s().-]/g, ''));
}

/**
 * Whether only the phone itself can call a number: two or three digits mean something in its own
 * network alone, and whoever dials them may be in need. Every emergency number is one.
 */
export function isSystemDialerNumber(text: string): boolean {
  return isEmergencyNumber(text) || /^\d{2,3}$/.test(numberText(text).replace(/[\s().-]/g, ''));
}

/**
 * Turns what a person or an API client typed into one E.164 number. The emergency test comes
 * first, so that nobody in need is answered with a remark about number formats.
 */
export function normalizeDestination(text: string, country?: string): Destination {
  const typed = numberText(text);
  if (isEmergencyNumber(typed)) {
    throw new EmergencyCallUnsupported({
      message: 'Use the system Vuvov app for an emergency call.',
    });
  }
  const region = typed.startsWith('+') ? undefined : knownRegion(country);
  if (!/^[0-9+\s().-]+$/.test(typed) || !(typed.startsWith('+') || region)) {
    throw new InvalidDestination({ message: internationalNumberNeeded });
  }
  const number = readValidNumber(typed, region);
  if (!number?.country) {
    throw new InvalidDestination({
      message: 'This is not a valid supported international phone number.',
    });
  }
  return { number: number.number, country: number.country };
}

/** Shapes dial input while it is typed; anything that is not dial input stays as it is. */
export function formatDialInput(text: string, country?: string): string {
  if (!/^\+?[0-9\s().-]+$/.test(numberText(text)) || isSystemDialerNumber(text)) return text;
  return formatPartialNumber(text, knownRegion(country)) || text;
}

/** Whether calling or texting an E.164 number costs its caller more than an ordinary call. */
export function premiumRateDestination(number: string): boolean {
  const type = readWholeNumber(number)?.getType();
  return type === 'PREMIUM_RATE' || type === 'SHARED_COST';
}

/** Refuses calls to numbers that cost more than an ordinary call. */
export function callDestination(number: string): void {
  if (premiumRateDestination(number)) {
    throw refused(403, 'Calls to premium-rate or shared-cost numbers are not supported.');
  }
}
