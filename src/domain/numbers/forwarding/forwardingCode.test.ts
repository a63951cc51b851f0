/*
 * Runs the code builder against the real carrier catalog, with nothing mocked, so the expected
 * texts pin the catalog's templates and number formats as well as the logic. The first table
 * covers codes that can be dialled and the second covers refusals, where both the machine-readable
 * reason and the sentence shown to people must match. Changing a carrier's row, a message or the
 * order of the checks can therefore fail a test here.
 */
import { carrierForwardingCode, validateCarrierForwardingTarget } from './forwardingCode';

/**
 * The four numbers differ in what the scope and format rules look at. The American and Canadian
 * ones share calling code 1 but not a country, and the Japanese one gains a leading 0 in its
 * national form.
 */
const american = '+14155550123';
const canadian = '+16045550123';
const british = '+447400123456';
const japanese = '+819012345678';

// Passing seconds switches from the condition's template to the timer's, which is why T-Mobile's
// no-answer code ends in "**20#". The row with 0 seconds shows that zero is a real ring time and
// must not be treated as missing.
test.each([
  ['standard-gsm', 'no-answer', american, undefined, '**61*+14155550123#'],
  ['us-verizon', 'no-answer', american, undefined, '*714155550123'],
  ['us-verizon', 'all', american, undefined, '*724155550123'],
  ['us-t-mobile', 'no-answer', american, 20, '**61*14155550123**20#'],
  ['us-t-mobile', 'busy', american, undefined, '**67*14155550123#'],
  ['ca-rogers', 'busy', american, undefined, '*67*4155550123#'],
  ['ca-fido', 'busy', canadian, undefined, '*67*6045550123#'],
  ['uk-vodafone', 'all', british, undefined, '**21*+447400123456#'],
  ['jp-docomo', 'no-answer', japanese, 15, '*120*1*09012345678*15#'],
  ['jp-docomo', 'no-answer', japanese, 0, '*120*1*09012345678*0#'],
  ['jp-au', 'busy', japanese, undefined, '142209012345678'],
] as const)('%s sets %s', (carrierId, condition, destination, seconds, code) => {
  expect(carrierForwardingCode({ carrierId, condition, action: 'set', destination, seconds })).toBe(
    code,
  );
});

test('removes and checks without a destination', () => {
  const busy = { carrierId: 'standard-gsm', condition: 'busy' } as const;
  expect(carrierForwardingCode({ ...busy, action: 'remove' })).toBe('##67#');
  // The ring time 99 would be refused for "set"; here it is ignored, because only "set" reads it.
  expect(carrierForwardingCode({ ...busy, action: 'check', seconds: 99 })).toBe('*#67#');
});

/**
 * An unsupported condition and an unverified one share this sentence, so only the reason tells
 * them apart.
 */
const conditionMessage =
  'This carrier has no confirmed code for that condition. Check its setup instructions.';
const actionMessage = 'This carrier has no confirmed code for that action.';
const timerMessage = 'Choose a confirmed no-answer timer for this carrier.';
const voicemailMessage = 'Use a timer shorter than voicemail pickup.';
const lineMessage = "Use the receiving Zandle line's international number.";
const scopeMessage = "This destination is outside the carrier's documented forwarding scope.";

// The order of the checks decides which refusal wins: carrier, condition, template or timer, then
// destination. Jazz with "all" and 20 seconds thus reports the condition and not the timer. A ring
// time equal to voicemail pickup is refused, since 20 > 20 is false, and NaN fails the same
// comparison. The number +18765550123 begins with +1 but is neither American nor Canadian, so a
// North American scope leaves it out.
test.each([
  ['gone', {}, 'carrier', 'Choose your carrier or Standard GSM.'],
  ['us-verizon', { condition: 'unreachable' }, 'unsupported', conditionMessage],
  ['pk-jazz', { condition: 'all', seconds: 20 }, 'unverified', conditionMessage],
  ['us-t-mobile', { condition: 'busy', action: 'check' }, 'unverified', actionMessage],
  ['au-optus', {}, 'unverified', actionMessage],
  ['us-t-mobile', { seconds: 35 }, 'timer', timerMessage],
  ['us-t-mobile', { condition: 'busy', seconds: 20 }, 'timer', timerMessage],
  ['standard-gsm', { seconds: 20 }, 'timer', timerMessage],
  ['us-t-mobile', { seconds: 20, voicemailSeconds: 20 }, 'timer', voicemailMessage],
  ['us-t-mobile', { seconds: 20, voicemailSeconds: Infinity }, 'timer', voicemailMessage],
  ['us-t-mobile', { seconds: 20, voicemailSeconds: NaN }, 'timer', voicemailMessage],
  ['standard-gsm', { destination: '+1 415 555 0123' }, 'number', lineMessage],
  ['standard-gsm', { destination: undefined }, 'number', lineMessage],
  [
    'standard-gsm',
    { destination: '+14155550' },
    'number',
    'Use a possible international destination number.',
  ],
  ['uk-vodafone', { condition: 'all' }, 'destination', scopeMessage],
  ['us-verizon', { destination: canadian }, 'destination', scopeMessage],
  ['ca-fido', { destination: '+18765550123' }, 'destination', scopeMessage],
  ['pk-jazz', { destination: '+923001234567' }, 'destination', scopeMessage],
  ['jp-au', {}, 'unverified', 'No international destination format is confirmed for this carrier.'],
  [
    'ca-rogers',
    { destination: british },
    'unverified',
    'This documented code requires a North American destination format.',
  ],
  [
    'us-t-mobile',
    { destination: british },
    'number',
    'This documented code needs 1 plus a ten-digit destination.',
  ],
] as const)('%s refuses %o', (carrierId, request, reason, message) => {
  // The request is spread last so that a row overrides these defaults. An explicit undefined
  // destination replaces the American one too.
  expect(() =>
    carrierForwardingCode({
      carrierId,
      condition: 'no-answer',
      action: 'set',
      destination: american,
      ...request,
    }),
  ).toThrow(expect.objectContaining({ reason, message }));
});

test('a carrier that forwards within its network needs to know the destination’s carrier', () => {
  const destination = '+923001234567';
  expect(
    carrierForwardingCode({
      carrierId: 'pk-jazz',
      condition: 'busy',
      action: 'set',
      destination,
      destinationCarrierId: 'pk-jazz',
    }),
  ).toBe('**67*03001234567#');
  // This function passes on no destination carrier, so a same-network row refuses even the number
  // that was accepted above.
  expect(() => validateCarrierForwardingTarget('pk-jazz', destination)).toThrow(
    expect.objectContaining({ reason: 'destination' }),
  );
});
