/*
 * Checks how a confirmed voicemail number becomes a stored way back, and that whatever can't be
 * restored ends as a LiveError with status 400.
 */
import { reviewForwardingRestore } from './forwardingRestore';

const destination = '+14155550123';

function review(carrierId: string, changes: object = {}) {
  const confirmation = { confirmed: true, destination, ...changes };
  // The 7 stands in for the review time and must come back unchanged; the last number is the
  // user's own line.
  return reviewForwardingRestore(carrierId, confirmation, 7, ['+14155550177']);
}

// Verizon's one code changes two conditions, so both are recorded. Standard GSM counts as
// "standard" by its id.
test.each([
  ['us-verizon', '*714155550123', 'verified', ['no-answer', 'busy']],
  ['us-att', '**61*+14155550123#', 'standard', ['no-answer']],
  ['standard-gsm', '**61*+14155550123#', 'standard', ['no-answer']],
  ['us-t-mobile', '**61*14155550123#', 'verified', ['no-answer']],
])('%s goes back by %s', (carrierId, code, evidence, conditions) => {
  expect(review(carrierId)).toEqual({
    carrierId,
    destination,
    code,
    reviewedAt: 7,
    evidence,
    conditions,
  });
});

test('keeps a confirmed ring time', () => {
  expect(review('us-t-mobile', { seconds: 15 })).toMatchObject({
    seconds: 15,
    code: '**61*14155550123**15#',
  });
});

// AT&T's own scope refuses the British number although its code would be the generic one. An
// unsupported ring time is refused here, whereas the plan drops it.
test.each([
  ['us-att', { confirmed: false }, 'Review and confirm the previous forwarding target first.'],
  [
    'us-att',
    { destination: undefined },
    'Review and confirm the previous forwarding target first.',
  ],
  [
    'us-att',
    { destination: '+1 (415) 555-0177' },
    'That’s your Zandle line. Enter your carrier voicemail number.',
  ],
  [
    'us-att',
    { destination: '+447400123456' },
    "This destination is outside the carrier's documented forwarding scope.",
  ],
  ['us-att', { seconds: 20 }, 'Choose a confirmed no-answer timer for this carrier.'],
  ['gone', {}, 'Choose your carrier or Standard GSM.'],
])('%s refuses %o', (carrierId, changes, message) => {
  expect(() => review(carrierId, changes)).toThrow(
    expect.objectContaining({ _tag: 'LiveError', status: 400, message }),
  );
});
