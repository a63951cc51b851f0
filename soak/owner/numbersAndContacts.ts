/*
 * Starts two errands for the owner, buying a number and saving a contact. `errands.begin` attempts
 * each at once, and one that fails stays open for another try. `verify` then compares the outcome
 * with the sandbox account's own records, where neither may be missing or doubled.
 */
import { anyOrderInDoubt } from '@/workspace';
import { numberOrdersOf } from '../../sandbox/endpoints/numbers/numberOrders';
import { phoneOf } from '../../sandbox/phone';
import type { Phone } from '../world/app';
import type { Moment } from './moment';

/** One more number, whichever. After a failure the next one on offer is as good. */
export function buyNumber({ world, errands, phone, place, step }: Moment): void {
  const name = `buy a number (${step})`;
  // Outlives a single attempt. A number goes in before its purchase is sent, so one whose answer
  // got lost is still recognised by the next attempt and by `verify`.
  const ordered = new Set<string>();
  /** A shared account's number is no line of the phone until somebody uses it. */
  const isComing = ({ vizez, accounts }: Phone) =>
    [...vizez.lines, ...vizez.numberAcquisitions, ...(accounts.overview?.lines ?? [])].some(
      ({ number }) => ordered.has(number),
    );

  errands.begin(
    {
      name,
      place,
      async attempt(shown) {
        const { vizez } = shown;
        if (isComing(shown)) return;
        if (anyOrderInDoubt(vizez.numberPurchaseChecks)) throw new Error('An order is in doubt.');
        const search = { country: 'US', mode: 'digits', query: `${10 + step}` } as const;
        const { numbers } = await vizez.searchNumbers(search);
        const next = world.chance.pick(numbers);
        ordered.add(next.number);
        await vizez.purchaseNumber(next);
      },
      isSeen: isComing,
      verify() {
        const account = world.sandbox.account(place.id);
        const orders = numberOrdersOf(account);
        // The order of a number that has arrived goes on being listed beside its line.
        const known = [...phoneOf(account).lines.values(), ...orders].map(({ number }) => number);
        // The Set folds a number that is both line and order into one, so two entries here mean
        // that two different numbers were bought.
        const bought = [...new Set(known)].filter((number) => ordered.has(number));
        expect({ name, bought }).toEqual({ name, bought: [expect.any(String)] });
      },
    },
    phone,
  );
}

export function saveContact({ world, errands, phone, place, step }: Moment): void {
  const contact = `Neighbour ${step}`;
  const name = `save ${contact}`;
  errands.begin(
    {
      name,
      place,
      // In step 7 this saves "Neighbour 7" under +13125551007, so contacts of different steps
      // never share a name, which is what `isSeen` and `verify` go by.
      attempt: ({ vizez }) => vizez.addContact(contact, `+1312555${1000 + step}`, ''),
      isSeen: ({ vizez }) => vizez.contacts.some((one) => one.name === contact),
      verify() {
        const { contacts } = phoneOf(world.sandbox.account(place.id));
        const saved = [...contacts.values()].filter(({ displayName }) => displayName === contact);
        expect({ name, times: saved.length }).toEqual({ name, times: 1 });
      },
    },
    phone,
  );
}
