/*
 * Pins down which line, order or offer is shown for a given set of facts. The table runs givenLine
 * on a bare account with a few facts replaced, and the last test calls readyNumber directly, where
 * open orders and lines rank the other way round.
 */
import { quote as anyQuote } from '@/workspace/numbers/quote.fixture';
import { readyNumber, type KnownOrder } from '../steps/readyNumber';
import { givenLine, type LineFacts } from './givenLine';

/**
 * Two numbers share area code 415 with the bare cell and `b` is in 510, so offering `b` brings up
 * the sentence about the nearest number while offering `a` does not.
 */
const [a, b, c] = ['+14155550101', '+15105550102', '+14155550103'] as const;
const quote = (number: string) => ({ ...anyQuote(0), number });
const line = (number: string, voice = true) => ({ number, label: 'Main', voice });
const order = (number: string, status: KnownOrder['status']) => ({ number, status });

const bare: LineFacts = {
  cell: '+14155550134',
  wanted: undefined,
  lines: [],
  orders: [],
  unconfirmed: [],
  quotes: undefined,
};

// The rows also fix precedence: the later of two lines is shown, a working line hides a pending
// order, and a failed order still comes before an offer.
test.each<[Partial<LineFacts>, object]>([
  [{ orders: [order(a, 'owned'), order(b, 'released')] }, { kind: 'finding' }],
  [{ quotes: 'failed' }, { kind: 'failed' }],
  [{ quotes: [] }, { kind: 'none' }],
  [{ quotes: [quote(a), quote(b)] }, { kind: 'offer', quote: { number: a }, nearest: undefined }],
  [{ quotes: [quote(b)] }, { nearest: 'No numbers are free in 415. We picked (510) 555-0102.' }],
  [{ cell: '+14165550134', quotes: [quote(b)] }, { nearest: undefined }],
  [
    { lines: [line(a), line(b)], orders: [order(c, 'pending')] },
    { kind: 'line', number: b },
  ],
  [{ orders: [order(a, 'pending'), order(b, 'failed')] }, { number: a, state: 'activating' }],
  [
    { orders: [order(b, 'failed')], quotes: [quote(a)] },
    { number: b, state: 'failed' },
  ],
  [
    { wanted: c, lines: [line(a)] },
    { number: c, state: 'activating', unconfirmed: false },
  ],
  [
    { wanted: c, unconfirmed: [c] },
    { state: 'uncertain', unconfirmed: true },
  ],
  [{ wanted: c, orders: [order(c, 'uncertain')], unconfirmed: [c] }, { unconfirmed: false }],
])('given line %#', (facts, expected) => {
  // Matches a subset, so a row names only the fields it is about.
  expect(givenLine({ ...bare, ...facts })).toMatchObject(expected);
});

test('the last step shows an open order before a line, and a line before a failed order', () => {
  // No number is wanted here, so the result depends on order status and position alone: of two
  // open orders, the later one is shown.
  const shown = (orders: KnownOrder[]) => readyNumber(undefined, orders, [line(c)])?.number;
  expect(shown([order(a, 'pending'), order(b, 'uncertain')])).toBe(b);
  expect(shown([order(a, 'failed')])).toBe(c);
  expect(readyNumber(undefined, [order(a, 'owned')], [])).toBeUndefined();
  // The wanted number is written in another format and still finds `a`. Its line wins over the
  // pending order, and `voice` false comes out as `calls` false.
  expect(readyNumber('1 (415) 555-0101', [order(a, 'pending')], [line(a, false)])).toEqual({
    number: a,
    label: 'Main',
    state: 'ready',
    calls: false,
  });
});
