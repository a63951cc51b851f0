/*
 * Gives the blank form of carrier details, with the holder entered both as the entity and as the
 * authorized person, and tells when it is complete.
 */
import type { PortDetails } from '@/workspace';

export type PortDetailKey = Exclude<keyof PortDetails, 'carrierService'>;

export function defaultPortDetails(holder: string, billingNumber = ''): PortDetails {
  return {
    entityName: holder,
    authorizedPerson: holder,
    billingNumber,
    accountNumber: '',
    pin: '',
    street: '',
    extendedAddress: '',
    city: '',
    state: '',
    zip: '',
  };
}

/**
 * The PIN and the suite may stay empty; spaces alone don't fill any other field.
 */
export function detailsReady({ pin: _pin, extendedAddress: _suite, ...required }: PortDetails) {
  return Object.values(required).every((value) => value.trim() !== '');
}
