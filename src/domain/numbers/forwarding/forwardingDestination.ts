/*
 * Turns an E.164 destination into the digits that fill "{number}" in a carrier's template. The
 * number must pass the form check, the parse and the carrier's scope, in that order, before the
 * writer for the row's number format runs. Writers may still refuse, as a scope that allows a
 * number doesn't mean the format can express it.
 */
import { isE164Number } from '../../base/e164';
import { type PhoneNumber, readWholeNumber } from '../../base/phoneNumbers';
import type { CarrierForwardingRow } from './carrierForwardingRow';
import { noForwardingCode } from './forwardingCodeUnavailable';

/** Writes a destination as the carrier wants it inside a code, or refuses it. */
export function writtenDestination(
  row: CarrierForwardingRow,
  destination: string | undefined,
  destinationCarrierId?: string,
): string {
  if (!isE164Number(destination)) {
    throw noForwardingCode('number', "Use the receiving Zandle line's international number.");
  }
  const number = readWholeNumber(destination);
  if (!number?.isPossible()) {
    throw noForwardingCode('number', 'Use a possible international destination number.');
  }
  if (!inScope(row, number.country, destinationCarrierId)) {
    throw noForwardingCode(
      'destination',
      "This destination is outside the carrier's documented forwarding scope.",
    );
  }
  return numberWriters[row.numberFormat](destination, number, row);
}

function inScope(
  row: CarrierForwardingRow,
  country: string | undefined,
  destinationCarrierId: string | undefined,
): boolean {
  // A number whose country is unknown passes only where the scope is unverified. For
  // "same-network", leaving out the destination's carrier counts as a refusal.
  switch (row.destination) {
    case 'unverified':
      return true;
    case 'domestic':
      return country === row.country;
    case 'same-network':
      return country === row.country && destinationCarrierId === row.id;
    case 'US':
      return country === 'US';
    case 'NANP':
      return country === 'US' || country === 'CA';
  }
}

const numberWriters: Record<
  CarrierForwardingRow['numberFormat'],
  (destination: string, number: PhoneNumber, row: CarrierForwardingRow) => string
> = {
  e164: (destination) => destination,

  national(_, number, row) {
    if (number.country !== row.country) {
      throw noForwardingCode(
        'unverified',
        'No international destination format is confirmed for this carrier.',
      );
    }
    // The national form keeps the trunk prefix: +819012345678 becomes 09012345678.
    return number.formatNational().replace(/\D/g, '');
  },

  national10(_, { countryCallingCode, nationalNumber }, { country }) {
    // Tests the calling code and not the country, so other +1 countries pass here if the scope let
    // them through.
    if ((country === 'US' || country === 'CA') && countryCallingCode !== '1') {
      throw noForwardingCode(
        'unverified',
        'This documented code requires a North American destination format.',
      );
    }
    if (nationalNumber.length !== 10) {
      throw noForwardingCode('number', 'This carrier requires a ten-digit destination number.');
    }
    return nationalNumber;
  },

  national11(destination) {
    if (!/^\+1\d{10}$/.test(destination)) {
      throw noForwardingCode(
        'number',
        'This documented code needs 1 plus a ten-digit destination.',
      );
    }
    // The pattern has fixed the shape, so this drops just the plus: +14155550123 becomes
    // 14155550123.
    return destination.slice(1);
  },
};
