/*
 * Plays number purchases through whole phones, against a sandbox that can lose or delay answers
 * and whose clock can be turned. The tests share one set of phones, which is reset after each of
 * them. They follow an order from its quote, through a time of doubt, to the owned line, and check
 * that a doubted order holds up another one and that a bought number stays visible on the way.
 */
import type { NumberDiscoveryResult } from '@/domain';
import { eventually, startPhones, type OpenPhone, type Phones } from '../../phone.fixture';
import { FAMILY, show } from '../family.fixture';

const BUSINESS = 'workspace:business';
const PERSONAL = 'account-maya';

let phones: Phones;
/**
 * Counts on across the tests, so that no two searches ask for the same digits: the first asks for
 * '11', the next for '12'.
 */
let ending = 10;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
// Without this, an order left in doubt by one test could hold up the purchase of the next.
afterEach(async () => {
  phones.reset();
  await phones.turn('/clock', { ms: 0 });
  await phones.forgetPurchases();
});
afterAll(() => phones.close());

async function offers(phone: OpenPhone): Promise<NumberDiscoveryResult[]> {
  const search = { country: 'US', mode: 'digits', query: String((ending += 1)) } as const;
  return (await phone.vizez.searchNumbers(search)).numbers;
}

/**
 * Requests carry the account encoded, so 'workspace:family' is counted under 'workspace%3Afamily'.
 */
const purchaseIn = (account: string) =>
  account === PERSONAL
    ? '/v1/numbers/purchase'
    : `/v1/workspaces/${encodeURIComponent(account)}/vizez/numbers/purchase`;
/**
 * A check marked missing has been given up and no longer counts as doubt.
 */
const doubted = (phone: OpenPhone) =>
  phone.vizez.numberPurchaseChecks.filter(({ missing }) => !missing).map(({ number }) => number);

async function openIn(account: string): Promise<OpenPhone> {
  const phone = await phones.open();
  await show(phone, account);
  return phone;
}

test.each([FAMILY, BUSINESS])(
  'in %s a purchase whose answer was lost is in doubt until its number shows',
  async (account) => {
    const phone = await openIn(account);
    const [quote, other] = await offers(phone);
    // The read that could settle the order fails as well, so the doubt can be seen.
    await phones.fault({ path: '/v1/workspaces/:id/vizez/sync', lose: 'before' });
    // The purchase itself is carried out and just its answer is lost, which is why the number
    // turns up among the owned lines further down.
    await phones.fault({ path: '/v1/workspaces/:id/vizez/numbers/purchase', lose: 'after' });
    await expect(phone.vizez.purchaseNumber(quote!)).rejects.toThrow();
    await eventually(() => expect(doubted(phone)).toEqual([quote!.number]));
    // Doubt about one number holds up the order of a different one, too.
    await expect(phone.vizez.purchaseNumber(other!)).rejects.toThrow('This order is unconfirmed.');
    // The doubt stays with the shared account and doesn't show among the personal checks.
    expect(phone.vizez.personal?.numberPurchaseChecks).toEqual([]);

    await phones.turn('/clock', { ms: 8000 });
    await phone.vizez.checkNumberPurchaseStatus(quote!.number);
    await eventually(() => expect(doubted(phone)).toEqual([]));
    await eventually(async () => {
      await phone.workspaces.refresh();
      const owned = phone.workspaces.overview?.lines.map(({ number }) => number);
      expect(owned).toContain(quote!.number);
    });
    expect(doubted(phone)).toEqual([]);
    // Neither the status check nor the refused second order has sent another purchase.
    expect(phones.times(purchaseIn(account))).toBe(1);
  },
);

/** Notes the numbers that the account shows in any way, at every drawing. */
async function watchedIn(account: string) {
  const { useSharedWorkspaces } = await import('@/data');
  const drawings: string[][] = [];
  const phone = await phones.open('maya', () => {
    const { overview } = useSharedWorkspaces();
    const shown = phones.app.useVizezShallow(({ numberAcquisitions, numberPurchaseChecks }) => ({
      numberAcquisitions,
      numberPurchaseChecks,
    }));
    // A number counts as shown in any of three places: the acquisitions, the purchase checks or
    // the overview's lines.
    const rows = [...Object.values(shown).flat(), ...(overview?.lines ?? [])];
    drawings.push(rows.map(({ number }) => number));
  });
  await show(phone, account);
  return { phone, drawings };
}

const answerLost = { path: '/v1/workspaces/:id/vizez/numbers/purchase', lose: 'after' };
const ordersLost = { path: '/v1/workspaces/:id/vizez/sync', lose: 'before', times: 3 };
const overviewLost = { path: '/v1/workspaces/:id', lose: 'before', times: 2 };

test.each([
  ['its order can not be read', [ordersLost], []],
  ['the answer is lost, and then the overview', [answerLost], [overviewLost]],
])('a number that was bought is never out of sight, though %s', async (_, buying, arriving) => {
  const { phone, drawings } = await watchedIn(FAMILY);
  const [quote] = await offers(phone);
  // Looks at the latest drawing unless it is given another one, as the filter at the end does.
  const isInSight = (numbers = drawings.at(-1)!) => numbers.includes(quote!.number);
  for (const fault of buying) await phones.fault(fault);
  // Whether the purchase reports success doesn't matter here, only what is drawn afterwards.
  await phone.vizez.purchaseNumber(quote!).catch(() => {});
  await phone.vizez.refresh();
  await eventually(() => expect(isInSight()).toBe(true), 1000);

  // Keeps just the latest drawing, where the number is in sight. The ones from before the purchase
  // would otherwise count as gaps.
  drawings.splice(0, drawings.length - 1);
  for (const fault of arriving) await phones.fault(fault);
  await phones.turn('/clock', { ms: 8000 });
  const owned = () => phone.workspaces.overview?.lines.map(({ number }) => number);
  await eventually(async () => {
    await phone.vizez.refresh();
    await phone.vizez.checkNumberPurchaseStatus(quote!.number);
    expect(owned()).toContain(quote!.number);
  });
  // Each drawing since then must show the number, also while it passes from the order to the
  // overview's lines.
  expect(drawings.filter((numbers) => !isInSight(numbers))).toEqual([]);
});

test('no text waits for the overview that lists a new number', async () => {
  const phone = await openIn(FAMILY);
  const [quote] = await offers(phone);
  await phone.vizez.purchaseNumber(quote!);
  await eventually(() => expect(phone.vizez.numberAcquisitions).toHaveLength(1));
  // The reads after the purchase are through by then.
  await new Promise((resolve) => setTimeout(resolve, 1000));
  // A text that waited for the overview would now come 20 seconds late.
  await phones.fault({ path: '/v1/workspaces/:id', delayMs: 20_000, times: 100 });
  await phones.turn('/clock', { ms: 8000 });
  await phones.turn('/texts/receive', { account: FAMILY, from: '+12025550136', text: 'Hello?' });
  // Not awaited, since the refresh may itself be held up by the slow overview.
  void phone.vizez.refresh();
  const texts = () => phone.vizez.messages.map(({ text }) => text);
  await eventually(() => expect(texts()).toContain('Hello?'));
});

test.each([PERSONAL, FAMILY])(
  'in %s a purchase that never arrived stands in the way for a minute, also after a restart',
  async (account) => {
    const before = await openIn(account);
    const [quote] = await offers(before);
    // Faults name a shared account's path with ':id' in place of the encoded id. The personal path
    // has no such part, so the replacement leaves it unchanged.
    await phones.fault({
      path: purchaseIn(account).replace(encodeURIComponent(FAMILY), ':id'),
      lose: 'before',
    });
    await expect(before.vizez.purchaseNumber(quote!)).rejects.toThrow();
    phones.reset();

    // A new phone, which has to find the doubted order in what outlived the first one.
    const phone = await openIn(account);
    const [other] = await offers(phone);
    await eventually(() => expect(doubted(phone)).toEqual([quote!.number]));
    await expect(phone.vizez.purchaseNumber(other!)).rejects.toThrow('This order is unconfirmed.');
    // While an order is in doubt, asking for a number leads to the Numbers screen and opens no
    // sheet.
    phone.actions.open('number');
    expect(phone.bridge.navigate).toHaveBeenCalledWith('Numbers');
    expect(phone.workspace.sheet).toBeNull();
    // The look at the start began too early to give the order up.
    await eventually(() =>
      expect(phone.vizez.numberPurchaseChecks).toMatchObject([{ checking: false }]),
    );

    // Just past the minute, 61 seconds on, a check that finds no order marks it missing, where it
    // was in doubt before.
    await phones.turn('/clock', { ms: 61_000 });
    await phone.vizez.checkNumberPurchaseStatus(quote!.number);
    await eventually(() =>
      expect(phone.vizez.numberPurchaseChecks).toMatchObject([
        { number: quote!.number, missing: true },
      ]),
    );
    // A missing order no longer stands in the way, and buying another number clears its entry.
    await phone.vizez.purchaseNumber(other!);
    await eventually(() => expect(phone.vizez.numberPurchaseChecks).toEqual([]));
    expect(phones.times(purchaseIn(account))).toBe(1);
  },
);
