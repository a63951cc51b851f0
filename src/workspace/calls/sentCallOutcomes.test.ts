/*
 * Checks what becomes of an assistant call when the app closes, loses its connection, changes user
 * or sleeps while the call is being placed. The tests share one set of phones and a sandbox
 * service: they inject faults, place a call, close the view, and often open another to see what
 * the owner is told. The result is read in three places: the service's calls, the snackbar, and
 * the compose draft. Faults must be set before the call is placed, and the waits on request counts
 * fix the moment at which the view closes.
 */
import { people } from '../../../sandbox/people';
import { phoneOf } from '../../../sandbox/phone';
import {
  hostedSnackbar,
  performSnackbarAction,
  registerSnackbarHost,
} from '@/ui/snackbars/snackbarQueue';
import { eventually, startPhones, type OpenPhone, type Phones } from '../phone.fixture';
import { FAMILY, inFamily, sentToFamily, show } from '../shared-accounts/family.fixture';

const PERSONAL = 'account-maya';

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

/**
 * One host serves the whole file, so told() gives the current notice whichever phone is open, and
 * undefined when there is none.
 */
const host = { inModal: false };
registerSnackbarHost(host);
const told = () => hostedSnackbar(host);

/**
 * Calls are found by their brief, so each case needs a brief of its own for the count to mean
 * anything. The parameterized tests build theirs from the case's values.
 */
const calls = (account: string, brief: string) =>
  [...phoneOf(phones.sandbox.account(account)).calls.values()].filter(
    ({ objective }) => objective === brief,
  );

async function openAccount(account: string): Promise<OpenPhone> {
  const phone = await phones.open();
  await show(phone, account);
  return phone;
}

// 'after' loses the answer once the service has acted, and 'before' loses the request itself. To
// the app both look like a failure, yet they must be told differently.
test.each([
  [PERSONAL, 'after', 'went out'],
  [PERSONAL, 'before', 'was not placed'],
  [PERSONAL, 'after', 'may not have gone out'],
  [FAMILY, 'after', 'went out'],
  [FAMILY, 'before', 'was not placed'],
])(
  'a call of %s that was lost %s its effect is told at the next start: it %s',
  async (...given) => {
    const [account, lose, outcome] = given;
    const brief = `Book a table ${given.join(' ')}`;
    // The length of the brief gives the last four digits: 'Book a table account-maya after went
    // out' has 40 characters, so the number is +14155551040.
    const number = `+1415555${1000 + brief.length}`;
    const [path, read] =
      account === FAMILY ? [inFamily('/calls'), inFamily('/sync')] : ['/v1/calls', '/v1/sync'];
    const uncertain = outcome === 'may not have gone out';
    if (uncertain) await phones.turn('/calls/next', { outcome: 'uncertain' });
    const before = await openAccount(account);
    await phones.fault({ path, method: 'POST', lose, times: 2 });
    // With sync reads failing as well, the app can't learn the outcome, so the command is still
    // being checked when the view closes.
    await phones.fault({ path: read, lose: 'before', times: 1000 });
    void before.vizez.placeCall(number, brief).catch(() => {});
    await eventually(() =>
      expect(before.vizez.commandsUnderWay).toMatchObject([{ checking: true }]),
    );
    before.close();
    phones.begin();

    const phone = await openAccount(account);
    await eventually(() => expect(told()?.message).toContain(outcome));
    // An uncertain call also leaves a record at the service, so it counts as made: one call is
    // expected and the form must be empty. A call that was not made gives back its number and
    // brief.
    const made = uncertain || outcome === 'went out';
    expect(calls(account, brief)).toHaveLength(made ? 1 : 0);
    performSnackbarAction(told()!.id);
    const task = made ? { destination: '', brief: '' } : { destination: number, brief };
    expect(phone.workspace.drafts.store.get()).toMatchObject(task);
    phone.close();

    // A further start must stay silent, which shows that the outcome was settled and not merely
    // dismissed.
    const later = await openAccount(account);
    await later.vizez.refresh();
    expect(told()).toBeUndefined();
  },
);

test.each([
  [PERSONAL, 'arrives while the next view is open', {}, 'went out'],
  [FAMILY, 'arrives while the next view is open', {}, 'went out'],
  [PERSONAL, 'is refused while the next view is open', { status: 422 }, 'was not placed'],
  [PERSONAL, 'arrives before the next view', {}, 'went out'],
  [PERSONAL, 'is lost before the next view', { lose: 'before' }, 'was not placed'],
  [PERSONAL, 'has lost its answer before the next view', { lose: 'after' }, 'went out'],
] as const)('a call of %s that %s is told once', async (...given) => {
  const [account, when, fault, outcome] = given;
  const brief = `Order flowers ${JSON.stringify(given)}`;
  const number = `+1415555${2000 + brief.length}`;
  const [path, sentTo] =
    account === FAMILY ? [inFamily('/calls'), sentToFamily('/calls')] : ['/v1/calls', '/v1/calls'];
  const before = await openAccount(account);
  before.workspace.drafts.setBrief(brief);
  // The delay leaves time to close the view while the request is open. The case's own fault is
  // spread last and adds a status or a loss to it.
  await phones.fault({ path, method: 'POST', delayMs: 700, times: 2, ...fault });
  const placing = before.vizez.placeCall(number, brief).catch(() => {});
  await eventually(() => expect(phones.times(sentTo)).toBe(1));
  before.close();
  // This wait separates the cases: here the request finishes with no view open, while in the
  // others it is still under way when the next view opens.
  if (when.endsWith('before the next view')) await placing;

  const phone = await openAccount(account);
  await eventually(() => expect(told()?.message).toContain(outcome));
  await placing;
  expect(calls(account, brief)).toHaveLength(outcome === 'went out' ? 1 : 0);
  performSnackbarAction(told()!.id);
  const draft = phone.workspace.drafts.store.get().brief;
  // After the notice's action a placed call leaves an empty brief and a refused one has its brief
  // back. In both cases no second notice may be waiting.
  expect([draft, told()]).toEqual([outcome === 'went out' ? '' : brief, undefined]);
  phone.close();

  await (await openAccount(account)).vizez.refresh();
  expect(told()).toBeUndefined();
});

test('a call still leaves the phone when the view has ended before', async () => {
  const brief = 'Ask for a refund';
  const before = await openAccount(PERSONAL);
  const capability = '/v1/capabilities/calls';
  await phones.turn('/clock', { ms: 10 * 60_000 });
  phones.begin();
  // Holding back the capability read keeps the call from being posted yet, so the view closes
  // before the call has left.
  await phones.fault({ path: capability, delayMs: 300 });
  const placing = before.vizez.placeCall('+14155551777', brief).catch(() => {});
  await eventually(() => expect(phones.times(capability)).toBe(1));
  before.close();
  await placing;
  await phones.turn('/clock', { ms: 0 });
  expect(calls(PERSONAL, brief)).toHaveLength(1);
});

test.each([PERSONAL, FAMILY])(
  'a call of %s whose connection broke goes out under nobody else’s session',
  async (account) => {
    const brief = `Ask for a lift from ${account}`;
    const path = account === FAMILY ? inFamily('/calls') : '/v1/calls';
    const sentTo = account === FAMILY ? sentToFamily('/calls') : path;
    const phone = await openAccount(account);
    await phones.fault({ path, method: 'POST', lose: 'before' });
    let hear = () => {};
    const heard = new Promise<void>((resolve) => (hear = resolve));
    // The real fetch is kept before the spy replaces it, as the replacement still has to send
    // through it.
    const send = globalThis.fetch;
    // The phone hears that its connection broke only once somebody else has signed in.
    const sending = jest.spyOn(globalThis, 'fetch').mockImplementation((...request) =>
      send(...request).catch(async (failure: unknown) => {
        await heard;
        throw failure;
      }),
    );
    const placing = phone.vizez.placeCall('+14155551778', brief).catch(() => {});
    await eventually(() => expect(phones.times(sentTo)).toBe(1));
    // The order is the point: the request has failed, another person signs in, and only then does
    // hear() let the failure through. A retry at that moment would run in the wrong session, so
    // the count must stay at one.
    await phones.enter(people.findIndex(({ id }) => id === 'account-jonas'));
    phone.close();
    hear();
    await placing;
    sending.mockRestore();
    expect(phones.times(sentTo)).toBe(1);
  },
);

test('a call that had not left when the phone fell asleep isn’t placed a day late', async () => {
  const brief = 'Ask for a table tonight';
  const { vizez } = await openAccount(PERSONAL);
  const capability = '/v1/capabilities/calls';
  await phones.turn('/clock', { ms: 60 * 60_000 });
  phones.begin();
  await phones.fault({ path: capability, delayMs: 300 });
  const placing = vizez.placeCall('+14155551778', brief);
  await eventually(() => expect(phones.times(capability)).toBe(1));
  // The clock jumps while the capability read is held back, so the call resumes long after it was
  // asked for. It must reject and leave nothing at the service.
  await phones.turn('/clock', { ms: 24 * 3_600_000 });
  await expect(placing).rejects.toThrow('The connection broke before this was sent.');
  await phones.turn('/clock', { ms: 0 });
  expect(calls(PERSONAL, brief)).toEqual([]);
});

test('of two briefs that never went out, the second comes back at the start after', async () => {
  const briefs = ['Ask for a table', 'Ask for a taxi'];
  const before = await openAccount(PERSONAL);
  // Four losses allow two attempts for each of the two briefs.
  await phones.fault({ path: '/v1/calls', method: 'POST', lose: 'before', times: 4 });
  await phones.fault({ path: '/v1/sync', lose: 'before', times: 1000 });
  for (const [at, brief] of briefs.entries()) {
    void before.vizez.placeCall(`+1415555190${at}`, brief).catch(() => {});
  }
  await eventually(() =>
    expect(before.vizez.commandsUnderWay).toMatchObject([{ checking: true }, { checking: true }]),
  );
  before.close();
  phones.begin();

  const returned: string[] = [];
  // Each round is one start of the app and must bring back one brief. Clearing the form at the end
  // of the round makes room for the other.
  while (returned.length < briefs.length) {
    const phone = await openAccount(PERSONAL);
    const draft = () => phone.workspace.drafts.store.get().brief;
    await eventually(() => expect(draft()).not.toBe(''));
    returned.push(draft());
    // The pause lets a later notice arrive before the notices are worked through. The draft is
    // then compared again, since the waiting brief must not replace the one already returned.
    await new Promise((resolve) => setTimeout(resolve, 200));
    // Of the notices, that of the brief that found no room comes last.
    while (told()) performSnackbarAction(told()!.id);
    expect(draft()).toBe(returned.at(-1));
    phone.workspace.drafts.setBrief('');
    phone.close();
  }
  // Sorting keeps the test independent of which brief returns first; the expected list is already
  // in alphabetical order.
  expect(returned.toSorted()).toEqual(briefs);
});
