/*
 * Checks which carriers' codes for missed calls can't reach a Washington line: the UK number's do
 * miss it, the US number's don't, and the carrier set up in phone settings counts as no miss.
 */
import { forwardingCodePlan } from '@/domain';
import { codesMissLine } from './setupChoices';

const line = '+12025550187';

test.each([
  ['uk-vodafone', '+447400123452', true],
  ['us-t-mobile', '+12025550164', false],
  // It is turned on in the phone's own settings.
  ['in-airtel', '+919876543210', false],
])('codes of %s from %s miss a line in Washington: %s', (carrierId, number, missed) => {
  const plan = forwardingCodePlan({ carrierId, destination: line, scope: 'missed' });
  expect(codesMissLine(plan, { number, scope: 'missed' })).toBe(missed);
});
