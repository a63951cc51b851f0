/*
 * Makes up the phone numbers that a search finds. `placesOf` turns the search into places with
 * area digits, and `numberOffers` goes round those places, building a number for each offer and
 * dropping repeats. Number lengths come from the example numbers of libphonenumber-js, so a
 * country without an example gets no offers. Nothing is stored, and the time is passed in, so
 * equal arguments give equal offers.
 */
import examples from 'libphonenumber-js/examples.mobile.json';
import { callingCode, knownRegion } from '@/domain/base/phoneNumbers';
import { formatVizezNumber } from '@/domain/calls/numberFormatting';
import type { NumberDiscoveryResult } from '@/domain/numbers/acquisition/numberDiscoveryResult';
import type { ParsedNumberSearch } from '@/domain/numbers/acquisition/numberSearch';

/** The numbers that the stand-in carrier has on offer: made up, and the same for the same search. */

const quoteMs = 10 * 60_000;
const offersPerSearch = 10;

type Place = { locality: string; state?: string; area: string } & Partial<
  Pick<NumberDiscoveryResult, 'addressRequirements' | 'capabilities'>
>;

const americanPlaces: readonly Place[] = [
  { locality: 'Oakland', state: 'CA', area: '510' },
  { locality: 'Brooklyn', state: 'NY', area: '718' },
  { locality: 'Austin', state: 'TX', area: '512' },
  { locality: 'Chicago', state: 'IL', area: '312' },
  { locality: 'Seattle', state: 'WA', area: '206' },
  { locality: 'Boston', state: 'MA', area: '617' },
  { locality: 'Atlanta', state: 'GA', area: '404' },
  { locality: 'Denver', state: 'CO', area: '303' },
  { locality: 'Miami', state: 'FL', area: '305', addressRequirements: 'local' },
  { locality: 'Portland', state: 'OR', area: '503', capabilities: { voice: true, sms: false } },
];
const canadianPlaces: readonly Place[] = [
  { locality: 'Toronto', state: 'ON', area: '416' },
  { locality: 'Montreal', state: 'QC', area: '514' },
  { locality: 'Vancouver', state: 'BC', area: '604' },
];

export function numberOffers(
  search: ParsedNumberSearch,
  now: number,
  places = placesOf(search),
): NumberDiscoveryResult[] {
  // Needed before the loop: `index % 0` is NaN, and taking `area` from the missing place would
  // throw.
  if (places.length === 0) return [];
  const offers = Array.from({ length: offersPerSearch }, (_, index): NumberDiscoveryResult => {
    // Three places are used in turn, so offers 0, 3, 6 and 9 share the first. `area` is taken out
    // here, and the rest is spread last into the offer, where Miami's address requirement and
    // Portland's missing SMS replace the defaults.
    const { area, ...place } = places[index % places.length] as Place;
    const number = madeUpNumber(search, area, index);
    return {
      number,
      country: search.country,
      name: formatVizezNumber(number, search.country),
      numberType: 'local',
      capabilities: { voice: true, sms: true },
      match: {
        kind: search.mode,
        token: search.query,
        approximate: false,
      },
      amount: '1.15',
      currency: 'USD',
      addressRequirements: 'none',
      expiresAt: now + quoteMs,
      ...place,
    };
  });
  // A long term leaves little to tell numbers apart by.
  return [...new Map(offers.map((offer) => [offer.number, offer])).values()];
}

/** Where a number that is close to another one would be. */
export function placeNear(number: string, country: string): Place {
  // +15105550100 loses its "+1", and cutting the last seven digits leaves 510, which is Oakland.
  // An area that isn't listed gives a place without a name.
  const national = number.slice(prefixOf(country).length);
  const area = national.slice(0, -7);
  return americanPlaces.find((place) => place.area === area) ?? { locality: '', area };
}

export function placesOf(search: ParsedNumberSearch): readonly Place[] {
  const { country, mode, query, state } = search;
  const example = exampleNumber(country);
  const digits = nationalDigits(search);
  // An unknown country has an empty example, and 0 is less than 1. More digits than a number has
  // can't match either.
  if (example.length < Math.max(digits.length, 1)) return [];
  // A whole number leaves nothing to make up: all ten offers come out the same and shrink to one.
  if (digits.length === example.length) return [placeNear(prefixOf(country) + digits, country)];
  const listed = country === 'US' ? americanPlaces : country === 'CA' ? canadianPlaces : undefined;
  if (!listed) {
    // Elsewhere any place will do: the number keeps the front of the country's example.
    return [{ locality: mode === 'place' ? query : '', area: example.slice(0, -6) }];
  }
  // Without a state all of them pass. A place matches by any part of its name in any case, so
  // "LAND" finds Oakland and Portland.
  return listed.filter(
    (place) =>
      (!state || place.state === state) &&
      (mode !== 'place' || place.locality.toLowerCase().includes(query.toLowerCase())),
  );
}

/** The digits asked for stand at the end, behind as much of the area as they leave. */
function madeUpNumber(search: ParsedNumberSearch, area: string, index: number) {
  const digits = nationalDigits(search);
  const length = exampleNumber(search.country).length;
  // Fills the number up behind the area. With ten digits and area 510, offer 1 takes the last
  // seven of 5550107; a four-digit area takes six, 550107.
  const rest = String(5_550_100 + index * 7).slice(area.length - length);
  // Searching for 2255 keeps 510555 in front and gives 5105552255. The maximum with 0 matters
  // because a negative end would make `slice` count from the back.
  const front = `${area}${rest}`.slice(0, Math.max(0, length - digits.length));
  return `${prefixOf(search.country)}${front}${digits}`;
}

/** A whole number may be asked for with its calling code in front. */
function nationalDigits({ country, matchedDigits }: ParsedNumberSearch): string {
  const national = matchedDigits.slice(-exampleNumber(country).length);
  // For the US, 15105550100 is cut to its last ten digits, and "+1" before them gives the whole
  // again, so the 1 was the calling code. 5105550100 fails that test and stays as it is.
  return `+${matchedDigits}` === prefixOf(country) + national ? national : matchedDigits;
}

function prefixOf(country: string): string {
  return callingCode(knownRegion(country) ?? 'US');
}

function exampleNumber(country: string): string {
  return (examples as Record<string, string>)[country] ?? '';
}
