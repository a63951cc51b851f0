/*
 * Checks the cards that a person sees for a carrier, using the real catalog. The plan turns a
 * refusal into a card with a message, so a carrier without codes still yields cards and nothing is
 * thrown. Each case flattens the cards to short texts, which compares their order, codes and ring
 * times at once.
 */
import { forwardingRingTimes } from './forwardingCarrier';
import { forwardingCodePlan } from './forwardingCodePlan';

const destination = '+14155550123';
const noAction = 'This carrier has no confirmed code for that action.';
const noCondition =
  'This carrier has no confirmed code for that condition. Check its setup instructions.';

/** "id code" or "id message" for each card, with the ring time that its code carries. */
function cards(plan: ReturnType<typeof forwardingCodePlan>) {
  return plan.cards.map((card) =>
    'code' in card
      ? [card.id, card.code, ...(card.ringSeconds ? [`${card.ringSeconds} s`] : [])].join(' ')
      : `${card.id} ${card.message}`,
  );
}

// A ring time of 20 is requested in each row, but only T-Mobile's code carries it here. AT&T gets
// the generic codes, hence standard is true. An unlisted carrier resolves to the Standard GSM row
// itself, whose codes are its own, so standard stays false.
test.each([
  [
    'standard-gsm',
    ['no-answer **61*+14155550123#', 'busy **67*+14155550123#', 'unreachable **62*+14155550123#'],
    { standard: false, ringTime: false, unreachable: true },
  ],
  [
    'us-t-mobile',
    [
      'no-answer **61*14155550123**20# 20 s',
      'busy **67*14155550123#',
      'unreachable **62*14155550123#',
    ],
    { standard: false, ringTime: true, unreachable: true },
  ],
  [
    'us-verizon',
    ['no-answer-busy *714155550123'],
    { standard: false, ringTime: false, unreachable: false },
  ],
  [
    'us-visible',
    ['no-answer-busy *714155550123'],
    { standard: false, ringTime: false, unreachable: false },
  ],
  [
    'us-att',
    ['no-answer **61*+14155550123#', 'busy **67*+14155550123#', 'unreachable **62*+14155550123#'],
    { standard: true, ringTime: false, unreachable: true },
  ],
  [
    'in-airtel',
    [`no-answer ${noAction}`, `busy ${noAction}`, `unreachable ${noAction}`],
    { standard: false },
  ],
  [
    'us-google-fi',
    [`no-answer ${noCondition}`, `busy ${noCondition}`, `unreachable ${noCondition}`],
    { standard: false },
  ],
  [
    'a carrier no longer listed',
    ['no-answer **61*+14155550123#', 'busy **67*+14155550123#', 'unreachable **62*+14155550123#'],
    { standard: false },
  ],
])('missed calls on %s', (carrierId, expected, flags) => {
  const plan = forwardingCodePlan({ carrierId, destination, ringSeconds: 20, scope: 'missed' });
  expect(cards(plan)).toEqual(expected);
  // A partial match, so rows can leave out flags they don't care about.
  expect(plan).toMatchObject(flags);
});

test.each([
  ['us-t-mobile', 'all **21*14155550123#'],
  ['us-verizon', 'all *724155550123'],
  ['us-cricket', 'all **21*+14155550123#'],
  ['fr-bouygues', `all ${noAction}`],
])('every call on %s', (carrierId, card) => {
  // Comparing with a one-item list also proves that this scope yields a single card.
  expect(cards(forwardingCodePlan({ carrierId, destination, scope: 'every' }))).toEqual([card]);
});

// With 15 the timer template is used. 25 isn't allowed, so it is dropped before the code is built;
// the lookup then falls to the plain no-answer template, which this carrier lacks, and the card
// reports the missing action instead of a timer error.
test('a ring time that the carrier lacks is dropped, even where no code is left', () => {
  const plan = (ringSeconds: number) =>
    forwardingCodePlan({ carrierId: 'es-orange', destination, ringSeconds, scope: 'missed' });
  expect(cards(plan(15))[0]).toBe('no-answer **61*+14155550123**15# 15 s');
  expect(cards(plan(25))[0]).toBe(`no-answer ${noAction}`);
  expect(plan(25).ringTime).toBe(false);
});

test('offers only ring times that the carrier takes', () => {
  expect(forwardingRingTimes('es-orange')).toEqual([5, 10, 15, 20]);
  expect(forwardingRingTimes('jp-docomo')).toHaveLength(121);
  // Verizon's family is given no ring times, whatever its timer holds.
  expect(forwardingRingTimes('us-verizon')).toEqual([]);
  expect(forwardingRingTimes('be-orange')).toEqual([]);
});
