/*
 * Offers numbers to an account and remembers each offer as a quote, which a purchase later looks
 * up. Searches by text and searches near a cell both end in the same step, which drops numbers
 * that are taken and stores the rest. The draft, the owner's unfinished choice, is checked against
 * those quotes and loses numbers once they are owned. Whether a number is taken depends on the
 * lines and open orders of all accounts in the sandbox.
 */
import { z } from 'zod';
import { E164Number } from '@/domain/base/e164';
import { refused } from '@/domain/calls/liveError';
import { vizezNumberCountry } from '@/domain/calls/numberFormatting';
import {
  acceptNumberDiscoveryDraft,
  clearAcquiredNumberChoices,
  emptyNumberDiscoveryDraft,
  type NumberDiscoveryDraft,
} from '@/domain/numbers/acquisition/numberDiscoveryDraft';
import type { NumberDiscoveryResult } from '@/domain/numbers/acquisition/numberDiscoveryResult';
import { isUnconfirmedNumberOrder } from '@/domain/numbers/acquisition/numberOrder';
import { parseNumberSearch } from '@/domain/numbers/acquisition/numberSearch';
import { accept } from '../../accept';
import { type Account, perAccount } from '../../account';
import { post, type Service } from '../../endpoint';
import { phoneOf } from '../../phone';
import { numberOrdersOf } from './numberOrders';
import { numberOffers, placeNear, placesOf } from './numberOffers';

/** Where the free numbers closest to a cell are: in its own area, in another, or nowhere. */
const Nearby = z.enum(['same', 'other', 'none']);
type Nearby = z.infer<typeof Nearby>;

/** The numbers an account was offered, and what it kept of them. */
const discoveryOf = perAccount(() => ({
  quotes: new Map<string, NumberDiscoveryResult>(),
  draft: emptyNumberDiscoveryDraft(),
  near: 'same' as Nearby,
}));

/** The quote of a number that the account can still buy. */
export function quoteOf(
  { accounts }: Service,
  account: Account,
  number: string,
): NumberDiscoveryResult | undefined {
  // Checked again at this moment, since another account may have bought the number after it was
  // offered here.
  return isTaken(accounts, account, number) ? undefined : discoveryOf(account).quotes.get(number);
}

export function discoveryDraftOf(account: Account): NumberDiscoveryDraft {
  // Owned numbers are taken out on reading; the stored draft itself stays as it was.
  return clearAcquiredNumberChoices(discoveryOf(account).draft, (number) => owns(account, number));
}

export const discoveryEndpoints = [
  post('/v1/numbers/search', ({ account, body, sandbox }) =>
    offer(sandbox, account, numberOffers(parseNumberSearch(body), Date.now())),
  ),
  post('/v1/numbers/search-near', ({ account, body, sandbox }) => {
    // One message serves both a malformed number and a number whose country isn't known.
    const invalid = 'Choose a country and valid search type.';
    const { number } = accept(z.object({ number: E164Number }), body, invalid);
    const country = vizezNumberCountry(number);
    if (!country) throw refused(400, invalid);
    const search = parseNumberSearch({ country });
    const own = placeNear(number, country);
    // With "same" the offers come from the cell's own area, with "other" from the country's
    // remaining places, and with "none" there is no place to offer from.
    const places = {
      same: [own],
      other: placesOf(search).filter(({ area }) => area !== own.area),
      none: [],
    };
    const offers = numberOffers(search, Date.now(), places[discoveryOf(account).near]);
    return offer(sandbox, account, offers);
  }),
  post('/v1/numbers/draft', ({ account, body }) => {
    const discovery = discoveryOf(account);
    // The draft is replaced after it has been accepted, so a refused one leaves the previous draft
    // in place.
    discovery.draft = acceptNumberDiscoveryDraft(body, {
      isOwned: (number) => owns(account, number),
      previous: discovery.draft,
      // Asks whether the number was ever offered to this account, not whether it can still be
      // bought.
      isQuoted: (number) => discovery.quotes.has(number),
    });
    return { draft: discovery.draft };
  }),
];

export const discoverySwitches = [
  post('/numbers/near', ({ account, body }) => {
    const { area } = accept(z.object({ area: Nearby }), body, 'Say "same", "other" or "none".');
    discoveryOf(account).near = area;
  }),
];

function offer({ accounts }: Service, account: Account, offers: NumberDiscoveryResult[]) {
  // Filtered before storing, so a taken number gets no new quote.
  const numbers = offers.filter(({ number }) => !isTaken(accounts, account, number));
  // A number offered again replaces its earlier quote, so the latest search counts.
  for (const quote of numbers) discoveryOf(account).quotes.set(quote.number, quote);
  return { numbers };
}

/** What an account has on order stays open to itself: asking for it once more finds the order. */
function isTaken(accounts: Service['accounts'], account: Account, number: string): boolean {
  return [...accounts.values()].some((other) => {
    // First the orders: what has arrived by now is a line.
    const open = numberOrdersOf(other).filter(isUnconfirmedNumberOrder);
    // A line counts as taken for everyone, its owner included. An open order counts for the other
    // accounts: while maya's order is pending, jonas is refused, but maya gets through to her
    // order.
    return owns(other, number) || (other !== account && open.some((o) => o.number === number));
  });
}

function owns(account: Account, number: string): boolean {
  return [...phoneOf(account).lines.values()].some((line) => line.number === number);
}
