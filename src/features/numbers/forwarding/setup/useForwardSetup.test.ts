/*
 * Runs the setup hook and the test-call hook in the phones of the fixture and checks what is
 * saved, kept on the device and shown after each step. `openSetup` opens one page for a cell
 * number and waits until its progress and carrier are read; tests that need other params or
 * several hooks open the phone themselves. The phones are shared by the whole run, so most tests
 * have a number of their own, and those that move the clock, change the lookup's answer or mute
 * the streams set them back. A `phones.reset()` inside a test lets it open the setup anew.
 */
import { randomUUID } from 'expo-crypto';
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';

const number = '+14155550121';
const lineId = 'line-maya';
const SAVE = '/v1/lines/redirected-numbers';

/**
 * Filled in `beforeAll`, so these can be used only inside tests and hooks. `typeof import` is a
 * type alone and loads nothing.
 */
let phones: Phones;
let openSetup: ReturnType<typeof opener>;
let useForwardSetup: typeof import('./useForwardSetup').useForwardSetup;
let useForwardTests: typeof import('../test-calls/useForwardTests').useForwardTests;

/**
 * Takes the loaded modules and returns the function that opens a setup. `setup()` reads the view
 * at each call, so an action taken through it uses the choices of the latest render.
 */
function opener(
  { useForwardSetup }: typeof import('./useForwardSetup'),
  { useForwardTests }: typeof import('../test-calls/useForwardTests'),
) {
  return async (cell = number) => {
    const phone = await phones.open('maya', function useSetup() {
      const setup = useForwardSetup({ number: cell });
      // The test hook gets the very object that the setup hook returns, so a choice made in the
      // setup reaches the tests in the same render.
      return { ...setup, tests: useForwardTests(setup) };
    });
    const until = (state: object) =>
      eventually(() => expect(phone.view.current).toMatchObject(state));
    // Without this wait a test could save or dial for the standard carrier, which stands in until
    // the lookup answers, or act on progress that isn't read yet.
    await until({ progressRead: true, carrier: { model: { value: { lookupStatus: 'found' } } } });
    return { phone, until, setup: () => phone.view.current };
  };
}

beforeAll(async () => {
  phones = await startPhones();
  // Loaded once the phones have started. A static import would load the hooks along with this
  // module, before `startPhones` runs.
  const setup = await import('./useForwardSetup');
  ({ useForwardSetup } = setup);
  const tests = await import('../test-calls/useForwardTests');
  ({ useForwardTests } = tests);
  openSetup = opener(setup, tests);
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

test('the choices are saved once, and a failed change of carrier changes nothing', async () => {
  const { setup, until } = await openSetup();
  setup().setRingSeconds(10);
  setup().setScope('every');
  await until({ ringSeconds: 10, plan: { cards: [{ id: 'all' }] } });
  // Both calls start before either ends. The first takes the turn in `useOneAtATime`; the second
  // runs nothing and comes back as false, so one request is sent.
  expect(await Promise.all([setup().saveWhat(), setup().saveWhat()])).toEqual([true, false]);
  expect(phones.times(SAVE)).toBe(1);
  await until({ source: { label: 'Cell number', ringSeconds: 10, scope: 'every' } });

  // The fault holds for one request: the first choice of Verizon fails and leaves T-Mobile
  // standing, the second succeeds and clears the error.
  await phones.fault({ path: '/v1/number-carrier/select', status: 500 });
  expect(await setup().carrier.model.select('us-verizon')).toBe(false);
  const selectionError = "Couldn't save that carrier. Try again.";
  await until({ carrier: { id: 'us-t-mobile', model: { selectionError } } });
  expect(await setup().carrier.model.select('us-verizon')).toBe(true);
  await until({ carrier: { verizon: true, model: { selectionError: undefined } } });
});

test('the next page has the codes that were chosen, also when the read after the save is lost', async () => {
  const params = { number: '+14155550141' };
  const phone = await phones.open('maya', function usePages() {
    // Two setups of one number in the same phone. Each has its own picks, so what `page` chooses
    // can reach `next` only through what is saved or shared.
    return { page: useForwardSetup(params), next: useForwardSetup(params) };
  });
  const pages = () => phone.view.current;
  const until = (state: object) => eventually(() => expect(pages()).toMatchObject(state));
  await until({ page: { progressRead: true, plan: {} } });
  await pages().page.saveWhat();
  await until({ next: { source: { scope: 'missed' } } });

  // With the stream muted and the sync lost, news of the save can't reach `next` from the server,
  // so its `source` stays at 'missed'.
  await phones.turn('/streams/mute', { muted: true });
  await phones.fault({ path: '/v1/sync', lose: 'before', times: 100 });
  pages().page.setScope('every');
  await until({ page: { plan: { cards: [{ id: 'all' }] } } });
  expect(await pages().page.saveWhat()).toBe(true);
  // `source` and `plan` disagree on purpose. A scope in `source` would win over the one on the
  // device, so 'every' can come only from the choices remembered after the save.
  await until({ next: { source: { scope: 'missed' }, plan: { cards: [{ id: 'all' }] } } });
  await phones.turn('/streams/mute', { muted: false });
});

test('a test that passed for missed calls proves nothing once every call is chosen', async () => {
  const { setup, until } = await openSetup('+14155550131');
  await setup().saveWhat();
  await until({ source: {} });
  await setup().tests.start('no-answer');
  await phones.turn('/clock', { ms: 21_000 });
  await until({
    source: { test: { status: 'working' } },
    tests: { latest: { status: 'working' } },
  });
  phones.reset();

  // The fresh page finds the passed test again, so it is the choice of 'every' alone that empties
  // the results below.
  const next = await openSetup('+14155550131');
  await next.until({ tests: { latest: { status: 'working' } } });
  next.setup().setScope('every');
  await eventually(() => expect(next.setup().progress.scope).toBe('every'));
  // Once the scope shows, the tests must already follow it, hence no waiting here: a pass for the
  // old scope may not show even for one render.
  expect(next.setup().tests).toMatchObject({ latest: undefined, results: {}, verified: [] });
  await phones.turn('/clock', { ms: 0 });
});

test('codes count as dialed until the one that ends them, or until others take their place', async () => {
  await phones.turn('/demo', {});
  const cell = '+14155550191';
  // `dial` doesn't write `dialed` itself, so the helper adds it through `patch`, together with the
  // stage. Both must be set for the resets below to prove anything.
  const dialAll = async ({ setup, until }: Awaited<ReturnType<typeof openSetup>>) => {
    expect(await setup().dial('**61*1#')).toBe(true);
    setup().patch((progress) => ({ ...progress, stage: 'codes', dialed: ['no-answer'] }));
    await until({ progress: { dialed: ['no-answer'] } });
  };
  const setup = await openSetup(cell);
  await setup.setup().saveWhat();
  await dialAll(setup);
  // An 'off' code finishes the stored setup of the line: the stage goes back to 'what' and nothing
  // counts as dialed.
  await setup.setup().dial('##004#', 'off');
  await setup.until({ progress: { stage: 'what', dialed: [] } });
  await dialAll(setup);
  phones.reset();

  // A `lineId` without an account would mean the lines of the shown account, so 'personal' has to
  // be named.
  const params = { number: cell, lineId: 'line-london', account: 'personal' } as const;
  const { view } = await phones.open('maya', () => useForwardSetup(params));
  await eventually(() => expect(view.current).toMatchObject({ progressRead: true, line: {} }));
  // The codes in place were those of line-maya and this one is for line-london. `dial` therefore
  // finishes the progress of line-maya, which the last step opens again to check.
  await view.current.dial('**61*2#');
  phones.reset();
  await (await openSetup(cell)).until({ lineId, progress: { stage: 'what', dialed: [] } });
});

test('the line that the owner comes from or chooses gets its own codes, and its own tests', async () => {
  const cell = '+14155550151';
  await phones.turn('/demo', {});
  const { setup, until } = await openSetup(cell);
  await setup().saveWhat();
  await until({ source: {}, lineId });
  phones.reset();

  const params = { number: cell, lineId: 'line-london', account: 'personal' } as const;
  const phone = await phones.open('maya', () => useForwardSetup(params));
  const shows = (state: object) =>
    eventually(() => expect(phone.view.current).toMatchObject(state));
  // The catalog has T-Mobile write its codes for US numbers only.
  const refusal = { message: 'This documented code needs 1 plus a ten-digit destination.' };
  await shows({ lineId: 'line-london', plan: { cards: [refusal, refusal, refusal] } });
  // Line, source, stored progress and plan all hang on the chosen id, so this one call must change
  // them together.
  phone.view.current.chooseLine(lineId);
  await shows({ lineId, source: {}, plan: { cards: [{ code: expect.any(String) }, {}, {}] } });
});

test('what worked is outdated by another carrier, and by a code for another line', async () => {
  const cell = '+14155550161';
  const { useForwardingHere } = await import('../progress/useCurrentForwarding');
  const { cellSetupProgress } = await import('@/domain');
  const { useVizezState } = phones.app;
  // From here on a test call to this cell comes out as forwarded, which the results below show as
  // 'working'.
  await phones.turn('/forwarding-tests', { number: cell, becomes: 'forwarded' });
  // Mounts a second setup that makes no picks, and the state that `cellSetupProgress` gives for
  // the cell. `cellPage` joins its line and state in one string, such as 'line-maya works', so
  // that one wait checks both at the same moment.
  const open = async (line: string) => {
    const phone = await phones.open('maya', function useSetup() {
      const setup = useForwardSetup({ number: cell, lineId: line });
      const testPage = useForwardSetup({ number: cell, lineId: line });
      const lines = useForwardingHere(useVizezState((vizez) => vizez.lines));
      const { forwarding, lineId: known } = cellSetupProgress(
        { number: cell, verifiedAt: 1 },
        lines,
      );
      return {
        setup,
        tests: useForwardTests(setup),
        testsElsewhere: useForwardTests(testPage),
        cellPage: `${known} ${forwarding}`,
      };
    });
    const shows = (state: object) =>
      eventually(() => expect(phone.view.current).toMatchObject(state));
    // The standard carrier has no name here, so a string means that the lookup has given a carrier
    // of its own.
    await shows({ setup: { progressRead: true, carrier: { name: expect.any(String) } } });
    return { seen: () => phone.view.current, shows, refresh: () => phone.vizez.refresh() };
  };
  const main = await open(lineId);
  const works = { tests: { results: { 'no-answer': { status: 'working' } } } };
  await main.seen().setup.saveWhat();
  await main.shows({ setup: { source: {} } });
  await main.seen().tests.start('no-answer');
  await main.shows({ ...works, cellPage: 'line-maya works' });

  // Looking at the other choice and back changes nothing, nor does leaving it at that.
  main.seen().setup.setScope('every');
  await main.shows({ tests: { latest: undefined }, cellPage: 'line-maya works' });
  // This setup has no pick, and the saved 'missed' goes before the scope noted on the device, so
  // the passed test still belongs to what it shows.
  expect(main.seen().testsElsewhere).toMatchObject({ latest: { status: 'working' } });
  main.seen().setup.setScope('missed');
  await main.shows({ ...works, cellPage: 'line-maya works' });

  // It has codes of its own, also when only a later read tells that it was saved.
  main.seen().setup.setScope('every');
  await main.shows({ tests: { latest: undefined } });
  // The save gets through but its answer is lost, and with the stream and the sync gone nothing
  // can tell how it ended. That keeps the save in its checking state. It is not awaited until the
  // faults are cleared, since only a later read can settle it.
  await phones.turn('/streams/mute', { muted: true });
  await phones.fault({ path: SAVE, lose: 'after' });
  await phones.fault({ path: '/v1/sync', lose: 'before', times: 100 });
  const saved = main.seen().setup.saveWhat();
  await main.shows({ setup: { saving: { notice: expect.stringContaining('Checking') } } });
  await phones.turn('/faults/clear', {});
  await phones.turn('/streams/mute', { muted: false });
  expect(await saved).toBe(true);
  await main.shows({ setup: { source: { scope: 'every' } } });
  await main.shows({ tests: { latest: undefined }, cellPage: 'line-maya untested' });
  main.seen().setup.setScope('missed');
  await main.shows({ setup: { progress: { scope: 'missed' } } });
  await main.seen().setup.saveWhat();
  await main.seen().tests.start('no-answer');
  await main.shows({ ...works, cellPage: 'line-maya works' });

  expect(await main.seen().setup.carrier.model.select('us-verizon')).toBe(true);
  await main.shows({ setup: { carrier: { name: 'Verizon' } } });
  await main.seen().setup.saveWhat();
  // Every result goes, not just the latest: a pass with the earlier carrier's codes says nothing
  // of Verizon's.
  await main.shows({ tests: { latest: undefined, results: {}, verified: [] } });
  await main.shows({ cellPage: 'line-maya untested' });
  await main.seen().tests.start('no-answer');
  await main.shows({ ...works, cellPage: 'line-maya works' });
  phones.reset();

  const london = await open('line-london');
  // Saving the number for another line leaves 'line-maya works' as it is, because the phone still
  // has the codes for that line. Only the code dialed next moves the cell to line-london,
  // untested.
  await london.seen().setup.saveWhat();
  await london.shows({ setup: { source: {} }, cellPage: 'line-maya works' });
  await london.seen().setup.dial('**61*1#');
  await london.shows({ cellPage: 'line-london untested' });
});

test.each([
  ['found', '+14155550171'],
  ['ambiguous', '+14155550181'],
])(
  'after a lookup that was %s, another carrier or a code that turns it off ends what worked',
  async (answer, cell) => {
    const account = 'account-maya';
    // Set before the phone opens, because the page starts its lookup as soon as it mounts.
    await phones.turn('/carrier-lookup', { account, answer });
    const { useForwardingHere } = await import('../progress/useCurrentForwarding');
    const { cellSetupProgress } = await import('@/domain');
    await phones.turn('/forwarding-tests', { number: cell, becomes: 'forwarded' });
    const phone = await phones.open('maya', function useSetup() {
      const setup = useForwardSetup({ number: cell, lineId });
      const lines = useForwardingHere(phones.app.useVizezState((vizez) => vizez.lines));
      const { forwarding } = cellSetupProgress({ number: cell, verifiedAt: 1 }, lines);
      return { setup, tests: useForwardTests(setup), forwarding };
    });
    const seen = () => phone.view.current;
    const shows = (state: object) => eventually(() => expect(seen()).toMatchObject(state));
    // `known` is true after 'ambiguous' as well: it asks that the lookup is no longer pending, not
    // that it named one carrier.
    await shows({ setup: { progressRead: true, carrier: { known: true } } });
    await seen().setup.saveWhat();
    await shows({ setup: { source: {} } });
    await seen().tests.start('no-answer');
    // Waits for the test to end too, so that the next `start` doesn't meet one that is still
    // active.
    await shows({ forwarding: 'works', tests: { active: false } });

    // The owner leaves it at that.
    await seen().setup.carrier.model.select('us-verizon');
    await shows({ forwarding: 'untested' });

    await seen().tests.start('no-answer');
    await shows({ forwarding: 'works', tests: { active: false } });
    // Dialing the same code again for the same line and carrier keeps 'works'. After '*73' the
    // state is 'untested', after the off-check 'off', and a new '*71' brings it back to
    // 'untested', not to 'works'.
    expect(await seen().setup.dial('*71')).toBe(true);
    await shows({ forwarding: 'works' });
    expect(await seen().setup.dial('*73', 'off')).toBe(true);
    await shows({ forwarding: 'untested' });
    // A call that goes unanswered was not forwarded, which is what the off-check has to see before
    // the state can be 'off'.
    await phones.turn('/forwarding-tests', { number: cell, becomes: 'unanswered' });
    await seen().tests.start('no-answer', 'off-check');
    await phones.turn('/clock', { ms: 60_000 });
    await shows({ forwarding: 'off' });
    expect(await seen().setup.dial('*71')).toBe(true);
    await shows({ forwarding: 'untested' });
    await phones.turn('/clock', { ms: 0 });
    await phones.turn('/carrier-lookup', { account, answer: 'found' });
  },
);

test('an off-check from elsewhere is followed, but never shown as the test of the setup', async () => {
  const cell = '+14155550120';
  const { setup, until } = await openSetup(cell);
  await setup().saveWhat();
  await until({ source: { label: 'Google Voice' } });
  // This carrier is set up in an app or on the web, so `saveWhat` sends the ring time without a
  // scope.
  expect(setup().source?.scope).toBeUndefined();

  const check = { lineId, number: cell, requestId: randomUUID(), purpose: 'off-check' };
  // Posted past this phone's own hooks, so the phone can learn of the check only from the server.
  await (await phones.elsewhere()).post(`${SAVE}/test`, check);
  // More than one status read shows that the phone keeps following the check. It is `active`, yet
  // neither `latest` nor `running`, which belong to the setup's own tests.
  await eventually(() => expect(phones.times(`${SAVE}/test/status`)).toBeGreaterThan(1));
  expect(setup().tests).toMatchObject({ active: true, latest: undefined, running: false });
});

test('the wipe of an account takes the progress from the device and from memory', async () => {
  const { forgetAccountKeys, workspaceCacheStore } = await import('@/data');
  const { forwardProgressKeys } = await import('../progress/codesOfNumbers');
  const stored = () => workspaceCacheStore.getItem(`vizez-forward-setup-v1:${lineId}:${number}`);
  const { phone, setup, until } = await openSetup();
  // Held from before the wipe, as a page that stays open would hold it.
  const { setStage } = setup();
  setStage('codes');
  await eventually(async () => expect(await stored()).toMatch('codes'));

  // Not awaited at once: the write of 'test' has to fall into the wipe. It may neither stay on the
  // device nor show afterwards.
  const wiped = forgetAccountKeys(phone.vizez.account.id, 'identity', [forwardProgressKeys]);
  setStage('test');
  await wiped;
  expect(await stored()).toBeNull();
  await until({ progress: { stage: 'what' } });
});

test('a lost lookup leaves the last answer standing, and without any there is no code', async () => {
  const cell = '+14155550125';
  // Only the status reads are lost. Choosing a carrier takes another path, so it still works below
  // and gives the page its first answer.
  await phones.fault({ path: '/v1/number-carrier/status', lose: 'before', times: 100 });
  const open = () => phones.open('maya', () => useForwardSetup({ number: cell }));
  const first = await open();
  const setup = () => first.view.current;
  await eventually(() =>
    expect(setup().carrier.model.error).toMatch(/^Couldn't check the carrier/),
  );
  // Without any answer `carrier.known` is false, and the plan is left out rather than made for the
  // standard carrier.
  expect(setup().plan).toBeUndefined();
  expect(await setup().carrier.model.select('us-verizon')).toBe(true);
  first.close();

  const next = await open();
  // Checked without waiting, while status reads are still being lost: the chosen carrier has
  // outlived the page that chose it.
  expect(next.view.current).toMatchObject({ carrier: { name: 'Verizon' } });
  expect(next.view.current.plan?.cards).toMatchObject([{ code: expect.stringMatching(/^\*71/) }]);
});

test('a lookup that finds nothing keeps the carrier that was found before', async () => {
  const account = 'account-maya';
  const cell = '+14155550122';
  // This first opening waits until the carrier is found, so there is an answer to keep, and then
  // closes.
  (await openSetup(cell)).phone.close();
  await phones.turn('/carrier-lookup', { account, answer: 'unavailable' });
  phones.begin();
  const phone = await phones.open('maya', () => useForwardSetup({ number: cell }));
  // The second read shows that the lookup went on after the page opened. Checked before that, the
  // name could be there merely because no answer had come.
  await eventually(() => expect(phones.times('/v1/number-carrier/status')).toBeGreaterThan(1));
  expect(phone.view.current).toMatchObject({ carrier: { name: 'Verizon' } });
  await phones.turn('/carrier-lookup', { account, answer: 'found' });
});
