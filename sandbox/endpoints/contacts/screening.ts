/*
 * Keeps, for each account, the phone numbers that its devices shared for screening. A device sends
 * its whole list each time, which replaces the one before, and the switch shows what is stored.
 */
import { z } from 'zod';
import { E164Number } from '@/domain/base/e164';
import { SCREENING_NUMBER_LIMIT } from '@/domain/contacts/screeningNumbers';
import { accept } from '../../accept';
import { perAccount } from '../../account';
import { post } from '../../endpoint';

const ScreeningList = z.object({
  deviceId: z.string().min(1),
  numbers: z.array(E164Number).max(SCREENING_NUMBER_LIMIT),
});

/** The numbers that each device shared so that its contacts are recognised, by device id. */
export const screeningListsOf = perAccount(() => new Map<string, readonly string[]>());

export const screeningEndpoints = [
  post('/v1/contacts/screening', ({ account, body }) => {
    const sentence = 'Share at most 5,000 international phone numbers.';
    const { deviceId, numbers } = accept(ScreeningList, body, sentence);
    // An empty list removes the device's entry, so the device disappears from the map instead of
    // staying with no numbers.
    if (numbers.length > 0) screeningListsOf(account).set(deviceId, numbers);
    else screeningListsOf(account).delete(deviceId);
  }),
];

export const screeningSwitches = [
  post('/screening', ({ account }) => Object.fromEntries(screeningListsOf(account))),
];
