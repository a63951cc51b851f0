/*
 * Searches for, buys and releases phone numbers in a fresh sandbox, and checks what the owner is
 * told at each stage. A search comes first, because a purchase is made from one of its quotes. The
 * clock is then moved on so that the ordered number arrives, and the workspace shows the order,
 * the line and the draft together. Carrier switches make answers slow, refused or lost, and a
 * second account checks that a number goes to one buyer.
 */
import { signedIn, turn } from '../../client';
import { Sandbox } from '../../sandbox';

let sandbox: Sandbox;
let maya: Awaited<ReturnType<typeof signedIn>>;
beforeEach(async () => {
  sandbox = await Sandbox.start();
  maya = await signedIn(sandbox);
});
afterEach(() => turn(sandbox, '/clock', { ms: 0 }));

const numbers = (command: string, body: object) => maya.post(`/v1/numbers/${command}`, body);
const workspace = async () => (await maya.get('/v1/workspace')).body;

async function quoted(search: object = {}) {
  const { body } = await numbers('search', { country: 'US', mode: 'browse', query: '', ...search });
  return body.numbers;
}

test('a number that is found is kept, bought, named and given back', async () => {
  const [quote, other] = await quoted({ mode: 'word', query: 'cook' });
  // On a phone keypad "cook" is 2-6-6-5, so a matching number ends in 2665.
  expect(quote.number).toMatch(/2665$/);
  const { number, country, locality, state } = quote;
  const draft = {
    country: 'US',
    mode: 'word',
    query: 'cook',
    shortlist: [{ number, country, locality, state }],
    selectedNumber: number,
    label: 'Kitchen',
  };
  expect((await numbers('draft', draft)).body.draft).toEqual(draft);
  // This number is in neither the shortlist nor the quotes, so the draft is refused with a 409.
  const never = { ...draft, selectedNumber: '+14155550123' };
  expect((await numbers('draft', never)).status).toBe(409);

  const order = await numbers('purchase', { ...quote, label: 'Kitchen' });
  expect(order.body).toMatchObject({ number, status: 'pending', label: 'Kitchen' });
  // Buying the same number again finds the open order and returns its id, while buying a different
  // one during that time is a conflict.
  expect((await numbers('purchase', quote)).body.id).toBe(order.body.id);
  expect((await numbers('purchase', other)).status).toBe(409);
  expect((await workspace()).numberAcquisitions).toHaveLength(1);

  // 3000 ms is the carrier's default deliveryMs, so the order is due exactly now.
  await turn(sandbox, '/clock', { ms: 3000 });
  const arrived = await workspace();
  expect(arrived.numberAcquisitions).toMatchObject([{ number, status: 'owned' }]);
  expect(arrived.numberDiscoveryDraft).toMatchObject({ shortlist: [], selectedNumber: null });
  const line = arrived.lines.find((known: { number: string }) => known.number === number);
  expect(line).toMatchObject({ label: 'Kitchen', inbound: true, status: 'active' });
  // The number is a line by now, so the quote no longer leads back to the order as it did while
  // that was pending.
  expect((await numbers('purchase', quote)).status).toBe(409);

  const release = { lineId: line.id, confirmNumber: number };
  // The last four digits aren't enough to confirm a release; the whole number has to be repeated.
  expect((await numbers('release', { ...release, confirmNumber: '2665' })).status).toBe(400);
  expect((await numbers('release', release)).body).toEqual({ ok: true });
  const after = await workspace();
  // What remains is the line the account began with. The released one moves to the history with
  // its id and label.
  expect(after.lines).toHaveLength(1);
  expect(after.historicalLines).toEqual([{ id: line.id, number, label: 'Kitchen' }]);
});

test('an order whose answer is lost is neither repeated nor forgotten', async () => {
  const [quote] = await quoted();
  // A lost answer comes after the change has taken effect, so the order is real although its
  // outcome is unknown to the buyer.
  await turn(sandbox, '/carrier', { answer: 'lost' });
  expect((await numbers('purchase', quote)).body.status).toBe('uncertain');
  expect((await numbers('purchase', quote)).body.status).toBe('uncertain');
  await turn(sandbox, '/clock', { ms: 3000 });
  // The number has arrived in spite of the lost answer, and what is owned can't be bought again.
  expect((await numbers('purchase', quote)).status).toBe(409);
  const { lines } = await workspace();
  const line = lines.find((known: { number: string }) => known.number === quote.number);

  const release = { lineId: line.id, confirmNumber: quote.number };
  // The carrier still loses its answers here: the first release takes effect but reports 503, and
  // repeating it must end well instead of failing on a line that is gone.
  expect((await numbers('release', release)).status).toBe(503);
  expect((await numbers('release', release)).body).toEqual({ ok: true });
});

test('a refused order is told, and may be tried again', async () => {
  const [quote] = await quoted();
  await turn(sandbox, '/carrier', { answer: 'refused' });
  expect((await numbers('purchase', quote)).body).toMatchObject({
    status: 'failed',
    error: 'The carrier rejected this number purchase.',
  });
  // A refusal changes nothing at the carrier, so the same quote can be used again without another
  // search.
  await turn(sandbox, '/carrier', { answer: 'done' });
  expect((await numbers('purchase', quote)).body.status).toBe('pending');
});

test('two purchases during one slow answer make one order', async () => {
  const [quote] = await quoted();
  // The 50 ms keep the first purchase waiting at the carrier while the second one comes in.
  await turn(sandbox, '/carrier', { afterMs: 50 });
  const answers = await Promise.all([numbers('purchase', quote), numbers('purchase', quote)]);
  // The purchase that waits for the carrier ends as pending, the other one sees the order still
  // being dispatched. Sorting makes it irrelevant which of the two came first.
  expect(answers.map(({ body }) => body.status).sort()).toEqual(['dispatching', 'pending']);
  expect(new Set(answers.map(({ body }) => body.id)).size).toBe(1);
});

test('a number that somebody has bought is offered to nobody else, nor sold', async () => {
  const jonas = await signedIn(sandbox, 'jonas');
  const near = async () =>
    (await jonas.post('/v1/numbers/search-near', { number: '+15105550177' })).body.numbers;
  const [quote] = await near();
  const { number } = quote;
  // Quotes are kept per account, so maya has to find jonas's number herself before she can buy it.
  // The query is the number without its plus sign.
  await numbers('search', { country: 'US', mode: 'digits', query: number.slice(1) });
  await numbers('purchase', quote);
  // Nor while it is on its way, nor when its buyer hasn't looked since it came.
  expect((await jonas.post('/v1/numbers/purchase', quote)).status).toBe(409);
  await turn(sandbox, '/clock', { ms: 3000 });
  expect((await jonas.post('/v1/numbers/purchase', quote)).status).toBe(409);
  expect(await near()).not.toContainEqual(expect.objectContaining({ number }));
});

test('a quote runs out', async () => {
  const [quote] = await quoted();
  await turn(sandbox, '/clock', { ms: 11 * 60_000 });
  expect(await numbers('purchase', quote)).toEqual({
    status: 409,
    body: { error: 'The number quote expired or changed. Search again.' },
  });
});

test('numbers are offered near another one', async () => {
  const { body } = await numbers('search-near', { number: '+15105550177' });
  expect(body.numbers[0]).toMatchObject({ locality: 'Oakland', state: 'CA' });
  expect(body.numbers[0].number).toMatch(/^\+1510/);
});

test.each(['US', 'GB', 'DE'])(
  'an offer in %s is found again by its whole number',
  async (country) => {
    const [, { number, locality }] = await quoted({ country });
    // Cutting off the plus sign leaves digits alone, so +15105550177 would be searched for as
    // 15105550177.
    const found = await quoted({ country, mode: 'digits', query: number.slice(1) });
    // An array has to match in length too, so the whole number must find exactly one offer, in the
    // same place as before.
    expect(found).toMatchObject([{ number, locality }]);
  },
);

test.each(['Miami', 'Portland'])('a number in %s is offered, but not sold', async (query) => {
  const [quote] = await quoted({ mode: 'place', query });
  expect((await numbers('purchase', quote)).status).toBe(409);
});
