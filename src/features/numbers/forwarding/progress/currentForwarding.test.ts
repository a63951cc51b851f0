/*
 * Runs the forwarding hooks against a started test service, to check that the setup, the test
 * rows, a line's list and the cell's page agree about one number. `openPages` mounts them in one
 * view, and `save` and `pass` drive that view as an owner would, waiting after each step until the
 * result shows. Other devices are played by direct posts. Tests mostly begin with a cell that
 * works, change one thing and expect the pages to follow.
 */
import { randomUUID } from 'expo-crypto';
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';
import { FAMILY, show } from '@/workspace/shared-accounts/family.fixture';

const TESTS = '/v1/lines/redirected-numbers/test';
const MAIN = 'line-maya';

let phones: Phones;
/**
 * Counted up by `newCell` and not put back between tests, since the phone's records are kept by
 * number and would otherwise carry over. The first cell gets 23, thus +14155550231.
 */
let cells = 22;

beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

/**
 * `seen` is called anew on each try, so a later render can still satisfy it. Only the named fields
 * are compared.
 */
const expectShown = ({ seen }: { seen: () => object }, state: object) =>
  eventually(() => expect(seen()).toMatchObject(state));

/** All that the pages say of one cell's forwarding to one line. */
async function openPages(number: string, lineId = MAIN) {
  const { useForwardSetup } = await import('../setup/useForwardSetup');
  const { useForwardTests } = await import('../test-calls/useForwardTests');
  const { useRedirectedNumbers } = await import('../redirected/useRedirectedNumbers');
  const { useForwardingHere } = await import('./useCurrentForwarding');
  const { cellSetupProgress } = await import('@/domain');
  const { conditionRow } = await import('../test-calls/testProgress');
  const { useCellForwarding } = await import('../cell/useCellForwarding');
  const { view, close } = await phones.open('maya', function usePages() {
    const setup = useForwardSetup({ number, lineId, account: 'personal' });
    const { results, verified, now, start } = useForwardTests(setup);
    const { sources } = useRedirectedNumbers(lineId, 'personal');
    const allLines = phones.app.useVizezState((vizez) => vizez.lines);
    const lines = useForwardingHere(allLines);
    const row = (condition: 'no-answer' | 'busy') =>
      conditionRow({ condition, test: results[condition], verified, now }).status;
    // Undefined once the line no longer lists the number, and `list` then is too.
    const listed = sources.find((source) => source.number === number);
    return {
      setup,
      start,
      cell: cellSetupProgress({ number, verifiedAt: 1 }, lines).forwarding,
      cellPage: useCellForwarding({ id: 'cell', number, verifiedAt: 1 }, allLines),
      list: listed && { status: listed.status, test: listed.test?.message },
      rows: { 'no-answer': row('no-answer'), busy: row('busy') },
    };
  });
  const pages = { seen: () => view.current, close };
  // Stored progress and the carrier arrive on their own time. A test that acted before them would
  // start from the initial values.
  await expectShown(pages, {
    setup: { progressRead: true, carrier: { name: expect.any(String) } },
  });
  return pages;
}

type Pages = Awaited<ReturnType<typeof openPages>>;

/**
 * The message has to go along with the status: a passed test tells nothing of codes that came
 * after it.
 */
const untested = { cell: 'untested', list: { status: 'Not tested yet', test: undefined } };
const works = {
  cell: 'works',
  list: { status: 'Works', test: 'Forwarded calls reach your line.' },
};

/**
 * Waits for the chosen scope to reach the progress before saving, then for the line's source to
 * come back with it.
 */
async function save(pages: Pages, scope: 'missed' | 'every' = 'missed') {
  pages.seen().setup.setScope(scope);
  await expectShown(pages, { setup: { progress: { scope } } });
  expect(await pages.seen().setup.saveWhat()).toBe(true);
  await expectShown(pages, { setup: { source: { scope } } });
}

/**
 * Expects only the tested condition's row to work, and leaves the other one open.
 */
async function pass(pages: Pages, condition: 'no-answer' | 'busy' = 'no-answer') {
  await pages.seen().start(condition);
  await expectShown(pages, { ...works, rows: { [condition]: 'works' } });
}

/** One that forwards as it should, whatever is asked of it. */
async function newCell() {
  const number = `+14155550${(cells += 1)}1`;
  await phones.turn('/forwarding-tests', { number, becomes: 'forwarded' });
  return number;
}

async function openWorking() {
  const number = await newCell();
  const pages = await openPages(number);
  await save(pages);
  await pass(pages);
  return { pages, number };
}

test('codes that turn it off, and another carrier, end what worked on every page at once', async () => {
  const { pages } = await openWorking();
  const { setup } = pages.seen();
  await setup.dial('##004#', 'off');
  await expectShown(pages, { ...untested, rows: { 'no-answer': 'untested' } });
  // Nobody is told to finish what they have just turned off.
  expect(pages.seen().cellPage).toMatchObject({ state: 'ended', canTurnOff: true });
  // Passes again first, so that the carrier change has something working to end.
  await pass(pages);
  await setup.carrier.model.select('us-verizon');
  await expectShown(pages, { ...untested, rows: { 'no-answer': 'untested' } });
});

// Choosing without dialing only notes the other choice beside the codes in place. Taking it back
// removes that later date from the reckoning, so the earlier pass counts again without a new test.
test('a carrier or calls that were chosen and taken back leave what works', async () => {
  const { pages } = await openWorking();
  const { select } = pages.seen().setup.carrier.model;
  await select('us-verizon');
  await expectShown(pages, untested);
  await select('us-t-mobile');
  await expectShown(pages, works);
  await save(pages, 'every');
  await expectShown(pages, untested);
  await save(pages, 'missed');
  await expectShown(pages, works);
});

test('what another device has changed and tested works', async () => {
  const { pages, number } = await openWorking();
  const other = await phones.elsewhere('maya');
  await other.post('/v1/number-carrier/select', { number, carrierId: 'us-verizon' });
  const requestId = randomUUID();
  // The test follows the carrier's selection, and this order is what lets it count for the new
  // carrier.
  await other.post(TESTS, { lineId: MAIN, number, requestId });
  await other.post(`${TESTS}/status`, { lineId: MAIN, requestId });
  await expectShown(pages, { setup: { source: { test: { id: requestId, status: 'working' } } } });

  const next = await openPages(number);
  await expectShown(next, { setup: { carrier: { name: 'Verizon' } } });
  // Whatever follows from the answer has had its time.
  await new Promise((resolve) => setTimeout(resolve, 200));
  // Asked once and not through `expectShown`, which would be content with a state that shows
  // briefly and is then lost.
  expect(next.seen()).toMatchObject(works);
});

// The service keeps only the last test, here the one for busy. That no-answer passed as well has
// to come from the progress stored on the phone.
test('each test that has passed since the codes changed is known on the next visit', async () => {
  const { pages, number } = await openWorking();
  await pass(pages, 'busy');
  await pages.seen().setup.dial('##004#', 'off');
  await expectShown(pages, untested);
  await pages.seen().setup.dial('**61*1#');
  await pass(pages);
  await pass(pages, 'busy');
  pages.close();
  const next = await openPages(number);
  await expectShown(next, { ...works, rows: { 'no-answer': 'works', busy: 'works' } });
});

test('a number that was taken off a line’s list can still be turned off', async () => {
  const { pages, number } = await openWorking();
  await pages.seen().setup.dial('**61*1#');
  const other = await phones.elsewhere('maya');
  // Removed from another device, so this phone dials nothing that would end the forwarding: the
  // cell's page must still offer to turn it off, and for the same line.
  await other.post('/v1/lines/redirected-numbers/remove', { lineId: MAIN, number });
  await expectShown(pages, { list: undefined });
  expect(pages.seen().cellPage).toMatchObject({
    state: 'untested',
    canTurnOff: true,
    params: { lineId: MAIN },
  });
});

test('forwarding that is found off on one line is off on all', async () => {
  const { pages, number } = await openWorking();
  pages.close();
  const london = await openPages(number, 'line-london');
  await save(london);
  await pass(london);
  // From here the cell answers by itself, so the check finds that its calls are no longer
  // forwarded.
  await phones.turn('/forwarding-tests', { number, becomes: 'answered' });
  await london.seen().start('no-answer', 'off-check');
  await expectShown(london, { cell: 'off', list: { status: 'Turned off' } });
  london.close();
  await expectShown(await openPages(number), { cell: 'off', list: { status: 'Turned off' } });
});

// `cell` is given Personal's lines throughout, while `setup` works on the family's line. Dialing
// for that line must therefore show on a page that doesn't list it.
test('a cell that is sent to a shared account’s line no longer works for Personal’s', async () => {
  const { pages, number } = await openWorking();
  pages.close();
  const { useForwardSetup } = await import('../setup/useForwardSetup');
  const { useCellForwarding } = await import('../cell/useCellForwarding');
  const { personalOf, useVizezState } = phones.app;
  const phone = await phones.open('maya', function useFamilyLine() {
    const lines = useVizezState((vizez) => personalOf(vizez).lines);
    return {
      setup: useForwardSetup({ number, lineId: 'line-home' }),
      cell: useCellForwarding({ id: 'cell', number, verifiedAt: 1 }, lines),
    };
  });
  const family = { seen: () => phone.view.current };
  await show(phone, FAMILY);
  await expectShown(family, { setup: { lineId: 'line-home' }, cell: { state: 'works' } });
  await family.seen().setup.dial('**61*1#');
  await expectShown(family, { cell: { state: 'away', canTurnOff: true } });
  // Ending the family's forwarding doesn't send calls back to Personal's line, so its earlier pass
  // must not return as 'works'.
  await family.seen().setup.dial('##004#', 'off');
  await expectShown(family, { cell: { state: 'none' } });
});

test('a test shows though the line doesn’t tell yet that its number was saved', async () => {
  const pages = await openPages(await newCell());
  // With the streams muted and syncs lost, the saved number can't reach the line's list. The row
  // then has only the test's own result to go by.
  await phones.turn('/streams/mute', { muted: true });
  await phones.fault({ path: '/v1/sync', lose: 'before', times: 100 });
  expect(await pages.seen().setup.saveWhat()).toBe(true);
  await pages.seen().start('no-answer');
  await expectShown(pages, { setup: { source: undefined }, rows: { 'no-answer': 'works' } });
  await phones.turn('/streams/mute', { muted: false });
});
