/*
 * Runs the app against a sandboxed service and checks what becomes of number purchases, line
 * changes, transfers and number choices when requests are delayed, lost or refused. A test opens a
 * phone, plans a fault for one path, gives a command and then polls the shown state with
 * `eventually`, while `phones.times` tells how often the path was really called. With `lose:
 * 'before'` the service never acts on the request; with 'after' it acts and the answer is lost.
 * The sandbox's data outlives a test, so tests that mute streams, move the clock or plant a line
 * undo that themselves.
 */
import type { NumberDiscoveryResult } from '@/domain';
import { simulatedPhone } from '@/platform/simulated/phone';
import { phoneOf } from '../../../sandbox/phone';
import { eventually, startPhones, type OpenPhone, type Phones } from '../phone.fixture';

const purchase = '/v1/numbers/purchase';

let phones: Phones;
beforeAll(async () => void (phones = await startPhones()));
afterEach(() => {
  // Closes the apps first, so none is still running when the device's record of sent purchases is
  // wiped.
  phones.reset();
  return phones.forgetPurchases();
});
afterAll(() => phones.close());

let ending = 10;

/** Never the same twice: an earlier test's order may be delivered at any moment. */
async function offers(phone: OpenPhone): Promise<[NumberDiscoveryResult, NumberDiscoveryResult]> {
  // Raised before use: the first call searches for '11', the next for '12'.
  const search = { country: 'US', mode: 'digits', query: String((ending += 1)) } as const;
  const [first, second] = (await phone.vizez.searchNumbers(search)).numbers;
  return [first!, second!];
}

/** Has the carrier hand the number over. */
async function delivered(phone: OpenPhone, number: string) {
  // Polls for up to the default 8000 ms; the number has then been seen, hence the `!` on the
  // lookup below.
  await eventually(() => expect(phone.vizez.lines.map((line) => line.number)).toContain(number));
  return phone.vizez.lines.find((line) => line.number === number)!;
}

describe('a purchase', () => {
  test('becomes an order and then a line, which can be renamed and given back', async () => {
    const phone = await phones.open();
    const [quote] = await offers(phone);
    await phone.vizez.purchaseNumber(quote, 'Shop');
    await eventually(() =>
      expect(phone.vizez.numberAcquisitions).toMatchObject([{ status: 'pending', label: 'Shop' }]),
    );
    const line = await delivered(phone, quote.number);
    // Not polled on purpose: once the line is shown, its order must already be gone, or the number
    // would appear twice.
    expect(phone.vizez.numberAcquisitions).toEqual([]);

    await phone.vizez.renameLine(line.id, 'Store');
    await eventually(() => expect(phone.vizez.lines.at(-1)?.label).toBe('Store'));
    await phone.vizez.releaseNumber(line.id, line.number);
    await eventually(() => expect(phone.vizez.lines.at(-1)?.id).not.toBe(line.id));
  });

  test('shows as ordered although its page has gone and no news comes', async () => {
    const phone = await phones.open();
    const [quote] = await offers(phone);
    // With the streams silent, the order can only show through what the purchase itself does after
    // its answer.
    await phones.turn('/streams/mute', { muted: true });
    await phones.fault({ path: purchase, delayMs: 200 });
    let shown = true;
    const buying = phone.vizez.purchaseNumber(quote, '', () => shown);
    // The page may go only once the request has arrived; any earlier and the purchase would be
    // refused as not submitted.
    await eventually(() => expect(phones.times(purchase)).toBe(1));
    shown = false;
    await buying;
    const ordered = expect.objectContaining({ number: quote.number });
    // Allows 1000 ms instead of 8000, and looks for this one order whatever else is listed.
    await eventually(() => expect(phone.vizez.numberAcquisitions).toContainEqual(ordered), 1000);
    await phones.turn('/streams/mute', { muted: false });
    await delivered(phone, quote.number);
  });

  test('under way when the app ends is in doubt at the next start, until its order shows', async () => {
    const before = await phones.open('jonas');
    const [quote] = await offers(before);
    // Four seconds leave time to close the app and start it again while the first request is still
    // unanswered.
    await phones.fault({ path: purchase, delayMs: 4000 });
    const buying = before.vizez.purchaseNumber(quote).catch(() => {});
    await eventually(() => expect(phones.times(purchase)).toBe(1));
    before.close();

    // Opened without `phones.reset()`, which would drop the planned delay along with closing the
    // apps.
    const phone = await phones.open('jonas');
    await eventually(() =>
      expect(phone.vizez.numberPurchaseChecks).toMatchObject([{ number: quote.number }]),
    );
    // Refused on the device: the count at the end is still 1, so this second attempt never reached
    // the service.
    await expect(phone.vizez.purchaseNumber(quote)).rejects.toThrow('This order is unconfirmed.');
    await buying;
    await delivered(phone, quote.number);
    expect(phone.vizez.numberPurchaseChecks).toEqual([]);
    expect(phones.times(purchase)).toBe(1);
    phone.close();

    // A third start shows that the settled purchase was also removed from what the device keeps,
    // not just from the screen.
    const later = await phones.open('jonas');
    expect(later.vizez.numberPurchaseChecks).toEqual([]);
  });

  // The flag says whether the purchase may have gone through. A lost request, a 408, a 502 or an
  // unreadable 200 leaves that open; a 409, or a 503 that says `unsent`, settles that it did not.
  test.each([
    [{ lose: 'before' }, true],
    [{ status: 408 }, true],
    [{ status: 502 }, true],
    [{ status: 200, body: 'An answer of some proxy' }, true],
    [{ status: 503, body: { unsent: true } }, false],
    [{ status: 409 }, false],
  ])('that meets %j is unknown: %s', async (fault, unknown) => {
    const phone = await phones.open();
    const [quote] = await offers(phone);
    // Twice, so that a second attempt which is let through meets the same fault.
    await phones.fault({ path: purchase, ...fault, times: 2 });
    // Turns the rejection into a value, so that its name and kind can be looked at.
    const buy = () => phone.vizez.purchaseNumber(quote).catch((failure) => failure);

    expect(phones.app.outcomeUnknown(await buy())).toBe(unknown);
    expect((await buy()).name === 'NumberPurchaseUnconfirmed').toBe(unknown);
    // If unknown, the second attempt is held back and the count stays at 1; if known to have
    // failed, buying again is allowed and makes it 2.
    expect(phones.times(purchase)).toBe(unknown ? 1 : 2);
    await phone.vizez.checkNumberPurchaseStatus(quote.number);
    const message = 'Order status is still unconfirmed. Check again later.';
    // A check can't settle an unknown purchase here, as no order exists to be found; a known
    // failure leaves nothing to check.
    const checks = unknown ? [{ number: quote.number, checking: false, message }] : [];
    await eventually(() => expect(phone.vizez.numberPurchaseChecks).toEqual(checks));
  });

  test('that the phone has slept upon is not given up at once: it may only just have left', async () => {
    const phone = await phones.open();
    const [quote] = await offers(phone);
    await phones.fault({ path: purchase, delayMs: 300, lose: 'before' });
    const buying = phone.vizez.purchaseNumber(quote).catch(() => {});
    await eventually(() => expect(phones.times(purchase)).toBe(1));
    // Moves the clock on by an hour (3,600,000 ms) while the request is under way, so its age
    // alone would make it look long lost.
    await phones.turn('/clock', { ms: 3_600_000 });
    await buying;
    await phone.vizez.checkNumberPurchaseStatus(quote.number);
    const message = 'Order status is still unconfirmed. Check again later.';
    await eventually(() => expect(phone.vizez.numberPurchaseChecks).toMatchObject([{ message }]));
    await phones.turn('/clock', { ms: 0 });
  });

  test('whose answer alone was lost is settled by a check, without being sent again', async () => {
    const phone = await phones.open();
    const [quote] = await offers(phone);
    // The news of the order would settle it too.
    await phones.turn('/streams/mute', { muted: true });
    await phones.fault({ path: purchase, lose: 'after' });
    await expect(phone.vizez.purchaseNumber(quote)).rejects.toThrow();
    await eventually(() => expect(phone.vizez.numberPurchaseChecks).toHaveLength(1));

    // Asks anew in each round, because the first check need not find the order yet.
    await eventually(async () => {
      await phone.vizez.checkNumberPurchaseStatus(quote.number);
      expect(phone.vizez.numberPurchaseChecks).toEqual([]);
    });
    // Still 1 after all those checks: they only look and never buy.
    expect(phones.times(purchase)).toBe(1);
    await phones.turn('/streams/mute', { muted: false });
  });

  test('is known by its line, also while that is still being set up', async () => {
    const phone = await phones.open();
    const [quote] = await offers(phone);
    const { number, country, capabilities } = quote;
    // Lost before the service acts, so there is no order and only the line planted below can
    // settle the doubt.
    await phones.fault({ path: purchase, lose: 'before' });
    await expect(phone.vizez.purchaseNumber(quote)).rejects.toThrow();
    await eventually(() => expect(phone.vizez.numberPurchaseChecks).toHaveLength(1));

    const { lines } = phoneOf(phones.sandbox.account(phone.vizez.account.id));
    const line = { id: 'new', number, country, ...capabilities, label: 'New', inbound: false };
    // Written straight into the sandbox's account, past the API, with a status that is not yet a
    // working line.
    lines.set(line.id, { ...line, status: 'provisioning' });
    await phone.vizez.checkNumberPurchaseStatus(number);
    await eventually(() => expect(phone.vizez.numberPurchaseChecks).toEqual([]));
    // Taken out again, or later tests on this account would find it among their lines.
    lines.delete(line.id);
  });

  test('never leaves when its screen or its account goes while the credentials are read', async () => {
    const phone = await phones.open();
    const [quote] = await offers(phone);
    const refusal = {
      name: 'NumberPurchaseNotSubmitted',
      message: 'Review this number again in the current workspace.',
    };
    let shown = true;
    const abandoned = phone.vizez.purchaseNumber(quote, '', () => shown);
    // Set in the same turn as the call, before any awaited step of the purchase can continue.
    shown = false;
    await expect(abandoned).rejects.toMatchObject(refusal);
    // What never left can't be in doubt, so nothing is kept to check.
    expect(phone.vizez.numberPurchaseChecks).toEqual([]);

    const late = phone.vizez.purchaseNumber(quote);
    phone.close();
    await expect(late).rejects.toMatchObject(refusal);
    // Covers both attempts, the one whose screen went and the one whose app was closed.
    expect(phones.times(purchase)).toBe(0);
  });
});

describe('a change of a line', () => {
  const redirects = '/v1/lines/redirected-numbers';
  const number = '+14155550155';
  type Change = (phone: OpenPhone, lineId: string) => Promise<void>;

  // The rows share one account whose data stays, so the removal comes after the addition of the
  // same number.
  test.each<[string, Change]>([
    ['/v1/lines/label', ({ vizez }, id) => vizez.renameLine(id, 'Travel')],
    [
      redirects,
      ({ vizez }, id) => vizez.addRedirectedNumber(id, number, 'Desk', { scope: 'every' }),
    ],
    [`${redirects}/remove`, ({ vizez }, id) => vizez.removeRedirectedNumber(id, number)],
  ])('by %s fails unless it took effect, whatever was lost', async (path, change) => {
    const phone = await phones.open();
    const { id } = phone.vizez.lines[0]!;
    // The first attempt never takes effect and must reject. The second does take effect but loses
    // its answer, and must resolve.
    await phones.fault({ path, lose: 'before' });
    await expect(change(phone, id)).rejects.toThrow();
    await phones.fault({ path, lose: 'after' });
    // So is the read that is to tell.
    await phones.fault({ path: '/v1/sync', lose: 'before' });
    await change(phone, id);
    // One request for each attempt: a lost answer is cleared up by reading, not by sending the
    // change again.
    expect(phones.times(path)).toBe(2);
  });
});

test('out of reach, commands are refused as never sent', async () => {
  const phone = await phones.open();
  const [quote] = await offers(phone);
  // Only the sync paths are cut, so a command would still get through if sent; the refusals below
  // are the app's own.
  await phones.cutOff();
  // The app has to notice the loss by itself first; until then it would still send commands.
  await eventually(() => expect(phone.vizez.reachable).toBe(false));
  const message = 'Reconnect before changing your phone service.';

  await expect(phone.vizez.purchaseNumber(quote)).rejects.toMatchObject({
    name: 'NumberPurchaseNotSubmitted',
    message,
  });
  await expect(phone.vizez.startRedirectTest('line', quote.number, 'id')).rejects.toMatchObject({
    message,
    unsent: true,
  });
  await expect(phone.vizez.submitPort('order')).rejects.toThrow(message);
});

describe('a transfer command', () => {
  const start = '/v1/numbers/ports/start';

  test('is checked once more before it leaves', async () => {
    const phone = await phones.open();
    let shown = true;
    const begun = phone.vizez.startPort('+13125550141', 'Old', () => shown);
    // As with a purchase, the screen goes right after the call and the request must not leave.
    shown = false;
    await expect(begun).rejects.toThrow(
      'Open this transfer again in your current Personal account.',
    );
    expect(phones.times(start)).toBe(0);
  });

  test('whose answer is lost is not repeated, and the order shows all the same', async () => {
    const phone = await phones.open();
    await phones.fault({ path: start, lose: 'after' });
    await expect(phone.vizez.startPort('+13125550141', 'Old')).rejects.toThrow();
    // The order was made although its answer was lost, so it arrives with the workspace.
    await eventually(() => expect(phone.vizez.portOrders).toHaveLength(1));
    expect(phones.times(start)).toBe(1);

    const { id, status } = await phone.vizez.cancelPort(phone.vizez.portOrders[0]!.id);
    // Compared with the status that the cancellation returned, so the shown order must catch up
    // with that answer.
    await eventually(() => expect(phone.vizez.portOrders).toMatchObject([{ id, status }]));
  });
});

describe('the number choices', () => {
  const draftPath = '/v1/numbers/draft';
  const listed = (phone: OpenPhone) =>
    phone.workspace.numberDraft.shortlist.map(({ number }) => number);

  test('made out of reach survive a restart, win over the service and then reach it once', async () => {
    const before = await phones.open();
    const quotes = await offers(before);
    await phones.cutOff();
    await eventually(() => expect(before.vizez.reachable).toBe(false));
    for (const quote of quotes) before.actions.toggleNumberShortlist(quote);
    await eventually(() => expect(before.vizez.numberDiscoveryDraft.shortlist).toHaveLength(2));
    // Awaited so that the choices are on the device before the app is closed.
    await before.actions.persistNumberDraft();
    expect(phones.times(draftPath)).toBe(0);
    // Closes the app and, through `begin`, ends the cut, but leaves what the device has saved.
    phones.reset();

    const phone = await phones.open();
    // `open` has waited for fresh data from the service, so the device's choices must have
    // outlasted it.
    expect(listed(phone)).toEqual(quotes.map(({ number }) => number));
    await eventually(() => expect(phone.vizez.numberDraftPendingSync).toBe(false));
    expect(phones.times(draftPath)).toBe(1);
    // Read by a separate client, which shows that the service itself holds both numbers.
    const { body } = await (await phones.elsewhere()).get('/v1/workspace');
    expect(body.numberDiscoveryDraft.shortlist).toHaveLength(2);
  });

  test('are put back when the device can not save them', async () => {
    const phone = await phones.open();
    const draft = phone.vizez.numberDiscoveryDraft;
    simulatedPhone.keyValuesFail = true;
    await expect(
      phone.vizez.saveNumberDiscoveryDraft({ ...draft, label: 'Lost' }),
    ).rejects.toThrow();
    // The simulated device is shared by the tests, so the failure is switched off before anything
    // else is saved.
    simulatedPhone.keyValuesFail = false;
    await phone.vizez.refresh();
    // Neither the new label nor a pending mark may remain, since nothing was stored that could be
    // sent later.
    expect(phone.vizez).toMatchObject({
      numberDiscoveryDraft: draft,
      numberDraftPendingSync: false,
    });
  });

  test('stay pending, with the reason, when the service refuses them', async () => {
    // The next save of the workspace clears the error, so all that were shown are noted.
    const shown = new Set<string | null>();
    // Runs inside the app's providers and notes the error at every draw, so one that is soon
    // cleared is still caught.
    const phone = await phones.open('maya', function useShownErrors() {
      shown.add(phones.app.useVizezState((vizez) => vizez.localStorageError));
    });
    phone.actions.updateNumberDraft({ selectedNumber: '+12025559999' });
    await eventually(() =>
      expect([...shown]).toContain(
        'Number choices saved on this device; sync pending: Search again before naming this number.',
      ),
    );
    // Tried once and still pending: the refusal neither drops the choice nor has it sent again
    // straight away.
    expect([phone.vizez.numberDraftPendingSync, phones.times(draftPath)]).toEqual([true, 1]);
  });
});
