import { source, stateOf } from '../identityState.fixture';
import type { ContactIdentityState } from '../records/identityState';

const officeNumber = '+12125550000';

/**
 * People who share nothing, except that the first of them may work in one office. Read from JSON as
 * a stored state is: texts put together in place are slower to compare.
 */
export function addressBook(size: number, colleagues = 0): ContactIdentityState {
  const state = stateOf(
    Array.from({ length: size }, (_, index) => {
      const number = `+1${212 + Math.floor(index / 10_000)}555${String(index % 10_000).padStart(4, '0')}`;
      // Ids as random as those of real contacts, but the same every time.
      const id = ((index * 2_654_435_761) % 2 ** 32).toString(16).padStart(8, '0');
      return source(id, {
        displayName: `Person ${index}`,
        phones: index < colleagues ? [number, officeNumber] : [number],
        emails: [`person.${index}@example.com`],
      });
    }),
    { revision: 1 },
  );
  return JSON.parse(JSON.stringify(state));
}
