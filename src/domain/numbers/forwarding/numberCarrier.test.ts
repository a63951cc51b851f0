/*
 * Checks how a lookup record is matched to catalog rows of the number's own country, and how the
 * owner's choice overrides the match. The same name can therefore lead to different carriers, as
 * AT&T does for the American and the Mexican number.
 */
import { correctNumberCarrier, type NumberCarrier, numberCarrierView } from './numberCarrier';

const american = '+14155550123';
const british = '+447400123456';
const german = '+4915112345678';
const mexican = '+525512345678';

function lookup(number: string, found: Partial<NumberCarrier> = {}): NumberCarrier {
  return { number, lookupStatus: 'found', checkedAt: 1, ...found };
}

// The lookup's name goes first, then the network name, then the network code: "O2 " compares as
// "o2" and wins over 23420, which by itself gives uk-three. A lookup country that differs from the
// number's drops those matches, while the SIM's code still adds a candidate.
test.each([
  [american, { name: 'AT&T' }, 'carrier', ['us-att'], 'us-att'],
  [mexican, { name: 'at&t' }, 'carrier', ['mx-att'], 'mx-att'],
  [german, { name: 'Vodafone' }, 'carrier', ['de-vodafone'], 'de-vodafone'],
  [british, { name: 'Vodafone' }, 'unknown', [], 'standard-gsm'],
  [
    british,
    { name: 'Vodafone', networkName: 'O2 ', mccMnc: '23420' },
    'network',
    ['uk-o2'],
    'uk-o2',
  ],
  [british, { name: 'Nobody', mccMnc: '23420' }, 'network', ['uk-three'], 'uk-three'],
  [
    british,
    { country: 'US', name: 'EE', simMccMnc: '23410' },
    'unknown',
    ['uk-o2'],
    'standard-gsm',
  ],
  [
    american,
    { name: 'Verizon', simMccMnc: '310260' },
    'carrier',
    ['us-verizon', 'us-t-mobile'],
    'us-verizon',
  ],
  [american, { name: 'Verizon', selectedCarrierId: 'us-att' }, 'carrier', ['us-verizon'], 'us-att'],
  [american, { selectedCarrierId: 'us-gone' }, 'unknown', [], 'standard-gsm'],
  ['not a number', { name: 'Standard GSM' }, 'unknown', [], 'standard-gsm'],
])('%s found as %o', (number, found, match, candidates, effectiveCarrierId) => {
  const record = lookup(number, found);
  const view = numberCarrierView(record);
  // The view repeats the record's fields, and a partial match leaves `detectedCarrierId`
  // unchecked.
  expect(view).toMatchObject({ ...record, match, candidates, effectiveCarrierId });
});

test('takes the owner’s choice, if the catalog has it', () => {
  expect(correctNumberCarrier(lookup(american), 'standard-gsm', 5)).toEqual(
    lookup(american, { selectedCarrierId: 'standard-gsm', selectedAt: 5 }),
  );
  // An unknown id is refused here, whereas a stored one is merely ignored by the view.
  expect(() => correctNumberCarrier(lookup(american), 'us-gone', 5)).toThrow(
    expect.objectContaining({ status: 400, message: 'Choose a carrier from the list.' }),
  );
});
