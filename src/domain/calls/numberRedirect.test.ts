/*
 * Feeds carrier evidence for one American line through `recordNumberRedirect` and checks what is
 * kept, what is dropped and which flags that raises.
 */
import { type NumberRedirectEvidence, recordNumberRedirect } from './numberRedirect';

const line = { lineNumber: '+12133734253', lineCountry: 'US' };
const hop = (number: string) => ({ number, source: 'diversion' as const });
const record = (evidence: Partial<NumberRedirectEvidence>, call = line) =>
  recordNumberRedirect({ ...call, evidence: { hops: [], incomplete: false, ...evidence } });

test('hops are kept in E.164 form, with the origin a hop confirms', () => {
  expect(
    record({
      from: '(213) 555-0100',
      reason: 'busy',
      hops: [{ ...hop('213 555 0100'), reason: 'no-answer' }],
    }),
  ).toEqual({
    from: '+12135550100',
    reason: 'busy',
    hops: [{ number: '+12135550100', source: 'diversion', reason: 'no-answer' }],
    incomplete: false,
    loopDetected: false,
  });
});

test('an origin that no hop confirms is left out, its reason kept', () => {
  // Dropping the origin does not make the record incomplete; only the hops and the carrier's own
  // flag count for that.
  expect(record({ from: '+12135550100', reason: 'busy' })).toEqual({
    reason: 'busy',
    hops: [],
    incomplete: false,
    loopDetected: false,
  });
});

test('an unreadable hop makes the record incomplete', () => {
  expect(record({ hops: [hop('anonymous')] })).toMatchObject({ hops: [], incomplete: true });
});

test('16 hops are kept, and a loop is seen beyond them', () => {
  const hops = Array.from({ length: 20 }, (_, index) => hop(`+1213555${1000 + index}`));
  // Index 17 lies beyond the 16 hops kept, and the number is spelled unlike the line's, so the
  // loop is found only by comparing all hops in normalized form.
  hops[17] = hop('213-373-4253');
  const redirect = record({ hops });
  expect(redirect).toMatchObject({ incomplete: true, loopDetected: true });
  expect(redirect.hops).toHaveLength(16);
  // A line number that cannot be read matches no hop, so no loop is reported.
  expect(record({ hops }, { ...line, lineNumber: 'unknown' }).loopDetected).toBe(false);
});
