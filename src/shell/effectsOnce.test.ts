/*
 * Checks that a command pressed again after its answer was lost takes effect exactly once. Real
 * app code runs against a sandbox service whose requests can be made to fail before or after they
 * arrive. A table describes each command: how to prepare, press, count its effects and end it.
 * Every fitting pair of command and account then goes through the same tests. All tests share one
 * set of phones, so each gets its own turn number, from which names, numbers and codes are made.
 * The last group checks commands whose request never arrives while a call is being transcribed.
 */
import type { NumberDiscoveryResult } from '@/domain';
import { repliesOf } from '../../sandbox/endpoints/calls/assistantReplies';
import { liveCallOf } from '../../sandbox/endpoints/calls/live/liveCall';
import { meetingBotsOf } from '../../sandbox/endpoints/meetings';
import { forwardingTestsOf } from '../../sandbox/endpoints/numbers/forwardingTests';
import { numberOrdersOf } from '../../sandbox/endpoints/numbers/numberOrders';
import { transfersNowOf } from '../../sandbox/endpoints/numbers/transfers';
import { phoneOf } from '../../sandbox/phone';
import { simulatedPhone } from '@/platform/simulated/phone';
import { settled } from '@/state/renderHook.fixture';
import { startCallingPhones, type CallingPhones } from '@/workspace/calls/callingPhone.fixture';
import { eventually } from '@/workspace/phone.fixture';
import { FAMILY, inFamily, show } from '@/workspace/shared-accounts/family.fixture';

const PERSONAL = 'account-maya';
const STRANGER = '+14155550177';
/** Those who may be texted, since they have written first. */
const peers = { [PERSONAL]: '+12025550119', [FAMILY]: '+12025550136' };

let phones: CallingPhones;
let openForms: Awaited<ReturnType<typeof formsOpener>>;
/**
 * Raised before each test. What a command creates carries it, so counts leave out what earlier
 * tests made.
 */
let turn = 0;
beforeAll(async () => {
  phones = await startCallingPhones();
  // Needs the phones started first, as it takes the app's state hook from them.
  openForms = await formsOpener();
});
beforeEach(() => void (turn += 1));
// The order matters: calls end first, then the clock moves on so that ordered numbers arrive, and
// only then are purchases forgotten.
afterEach(async () => {
  await phones.hangUpAndReset();
  await deliver();
  await phones.forgetPurchases();
});
afterAll(() => phones.close());

/** An account gets one number at a time. */
const deliver = () => phones.turn('/clock', { ms: 4000 });

/** The app, with the forms that send by themselves. */
async function formsOpener() {
  // Imported here and not at the top, so that these modules load only after the phones have
  // started.
  const { useMeetingForm } = await import('@/features/settings/accounts/meetings/useMeetingForm');
  const { useRedirectTest } =
    await import('@/features/numbers/forwarding/test-calls/useRedirectTest');
  const { useVizezState } = phones.app;
  return () => {
    // Made once for each opened phone, outside the render callback, so the form gets the same
    // object at every render.
    const link = { url: `meet.google.com/abc-defg-${meetingCode()}` };
    return phones.open('maya', () => ({
      meeting: useMeetingForm(
        useVizezState(({ meetingBots = [] }) => meetingBots),
        link,
      ),
      forwarding: useRedirectTest(LINE, 'scope'),
    }));
  };
}

type Account = keyof typeof peers;
/**
 * What one test works with: the opened phone, the account it acts in, and numbers on offer to buy.
 */
type Hand = {
  phone: Awaited<ReturnType<typeof openForms>>;
  account: Account;
  quotes: readonly NumberDiscoveryResult[];
  /** Of the call that the assistant is on. */
  callId: string;
};

type Command = {
  /**
   * Left out, the command is tried in both accounts.
   */
  only?: Account;
  path: string;
  /** What there has to be before. */
  prepare?(hand: Hand): Promise<unknown>;
  /**
   * Has to reject when the owner is told of a failure; that is the sign to press again.
   */
  press(hand: Hand): Promise<unknown>;
  /** As the service has them, whichever press brought them. */
  effects(hand: Hand): number;
  /** Lets the effect come to its end. */
  finish?(hand: Hand): Promise<unknown>;
  /** It is for this moment: without a connection it is refused, and nobody waits for it. */
  live?: boolean;
};

const LINE = 'line-maya';
/**
 * Turns the counter into two letters after an x: turn 1 gives xab, and turn 27 gives xbb. Codes
 * differ up to turn 675.
 */
const meetingCode = () => `x${String.fromCharCode(97 + Math.floor(turn / 26), 97 + (turn % 26))}`;
/**
 * Turn 7 gives +13125551007. The length stays right as long as the turn is below 9000.
 */
const friend = () => `+1312555${1000 + turn}`;
/**
 * Reads the sandbox's own state, not the phone's copy, so an effect is counted even when the phone
 * has not heard of it.
 */
const atService = ({ account }: Hand) => phoneOf(phones.sandbox.account(account));
const assistantCalls = (hand: Hand) =>
  [...atService(hand).calls.values()].filter(({ objective }) => objective === `Book table ${turn}`);
const repliesIn = ({ account, callId }: Hand) =>
  [...repliesOf(phones.sandbox.account(account)).values()].filter((one) => one.callId === callId);

const commands: Record<string, Command> = {
  // First, as none is made during a call, and the others leave some.
  'a forwarding test': {
    only: PERSONAL,
    path: '/v1/lines/redirected-numbers/test',
    // The number must be redirected in the app first; the sandbox is then told how the test of it
    // is to end.
    async prepare({ phone }) {
      await phone.vizez.addRedirectedNumber(LINE, friend(), 'Old');
      await phones.turn('/forwarding-tests', { number: friend(), becomes: 'forwarded' });
    },
    // Taken from the current view at each press, as a render may have replaced the function.
    press: ({ phone }) => phone.view.current.forwarding.start(friend()),
    effects: ({ account }) =>
      forwardingTestsOf(phones.sandbox.account(account)).filter(
        ({ plan }) => plan.sourceNumber === friend(),
      ).length,
  },
  'a call through the cell': {
    only: PERSONAL,
    path: '/v1/calls',
    // Has no objective, so it is found by whom it calls; the assistant's calls are found by their
    // objective.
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
    // Counted in the phone's own directory, by a name that only this turn uses.
    effects: ({ phone }) =>
      phone.workspaces.directory.workspaces.filter(({ name }) => name === `Family ${turn}`).length,
  },
  'meeting notes': {
    only: PERSONAL,
    path: '/v1/meetings/start',
    // Consent has to be rendered before start is read again, or the old function would run. The
    // form keeps a failure in its error field, so it is thrown here for the retry to notice.
    async press({ phone: { view } }) {
      view.current.meeting.setAccepted(true);
      await settled();
      await view.current.meeting.start();
      await settled();
      if (view.current.meeting.error) throw new Error(view.current.meeting.error);
    },
    effects: ({ account }) =>
      [...meetingBotsOf(phones.sandbox.account(account)).values()].filter(({ meetingUrl }) =>
        meetingUrl.endsWith(meetingCode()),
      ).length,
  },
  'a reply through the assistant': {
    path: '/v1/calls/assistant-reply',
    prepare: ringAssistant,
    live: true,
    // The failure is passed on after the wait, so the owner still presses a second time.
    press: (hand) =>
      hand.phone.vizez.sendAssistantReply(hand.callId, `Say ${turn}`).catch(async (failure) => {
        // The service itself refuses a second until the first has been said.
        await eventually(() => expect(repliesIn(hand)).toMatchObject([{ status: 'accepted' }]));
        throw failure;
      }),
    effects: (hand) => repliesIn(hand).length,
  },
  'a takeover': {
    path: '/v1/calls/takeover',
    // Both paths are covered, since the same command runs in the personal and the family account.
    async prepare(hand) {
      await ringAssistant(hand);
      // Else the phone takes back what it has heard nothing of.
      for (const path of ['/v1/calls/leave', inFamily('/calls/leave')]) {
        await phones.fault({ path, lose: 'before' });
      }
    },
    live: true,
    press: ({ phone, callId }) => phone.vizez.requestOwnerTakeover(callId),
    // Counts connected seats in the live call, so a second takeover that joined again would show
    // as two.
    effects({ account, callId }) {
      const { seats } = liveCallOf({ ...phones, account: phones.sandbox.account(account) }, callId);
      return [...seats.values()].filter(({ connected }) => connected).length;
    },
  },
  'a text': {
    path: '/v1/messages',
    // The full stop matters: without it, turn 1 would also match the text of turn 12.
    press: ({ phone, account }) => phone.vizez.sendMessage(peers[account], `Text ${turn}.`),
    effects: (hand) =>
      [...atService(hand).messages.values()].filter(({ text }) => text.includes(`Text ${turn}.`))
        .length,
  },
  'a call of the assistant': {
    path: '/v1/calls',
    press: ({ phone }) => phone.vizez.placeCall(STRANGER, `Book table ${turn}`),
    effects: (hand) => assistantCalls(hand).length,
    // Ends the call that was just counted, so one must exist by now.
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
      // If any quoted number is already owned or on its way, the press is done without buying.
      // Otherwise numbers still being checked are passed over: with quotes A and B and A in doubt,
      // it buys B.
      const coming = [...vizez.lines, ...vizez.numberAcquisitions].map(({ number }) => number);
      if (quotes.some(({ number }) => coming.includes(number))) return;
      const doubted = vizez.numberPurchaseChecks.map(({ number }) => number);
      await vizez.purchaseNumber(quotes.find(({ number }) => !doubted.includes(number))!);
    },
    // Counts over all quotes, owned or ordered, so buying B after A had gone through gives 2 and
    // fails the test.
    effects(hand) {
      const orders = numberOrdersOf(phones.sandbox.account(hand.account));
      const owned = [...atService(hand).lines.values(), ...orders].map(({ number }) => number);
      return hand.quotes.filter(({ number }) => owned.includes(number)).length;
    },
    finish: deliver,
  },
};

/**
 * Gets the assistant into a call that the phone knows of. The phone must be registered and have
 * reported its presence at least twice before it rings; afterwards it refreshes until the call
 * shows an active assistant. The call's id is left in the hand for press and effects.
 */
async function ringAssistant(hand: Hand): Promise<void> {
  await eventually(() => expect(simulatedPhone.voiceState().registered).toBe(true));
  await eventually(() => expect(phones.times('/v1/devices/presence')).toBeGreaterThan(1));
  hand.callId = await phones.ring({ account: hand.account, answeredBy: 'assistant' });
  await hand.phone.vizez.refresh();
  const call = expect.objectContaining({ id: hand.callId, assistantStatus: 'active' });
  await eventually(() => expect(hand.phone.vizez.calls).toContainEqual(call));
}

/**
 * Opens a phone, shows the account and only then searches, so the quotes belong to that account.
 * Turn 5 searches for the digits 15. The call id is filled in by ringAssistant, for the commands
 * that need a call.
 */
async function inHand(account: Account): Promise<Hand> {
  const phone = await openForms();
  await show(phone, account);
  const search = { country: 'US', mode: 'digits', query: `${10 + turn}` } as const;
  const { numbers: quotes } = await phone.vizez.searchNumbers(search);
  return { phone, account, quotes, callId: '' };
}

/** As the owner does who is told that it failed. */
async function pressUntilDone(press: () => Promise<unknown>): Promise<void> {
  // Four presses are enough for three lost answers. Running out is not an error here; the count of
  // effects decides the test.
  for (let presses = 1; presses <= 4; presses += 1) {
    const done = await press().then(
      () => true,
      () => false,
    );
    if (done) return;
  }
}

/**
 * Pairs each account with the commands open to it. Five of the eleven are personal only, which
 * makes 11 pairs for the personal account and 6 for the family. The table's order is kept, so the
 * forwarding test comes first.
 */
const roads = Object.keys(peers).flatMap((account) =>
  Object.keys(commands)
    .filter((name) => (commands[name]!.only ?? account) === account)
    .map((name) => [name, account as Account] as const),
);

describe.each(roads)('%s in %s happens once', (name, account) => {
  const { path, prepare, press, effects, finish, live } = commands[name]!;
  // For the family account, /v1/messages loses its /v1 and goes through inFamily; personal paths
  // stay as they are.
  const scoped = (one: string) => (account === FAMILY ? inFamily(one.slice('/v1'.length)) : one);

  test.each([1, 2])('when its answer is lost %i times', async (times) => {
    const hand = await inHand(account);
    await prepare?.(hand);
    // Set after the preparation, so that none of its own requests uses up the fault.
    await phones.fault({ path: scoped(path), method: 'POST', lose: 'after', times });
    await pressUntilDone(() => press(hand));
    await eventually(() => expect(effects(hand)).toBe(1));
  });

  // Returns before the second test is registered, so live commands are tested only with a
  // connection.
  if (live) return;
  test('when nothing is heard until it is over', async () => {
    const hand = await inHand(account);
    await prepare?.(hand);
    await phones.cutOff();
    // Keeps the family's reads failing too, so that no sync tells the phone of the effect.
    await phones.fault({ path: inFamily('/sync'), lose: 'before', times: 1000 });
    await phones.fault({ path: scoped(path), method: 'POST', lose: 'after', times: 3 });
    // Not awaited yet: the effect has to happen and come to its end while the phone is still cut
    // off.
    const pressed = pressUntilDone(() => press(hand));
    await eventually(() => expect(effects(hand)).toBe(1));
    await finish?.(hand);
    phones.begin();
    await pressed;
    await eventually(() => expect(hand.phone.vizez.connected).toBe(true));
    // Only a number is pressed for once more, now that the phone is connected: it must see the
    // first one and buy no second. For the others this does nothing.
    await pressUntilDone(() => (name === 'a number' ? press(hand) : Promise.resolve()));
    expect(effects(hand)).toBe(1);
  });
});

describe('while somebody talks, every word overtakes a read', () => {
  // Ninety words are spoken one by one while each read takes 300 ms longer, so new words keep
  // coming in before a read is answered.
  beforeEach(async () => {
    const callId = await phones.ring({ answeredBy: 'assistant', silent: true });
    const text = 'And so on '.repeat(30).trim();
    await phones.turn('/calls/say', { callId, text, wordByWord: true });
    await phones.fault({ path: '/v1/sync', delayMs: 300, times: 1000 });
  });

  test.each(['a text', 'a call of the assistant', 'a contact', 'meeting notes'])(
    'and %s that never arrived is told as failed',
    async (name) => {
      const { path, press, effects } = commands[name]!;
      const hand = await inHand(PERSONAL);
      // Lost on the way there, unlike above, so the service never acts and the count below must
      // stay at zero.
      await phones.fault({ path, method: 'POST', lose: 'before', times: 2 });
      const told = jest.fn();
      // Only the rejection is listened for; a press that hung or succeeded would leave told
      // uncalled and fail the test.
      press(hand).catch(told);
      await eventually(() => expect(told).toHaveBeenCalled(), 4000);
      expect(effects(hand)).toBe(0);
    },
  );

  test('and a number in doubt is looked for', async () => {
    const { phone, quotes } = await inHand(PERSONAL);
    await phones.fault({ path: '/v1/numbers/purchase', lose: 'before' });
    await expect(phone.vizez.purchaseNumber(quotes[0]!)).rejects.toThrow();
    // The purchase was rejected because its request got lost, yet asking after the same number
    // must end as accepted, even with the reads slowed down.
    const outcome = await phone.vizez.checkNumberPurchaseStatus(quotes[0]!.number);
    expect(outcome).toEqual({ _tag: 'Accepted' });
  });
});
