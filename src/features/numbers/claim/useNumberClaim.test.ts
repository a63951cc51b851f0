/*
 * Drives `useNumberClaim` on simulated phones and checks what is bought, shown and told. Most
 * tests open a claim with `openClaim`, set a fault, a carrier answer or a clock, press confirm,
 * and count the purchase requests. The phones are shared by the whole file, so `afterEach` has to
 * undo what a test has set. The last table calls `blockedReason` directly, with no phone.
 */
import { simulatedPhone } from '@/platform/simulated/phone';
import { quote as sampleQuote } from '@/workspace/numbers/quote.fixture';
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';
import { FAMILY, show } from '@/workspace/shared-accounts/family.fixture';
import { blockedReason } from './orderObstacles';

const PURCHASE = '/v1/numbers/purchase';
const UNCONFIRMED = "We couldn't confirm this order. Check its status before trying again.";

let phones: Phones;
/**
 * Filled in `beforeAll` by a dynamic import; a static one would load the module before
 * `startPhones` has run.
 */
let useNumberClaim: typeof import('./useNumberClaim').useNumberClaim;
/**
 * Raised before each search, so the queries run 11, 12, 13 and so on, and no two claims look for
 * the same digits.
 */
let searches = 10;

beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
  ({ useNumberClaim } = await import('./useNumberClaim'));
});
afterEach(async () => {
  phones.reset();
  await phones.forgetPurchases();
  jest.restoreAllMocks();
  await phones.turn('/carrier', { answer: 'done' });
  // An order under way would stand in the way of the next test's.
  await phones.turn('/clock', { ms: 4000 });
});
afterAll(async () => {
  await phones.turn('/clock', { ms: 0 });
  await phones.close();
});

/** The claim of a number that no other test has, opened once the phone is ready. */
async function openClaim(onConfirmed?: () => void) {
  const search = { country: 'US', mode: 'digits', query: String((searches += 1)) };
  const [quote] = (await (await phones.elsewhere()).post('/v1/numbers/search', search)).body
    .numbers;
  // The hook first renders with a sample quote and then gets the real one. The wait below ends
  // when the claim's effect has made the new number the selected one in the draft.
  let shown = sampleQuote(1);
  const phone = await phones.open('maya', () => useNumberClaim(shown, { onConfirmed }));
  shown = quote;
  phone.view.rerender(undefined);
  await eventually(() => expect(phone.workspace.numberDraft.selectedNumber).toBe(quote.number));
  // Emptied so that a test sees just the haptics of its own presses.
  simulatedPhone.haptics.length = 0;
  // Read anew at each call, because every render returns a new claim. One that was held on to
  // would confirm with the state of an old render.
  const claim = () => phone.view.current;
  return { phone, quote, claim, confirm: () => claim().confirmation.confirm() };
}

test('two presses buy once, under the chosen name, and lead to the numbers page', async () => {
  const { phone, quote, claim, confirm } = await openClaim();
  claim().chooseLabel('Work');
  await eventually(() => expect(claim().symbol.glyph).toBe('work'));
  // The second press comes while the first is still under way, and gets undefined instead of a
  // receipt.
  const outcomes = await Promise.all([confirm(), confirm()]);
  expect(outcomes).toMatchObject([{ receipt: { number: quote.number, label: 'Work' } }, undefined]);
  expect(phones.times(PURCHASE)).toBe(1);
  expect(phone.bridge.navigate).toHaveBeenCalledWith('Numbers');
  await eventually(() =>
    expect(claim().confirmation).toMatchObject({ busy: false, orderExists: true, disabled: true }),
  );
  // The owner's own purchase is no obstacle to tell of.
  expect(claim().confirmation.blocked).toBeUndefined();
});

// In all three cases no usable answer comes back, so the app can't know whether the number was
// bought. That is told as a notice and not as a form error, which would invite another try.
test.each([{ lose: 'before' }, { status: 408 }, { status: 502 }] as const)(
  'after %j the order is unconfirmed, and is not sent again',
  async (fault) => {
    const { phone, quote, confirm } = await openClaim();
    await phones.fault({ path: PURCHASE, ...fault });
    await confirm();
    await eventually(() =>
      expect(phone.workspace).toMatchObject({ notice: UNCONFIRMED, formError: null, busy: false }),
    );
    expect(phone.vizez.numberPurchaseChecks).toMatchObject([{ number: quote.number }]);
    // The check that is still open for this number keeps the second press from sending anything.
    await confirm();
    expect(phones.times(PURCHASE)).toBe(1);
  },
);

test('the doubt about an order ends by itself once its number arrives', async () => {
  const { phone, quote, confirm } = await openClaim();
  // The order arrives and just its answer is lost, so the number can still turn up among the lines
  // once the clock has moved on.
  await phones.fault({ path: PURCHASE, lose: 'after' });
  await confirm();
  await phones.turn('/clock', { ms: 8000 });
  await eventually(() =>
    expect(phone.vizez.lines.map(({ number }) => number)).toContain(quote.number),
  );
  await eventually(() => expect(phone.workspace.notice).toBeNull());
  expect(phone.vizez.numberPurchaseChecks).toEqual([]);
});

test('while an order is open no other number can be bought, and no flow moves on with one', async () => {
  const onConfirmed = jest.fn();
  const { phone, claim, confirm } = await openClaim(onConfirmed);
  const search = { country: 'US', mode: 'digits', query: String((searches += 1)) } as const;
  const [first] = (await phone.vizez.searchNumbers(search)).numbers;
  await phones.fault({ path: PURCHASE, lose: 'after' });
  // Bought through the model and not through the claim, so that the claim sees it as an order for
  // another number.
  await expect(phone.vizez.purchaseNumber(first!)).rejects.toThrow();
  await eventually(() => {
    expect(phone.vizez.numberAcquisitions).toMatchObject([{ number: first!.number }]);
    // With no check left open, the doubt rests on the listed order alone, which is the second of
    // the two places where the confirmation looks for it.
    expect(phone.vizez.numberPurchaseChecks).toEqual([]);
    expect(claim().confirmation.blocked).toMatch(/^Your last order isn’t confirmed yet/);
  });
  await confirm();
  expect(phones.times(PURCHASE)).toBe(1);
  expect(onConfirmed).not.toHaveBeenCalled();
});

test('an order in a status that is new to the app keeps out a second, and ends the doubt about it', async () => {
  const { phone, quote, confirm } = await openClaim();
  await phones.fault({ path: PURCHASE, lose: 'before' });
  await confirm();
  await eventually(() =>
    expect(phone.vizez.numberPurchaseChecks).toMatchObject([{ number: quote.number }]),
  );
  // The status is one that the app has no case for. It must still end the check on this number and
  // block the purchase of another.
  const order = { id: 'new', number: quote.number, status: 'in-review' };
  await phones.turn('/newer', { fields: { numberAcquisitions: [order] } });
  await eventually(() => expect(phone.vizez.numberPurchaseChecks).toEqual([]));
  phone.close();

  const next = await openClaim();
  await eventually(() =>
    expect(next.claim().confirmation.blocked).toMatch(/^Your last order isn’t confirmed yet/),
  );
  await next.confirm();
  expect(phones.times(PURCHASE)).toBe(1);
  // Put back here, because `afterEach` doesn't reset these fields.
  await phones.turn('/newer', { fields: {} });
});

// Unlike a 408 or 502, these answers settle that nothing was bought. So the server's sentence
// becomes the claim's error, the button stays usable and the owner stays on the page.
test.each([
  { status: 409, body: { error: 'The number quote expired or changed. Search again.' } },
  { status: 503, body: { error: 'No number was bought.', unsent: true } },
])('a refusal with $status stays under review with its sentence', async (fault) => {
  const { phone, claim, confirm } = await openClaim();
  await phones.fault({ path: PURCHASE, ...fault });
  await confirm();
  await eventually(() =>
    expect(claim()).toMatchObject({ error: fault.body.error, confirmation: { disabled: false } }),
  );
  expect(phone.bridge.navigate).not.toHaveBeenCalled();
});

// `onConfirmed` is called in all three cases, since it tells that the order has left the device
// and not that it succeeded. The haptic is kept for success.
test.each([
  ['done', ['confirm']],
  ['refused', []],
  ['lost', []],
])('a flow moves on when the carrier is "%s", with the haptics %j', async (answer, haptics) => {
  const onConfirmed = jest.fn();
  const { confirm } = await openClaim(onConfirmed);
  await phones.turn('/carrier', { answer });
  await confirm();
  expect(onConfirmed).toHaveBeenCalledTimes(1);
  expect(simulatedPhone.haptics).toEqual(haptics);
});

test('an offer that is come back to from the picker is the selected number again', async () => {
  const [offered, picked] = [sampleQuote(1), sampleQuote(2)];
  // Read by the hook's callback at each render, so `bring` has to rerender for a change to take
  // effect.
  let inFront = false;
  const phone = await phones.open('maya', () => useNumberClaim(offered, { inFront }));
  const bring = (toFront: boolean) => {
    inFront = toFront;
    phone.view.rerender(undefined);
  };
  const selected = (number: string) =>
    eventually(() => expect(phone.workspace.numberDraft.selectedNumber).toBe(number));
  bring(true);
  await selected(offered.number);
  bring(false);
  // Stands in for the picker's choice. The claim isn't in front, so it leaves this draft alone.
  phone.actions.updateNumberDraft({ selectedNumber: picked.number, label: 'Other' });
  await selected(picked.number);
  // The offered number hasn't changed, so it is the change of `inFront` that runs the selecting
  // effect again.
  bring(true);
  await selected(offered.number);
});

test('nothing is bought when the choices cannot be saved', async () => {
  const { claim, confirm } = await openClaim();
  // Makes the saving step reject, which ends the run before the purchase step.
  Object.assign(simulatedPhone, { keyValuesFail: true, storageFails: true });
  await confirm().finally(() =>
    Object.assign(simulatedPhone, { keyValuesFail: false, storageFails: false }),
  );
  await eventually(() => expect(claim().error).toMatch(/No order was submitted. Try again.$/));
  expect(phones.times(PURCHASE)).toBe(0);
});

test('nothing is bought when the screen goes while the choices are saved', async () => {
  const { phone, confirm } = await openClaim();
  const outcome = confirm();
  // Closed right after the press, before the saving has settled. The run then finds that it can't
  // continue, and stops short of the purchase.
  phone.close();
  // Either no outcome or 'NotSubmitted' will do; what matters is that no receipt comes back.
  expect((await outcome)?._tag).not.toBe('Acknowledged');
  expect(phones.times(PURCHASE)).toBe(0);
});

test('a purchase that was left under way is not joined by a second', async () => {
  const { phone, confirm } = await openClaim();
  // The delay keeps the purchase open while the owner goes to another account and back.
  await phones.fault({ path: PURCHASE, delayMs: 3000 });
  const first = confirm();
  await eventually(() => expect(phones.times(PURCHASE)).toBe(1));
  await show(phone, FAMILY);
  await show(phone, phone.vizez.account.id);
  expect(await confirm()).toBeUndefined();
  await first;
  expect(phones.times(PURCHASE)).toBe(1);
});

test('a quote that ran out in the background is not bought, and says so on the return', async () => {
  const { claim, confirm } = await openClaim();
  simulatedPhone.background();
  // The clock stands exactly on the deadline, which already counts as passed, since the comparison
  // is `>=`.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(claim().confirmation.deadline);
  // Pressed before the hook has noticed the expiry, so it is the clock check inside `confirm` that
  // stops it.
  expect(await confirm()).toBeUndefined();
  simulatedPhone.foreground();
  await eventually(() => expect(claim().confirmation.expired).toBe(true), 2000);
  clock.mockRestore();
  expect(phones.times(PURCHASE)).toBe(0);
});

test('a name is cut to 40, without half an emoji', async () => {
  const { claim } = await openClaim();
  // 39 letters and an emoji of two UTF-16 units make 41. A cut at 40 would split the emoji, so all
  // of it goes and 39 remain.
  claim().setLabel(`${'a'.repeat(39)}😀`);
  await eventually(() => expect(claim().label).toBe('a'.repeat(39)));
});

// Each row gives the facts that differ from `none`, then the changes to the quote, then the
// sentence that must win. In the fifth row `connected` stays false, so "Reconnect" comes before
// the order under way.
test.each([
  [{ orderExists: true, expired: true }, {}, /already ordered/],
  [{ expired: true }, { addressRequirements: 'local' }, /quote expired/],
  [{}, { addressRequirements: 'local', capabilities: { voice: true, sms: false } }, /address/],
  [{}, { capabilities: { voice: true, sms: false } }, /weren't confirmed/],
  [{ ordering: true }, {}, /^Reconnect/],
  [{ ordering: true, otherInDoubt: true, connected: true }, {}, /last order is still being placed/],
  [{ otherInDoubt: true, connected: true }, {}, /last order isn’t confirmed yet/],
])('of several obstacles the first is told: %j %j', (now, quote, reason) => {
  const none = { orderExists: false, expired: false, connected: false, ordering: false };
  const facts = { ...none, otherInDoubt: false, ...now };
  expect(blockedReason({ ...sampleQuote(1), ...quote }, facts)).toMatch(reason);
});
