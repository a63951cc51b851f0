/*
 * Checks which carriers are offered for a number, and how the state of a lookup becomes an answer.
 */
import { numberCarrierView, type NumberCarrier } from '@/domain';
import { carrierAnswer, carrierChips, lookupChips, type CarrierChip } from './carrierAnswer';

const cell = '+14155550134';
const labels = (chips: CarrierChip[]) => chips.map(({ label }) => label).join(', ');

test('the chips begin with what is likely for the number', () => {
  expect(labels(carrierChips('+447400123456'))).toBe('EE, O2, Vodafone UK, Other');
  // 'standard-gsm' is left out, the two other candidates lead, and the region's carriers fill the
  // list up to four. Google Fi comes on top as a fifth.
  expect(labels(lookupChips(cell, ['us-t-mobile', 'standard-gsm', 'us-mint']))).toBe(
    'T-Mobile, Mint Mobile, AT&T, Verizon, Google Fi, Other',
  );
  // This number doesn't count as a US one, so Google Fi isn't added.
  expect(labels(lookupChips('+9991234', []))).toBe('T-Mobile, AT&T, Verizon, Other');
});

test.each<[Partial<NumberCarrier>, boolean, object]>([
  [{}, false, { kind: 'checking' }],
  [{}, true, { kind: 'ask' }],
  [{ lookupStatus: 'unavailable' }, false, { kind: 'ask' }],
  [
    { lookupStatus: 'found', name: 'Verizon' },
    false,
    { kind: 'detected', carrierId: 'us-verizon' },
  ],
  [{ selectedCarrierId: 'us-att' }, true, { kind: 'chosen', carrierId: 'us-att' }],
])('the lookup %j, failed: %s', (found, failed, answer) => {
  // Each row overrides the pending default, so {} stays pending.
  const view = numberCarrierView({ number: cell, lookupStatus: 'pending', checkedAt: 0, ...found });
  expect(carrierAnswer(view, failed)).toEqual(answer);
});
