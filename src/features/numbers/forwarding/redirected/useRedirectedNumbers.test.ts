/*
 * Runs the hook on phones from a shared fixture, as an owner, as a member and in the personal
 * account. Forwarded calls are made up through the ring command, and results are polled for, since
 * they reach the phone some time after the action. The phones start once for the whole suite and
 * are reset after each test.
 */
import { router } from 'expo-router';
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';
import { FAMILY, show } from '@/workspace/shared-accounts/family.fixture';
import type { ForwardParams } from '../forwardingPages';

const number = '+14155550121';

let phones: Phones;
/**
 * Only the type is taken here. The hook itself is imported in beforeAll, once startPhones has
 * finished.
 */
let useRedirectedNumbers: typeof import('./useRedirectedNumbers').useRedirectedNumbers;

beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
  ({ useRedirectedNumbers } = await import('./useRedirectedNumbers'));
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

async function openInFamily(person: 'maya' | 'jonas') {
  const phone = await phones.open(person, function useHomeLine() {
    return useRedirectedNumbers('line-home');
  });
  await show(phone, FAMILY);
  const until = (state: object) =>
    eventually(() => expect(phone.view.current).toMatchObject(state));
  // `page` is a function because each render makes a new model, and an older one would still act
  // on the number and label of its own render.
  return { page: () => phone.view.current, until };
}

test('an owner adds a number, tests it, stops the test and removes it', async () => {
  const { page, until } = await openInFamily('maya');
  page().setLabel(' Cell ');
  // Seven digits are enough for canAdd, which only asks for some text. The number is refused
  // inside add, and the label must survive that, spaces included.
  page().setNumber('(415) 555');
  await until({ canAdd: true });
  await page().add();
  await until({ error: expect.stringMatching(/^Use an international/), label: ' Cell ' });
  page().setNumber('415 555 0121');
  // Waits for the render that holds the new number, as add reads the number from its own render.
  await until({ number: '415 555 0121' });
  await page().add();
  await until({
    error: undefined,
    number: '',
    sources: [{ title: 'Cell', status: 'Not tested yet' }],
  });

  await page().testAction(page().sources[0]!);
  await until({ canRemove: false, sources: [{ testLabel: 'Stop test', testDisabled: false }] });
  // The source is read again because its test is running by now, which makes the same action
  // cancel instead of start.
  await page().testAction(page().sources[0]!);
  await until({ sources: [{ testLabel: 'Stopping…', testDisabled: true }] });
  // Removal is disabled as long as a test is active, so the test has to end first.
  await until({ canRemove: true, sources: [{ test: { reason: 'canceled' } }] });
  await page().remove(number);
  await until({ sources: [] });
}, 20_000);

test('a member sees a number that the line has learned, and manages nothing', async () => {
  // Nobody adds this number: the forwarded call puts it on the list, and its reason "busy" becomes
  // "Declined or busy".
  const numberRedirect = { from: number, reason: 'busy' };
  await phones.turn('/calls/ring', { account: FAMILY, answeredBy: 'assistant', numberRedirect });
  const { page, until } = await openInFamily('jonas');
  await until({ sources: [{ status: 'Works', types: 'Declined or busy' }] });
  expect(page().canManage).toBe(false);
});

test('a number that is a line by now can only be taken off the list', async () => {
  const { lines } = (await phones.open('maya')).vizez;
  // The second line's number plays the redirecting cell, so it is on the list and among the
  // account's own lines at once.
  const [to, moved] = lines.filter(({ voice, inbound }) => voice && inbound);
  const numberRedirect = { from: moved!.number, reason: 'busy' };
  await phones.turn('/calls/ring', { line: to!.id, answeredBy: 'assistant', numberRedirect });
  const { view } = await phones.open('maya', function useLine() {
    return useRedirectedNumbers(to!.id, 'personal');
  });
  await eventually(() =>
    expect(view.current.sources.map((source) => [source.number, source.moved])).toEqual([
      ['+12025550109', false],
      [moved!.number, true],
    ]),
  );
});

test('a setup begun in Personal keeps its line when a call has shown another account', async () => {
  const { useForwardSetup } = await import('../setup/useForwardSetup');
  const list = await phones.open('maya', function useLine() {
    // No account is given, so it defaults to "shown". With the personal account selected,
    // openSetup must turn that into "personal" for the pushed page.
    return useRedirectedNumbers('line-maya');
  });
  list.view.current.openSetup(number);
  const [opened] = jest.mocked(router.push).mock.lastCall as unknown as [{ params: ForwardParams }];
  list.close();

  const phone = await phones.open('maya', () => useForwardSetup(opened.params));
  expect(phone.view.current.lineId).toBe('line-maya');
  await show(phone, FAMILY);
  // The family account is on display now, yet the setup still has to find the line it was opened
  // for.
  expect(phone.view.current.lineId).toBe('line-maya');
});
