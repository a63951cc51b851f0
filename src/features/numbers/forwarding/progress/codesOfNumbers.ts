/*
 * Keeps one record of dialed codes per phone number on the device, and ties these records to
 * account wiping. Changes go through `changeCodes`, which loads before it applies, so that a
 * stored record isn't replaced by one built on `noCodes`.
 */
import { workspaceCacheStore, type AccountKeyOwner } from '@/data';
import { lastSuccessAt, type RedirectedNumber, type WorkspaceLine } from '@/domain';
import {
  codesFromMarks,
  mayBeEveryCall,
  noCodes,
  parseCodes,
  type CodesInPlace,
} from './codesInPlace';
import { createDeviceRecords } from './deviceRecords';
import { isForwardProgressKey } from './setupProgress';
import { forwardSetups } from './useForwardProgress';

const keyPrefix = 'vizez-forward-codes-v1:';

export const codesKey = (number: string) => `${keyPrefix}${number}`;

/** One record for each number, whichever account its calls go to. */
export const forwardCodes = createDeviceRecords<CodesInPlace>({
  initial: noCodes,
  // Missing and unreadable text both give undefined here, and the number for the older marks is
  // then cut from the key.
  read: async (text, key) => parseCodes(text) ?? marksOf(key.slice(keyPrefix.length)),
});

export const changeCodes = (number: string, apply: (codes: CodesInPlace) => CodesInPlace) =>
  forwardCodes.changeLoaded(codesKey(number), apply);

/** With a line that is given up goes what the service knew of the numbers that forward to it. */
export const noteForwardedTo = (
  { id, number }: Pick<WorkspaceLine, 'id' | 'number'>,
  sources: readonly RedirectedNumber[],
) =>
  Promise.all(
    sources.map((source) => {
      const since = lastSuccessAt(source);
      return changeCodes(source.number, (codes) => {
        // A known line gives way only to one with a success. Handing back the same object also
        // spares a write.
        if ((codes.line && !since) || codes.everyCall?.id === id) return codes;
        // A known `line` keeps its `everyCall` as it is, undefined included.
        const everyCall = !codes.line && mayBeEveryCall(source) ? { id, number } : codes.everyCall;
        return { ...codes, line: { id, number, since }, everyCall };
      });
    }),
  );

/** Earlier versions kept marks with the setup of each line. */
async function marksOf(number: string): Promise<CodesInPlace> {
  try {
    const keys = await workspaceCacheStore.getAllKeys();
    // The colon makes the whole number match, not just its last digits.
    const setups = keys.filter((key) => isForwardProgressKey(key) && key.endsWith(`:${number}`));
    return codesFromMarks(await Promise.all(setups.map((key) => workspaceCacheStore.getItem(key))));
  } catch {
    // As this is also the store's `initial`, `load` doesn't write it, and a later start can try
    // the marks again.
    return noCodes;
  }
}

export const forwardProgressKeys: AccountKeyOwner = {
  forget(_accountId, _identity, deleted) {
    forwardSetups.forget(deleted);
    forwardCodes.forget(deleted);
  },
  keysOf: () => (key) => isForwardProgressKey(key) || key.startsWith(keyPrefix),
};
