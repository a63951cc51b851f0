/*
 * Checks that a command which the owner repeats after a lost answer takes effect only once. Each
 * command in the table says how it is pressed and how its effects are counted, and is paired with
 * the accounts it can run in. Every pair is tried with lost answers and with a connection that is
 * silent until the effect is over. The phones are shared by all tests, so a running number keeps
 * the names, texts and numbers of one test apart from those of the others.
 */
import type { NumberDiscoveryResult } from '@/domain';
import { numberOrdersOf } from '../../sandbox/endpoints/numbers/purchases';
import { transfersNowOf } from '../../sandbox/endpoints/numbers/transfers';
import { phoneOf } from '../../sandbox/phone';
import { eventually, startPhones, type OpenPhone, type Phones } from './phone.fixture';
import { FAMILY, inFamily, show } from './shared-accounts/family.fixture';

const PERSONAL = 'account-maya';
const STRANGER = '+14155550177';
/** Those who may be texted, since they have written first. */
const peers = { [PERSONAL]: '+12025550119', [FAMILY]: '+12025550136' };

let phones: Phones;
let turn = 0;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
beforeEach(() => void (turn += 1));
// The order matters: a number still on its way is delivered before the purchases are forgotten, so
// that it can't hold up the next test's purchase.
afterEach(async () => {
  phones.reset();
  await deliver();
  await phones.forgetPurchases();
});
afterAll(() => phones.close());

/** An account gets one number at a time. */
const deliver = () => phones.turn('/clock', { ms: 4000 });

type Account = keyof typeof peers;
/**
 * The quotes are fetched before any fault is set, so each press chooses from the same numbers.
 */
type Hand = { phone: OpenPhone; account: Account; quotes: readonly NumberDiscoveryResult[] };

type Command = {
  only?: Account;
  path: string;
  press(hand: Hand): Promise<unknown>;
  /** As the service has them, whichever press brought them. */
  effects(hand: Hand): number;
  /** Lets the effect come to its end. */
  finish?(hand: Hand): Promise<unknown>;
};

/**
 * In turn 3 this is +13125551003, a number no other turn uses.
 */
const friend = () => `+1312555${1000 + turn}`;
/**
 * Read from the sandbox's own state, so a duplicate that the app doesn't show is counted too.
 */
const atService = ({ account }: Hand) => phoneOf(phones.sandbox.account(account));
const assistantCalls = (hand: Hand) =>
  [...atService(hand).calls.values()].filter(({ objective }) => objective === `Book table ${turn}`);

const commands: Record<string, Command> = {
  'a call through the cell': {
    only: PERSONAL,
    path: '/v1/calls',
    press: ({ phone }) =>
      phone.vizez.placeCall(friend(), undefined, undefined, undefined, undefined, 'cellular'),
    effects: (hand) =>
      [...atService(hand).calls.values()].filter(({ destination }) => destination === friend())
        .length,
  },
  'the transfer of a number': {
    only: PERSONAL,
    path: '/v1/numbers/ports/start',
    press: ({ phone }) => phone.vizez.startPort(friend(), 'Old'),
    effects: ({ account }) =>
      transfersNowOf(phones.sandbox.account(account)).filter(({ number }) => number === friend())
        .length,
  },
  'a new account': {
    only: PERSONAL,
    path: '/v1/workspaces',
    press: ({ phone }) => phone.workspaces.create('family', `Family ${turn}`),
    // Unlike the others, this counts in the app's own list of accounts.
    effects: ({ phone }) =>
      phone.workspaces.directory.workspaces.filter(({ name }) => name === `Family ${turn}`).length,
  },
  'a text': {
    path: '/v1/messages',
    // The full stop ends the number: without it, the search for "Text 1" would also find "Text
    // 12".
    press: ({ phone, account }) => phone.vizez.sendMessage(peers[account], `Text ${turn}.`),
    effects: (hand) =>
      [...atService(hand).messages.values()].filter(({ text }) => text.includes(`Text ${turn}.`))
        .length,
  },
  'a call of the assistant': {
    path: '/v1/calls',
    press: ({ phone }) => phone.vizez.placeCall(STRANGER, `Book table ${turn}`),
    effects: (hand) => assistantCalls(hand).length,
    // Needs the call to exist, so it may run only after the effect has been seen.
    finish: (hand) =>
      phones.turn('/calls/hang-up', { account: hand.account, callId: assistantCalls(hand)[0]!.id }),
  },
  'a contact': {
    path: '/v1/contacts',
    press: ({ phone }) => phone.vizez.addContact(`Ines ${turn}`, '+13125550177', ''),
    effects: (hand) =>
      [...atService(hand).contacts.values()].filter(
        ({ displayName }) => displayName === `Ines ${turn}`,
      ).length,
  },
  'a number': {
    path: '/v1/numbers/purchase',
    // Whoever is told that it failed may take the next one, as long as none is seen to come.
    async press({ phone: { vizez }, quotes }) {
      // With quotes A and B, the first press buys A. If that fails and A is among the purchase
      // checks, the next press buys B. Once A or B is among the lines or acquisitions, a press
      // does nothing.
      const coming = [...vizez.lines, ...vizez.numberAcquisitions].map(({ number }) => number);
      if (quotes.some(({ number }) => coming.includes(number))) return;
      const doubted = vizez.numberPurchaseChecks.map(({ number }) => number);
      await vizez.purchaseNumber(quotes.find(({ number }) => !doubted.includes(number))!);
    },
    // Counts quoted numbers, whether owned or on order, so buying A and then B gives 2 although
    // each was ordered once. A number in both lists still counts once.
    effects(hand) {
      const orders = numberOrdersOf(phones.sandbox.account(hand.account));
      const owned = [...atService(hand).lines.values(), ...orders].map(({ number }) => number);
      return hand.quotes.filter(({ number }) => owned.includes(number)).length;
    },
    finish: deliver,
  },
};

async function inHand(account: Account): Promise<Hand> {
  const phone = await phones.open();
  await show(phone, account);
  const search = { country: 'US', mode: 'digits', query: `${10 + turn}` } as const;
  return { phone, account, quotes: (await phone.vizez.searchNumbers(search)).numbers };
}

/** As the owner does who is told that it failed. */
async function pressUntilDone(press: () => Promise<unknown>): Promise<void> {
  // One more press than the three lost answers set below. If all four fail it ends quietly, and
  // the count of effects decides the test.
  for (let presses = 1; presses <= 4; presses += 1) {
    const done = await press().then(
      () => true,
      () => false,
    );
    if (done) return;
  }
}

/**
 * A command without an account of its own runs in both: three for Personal alone and four for each
 * account make 11 pairs.
 */
const roads = Object.keys(peers).flatMap((account) =>
  Object.keys(commands)
    .filter((name) => (commands[name]!.only ?? account) === account)
    .map((name) => [name, account as Account] as const),
);

describe.each(roads)('%s in %s happens once', (name, account) => {
  const { path, press, effects, finish } = commands[name]!;
  // For the shared account, /v1/calls is cut to /calls and placed under that account's path.
  const scoped = (one: string) => (account === FAMILY ? inFamily(one.slice('/v1'.length)) : one);

  test.each([1, 2])('when its answer is lost %i times', async (times) => {
    const hand = await inHand(account);
    await phones.fault({ path: scoped(path), method: 'POST', lose: 'after', times });
    await pressUntilDone(() => press(hand));
    expect(effects(hand)).toBe(1);
  });

  test('when nothing is heard until it is over', async () => {
    const hand = await inHand(account);
    await phones.cutOff();
    await phones.fault({ path: inFamily('/workspace'), lose: 'before', times: 1000 });
    await phones.fault({ path: scoped(path), method: 'POST', lose: 'after', times: 3 });
    // Not awaited here, because the press may only settle after the connection is back, while the
    // effect has to be seen and finished before that.
    const pressed = pressUntilDone(() => press(hand));
    await eventually(() => expect(effects(hand)).toBe(1));
    await finish?.(hand);
    phones.begin();
    await pressed;
    await eventually(() => expect(hand.phone.vizez.connected).toBe(true));
    // Only the purchase is pressed again, since its press first looks whether a quoted number has
    // come. This shows that the reconnected app knows of it; for the others the step does nothing.
    await pressUntilDone(() => (name === 'a number' ? press(hand) : Promise.resolve()));
    expect(effects(hand)).toBe(1);
  });
});
