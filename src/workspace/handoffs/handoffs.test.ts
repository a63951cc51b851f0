/*
 * Follows alerts, page links and card taps through the running app, from the simulated phone to
 * the opened page, the selected account or the card. The calling phones are started once and reset
 * after each test, while a test opens the app itself, sometimes only after the tap. Results arrive
 * asynchronously, so they are polled with eventually. Where nothing should happen, the tests first
 * wait for a sign that the tap was dealt with, or for a fixed time.
 */
import { router } from 'expo-router';
import { appLinkHost } from '@/domain';
import { simulatedPhone } from '@/platform/simulated/phone';
import { startCallingPhones, type CallingPhones } from '../calls/callingPhone.fixture';
import { eventually, type OpenPhone } from '../phone.fixture';
import {
  FAMILY,
  inFamily,
  sentToFamily,
  show,
  untilShown,
} from '../shared-accounts/family.fixture';

let phones: CallingPhones;
beforeAll(async () => {
  phones = await startCallingPhones();
});
afterEach(() => phones.hangUpAndReset());
afterAll(() => phones.close());

/**
 * Compares only the fields named, so a test lists just what matters to it.
 */
const showsCard = (card: object) =>
  eventually(() => expect(simulatedPhone.callSurface).toMatchObject(card));
/**
 * The alert is gone once the app has dealt with it, whether or not it opened anything. That makes
 * it the signal to wait for before checking that nothing opened.
 */
const noAlertIsLeft = () =>
  eventually(async () => expect(await simulatedPhone.module.getPendingOwnerAlert()).toBeNull());

test('an alert that started the app opens its conversation, and later ones what they name', async () => {
  // Tapped before the app is open, as when the alert itself starts it.
  simulatedPhone.tapAlert(
    `https://${appLinkHost}/inbox/conversation/%2B12025550119?lineId=line-maya`,
  );
  const phone = await phones.openForCalls();
  await eventually(() =>
    expect(phone.bridge.conversation.mock.calls).toEqual([
      ['+12025550119', 'line-maya', undefined],
    ]),
  );
  await noAlertIsLeft();

  // A link to another host is taken off the phone but leads nowhere.
  simulatedPhone.tapAlert('https://example.com/inbox/transfer/transfer-1');
  await noAlertIsLeft();
  expect(router.push).not.toHaveBeenCalled();

  simulatedPhone.tapAlert(`https://${appLinkHost}/inbox/transfer/transfer-1`);
  // The whole list of pushes is compared, so this also shows that the foreign link added none.
  await eventually(() =>
    expect(jest.mocked(router.push).mock.calls).toEqual([
      [{ pathname: '/inbox/transfer/[id]', params: { id: 'transfer-1' } }],
    ]),
  );
});

test('an alert of Personal leaves the shared account, one of its own line stays in it', async () => {
  const phone = await phones.openForCalls();
  const tap = async (path: string) => {
    simulatedPhone.tapAlert(`https://${appLinkHost}${path}`);
    await noAlertIsLeft();
    return phone.workspaces.selectedId;
  };
  // Read while Personal is shown, because after the switch phone.vizez holds the family's calls.
  const call = phone.vizez.calls[0]!;
  await show(phone, FAMILY);
  const text = `/inbox/conversation/%2B12025550119?lineId=`;
  // By now the first line is the family's own, so its alert must not change the account.
  expect(await tap(`${text}${phone.vizez.lines[0]!.id}`)).toBe(FAMILY);
  expect(await tap(`${text}line-maya`)).toBe('account-maya');
  // Leaving through an alert still records the family as the account to go back to.
  expect(phone.workspaces.previousAccount).toMatchObject({ id: FAMILY });
  await show(phone, FAMILY);
  // A call link names no line, so the account has to be found from the call id alone.
  expect(await tap(`/call/${call.id}`)).toBe('account-maya');
});

test('an alert of the family opens in the family, from Personal and at the start', async () => {
  const tap = () =>
    simulatedPhone.tapAlert(
      `https://${appLinkHost}/inbox/conversation/%2B12025550136?lineId=line-home`,
    );
  const opensInFamily = async (phone: OpenPhone) => {
    await eventually(() =>
      expect(phone.bridge.conversation.mock.calls).toEqual([
        ['+12025550136', 'line-home', undefined],
      ]),
    );
    expect(phone.workspaces.selectedId).toBe(FAMILY);
    await noAlertIsLeft();
  };
  const running = await phones.openForCalls();
  tap();
  await opensInFamily(running);
  // Closed before the second tap, so that the same alert is then met by an app that is just
  // starting.
  running.close();
  tap();
  await opensInFamily(await phones.openForCalls());
});

test.each([
  ['the accounts', '/v1/workspaces'],
  ['the family', inFamily('/sync')],
])('an alert of the family waits while %s can’t be read', async (_, path) => {
  // A thousand times is more than the test will use up, so the fault holds until phones.begin.
  await phones.fault({ path, lose: 'before', times: 1000 });
  simulatedPhone.tapAlert(
    `https://${appLinkHost}/inbox/conversation/%2B12025550136?lineId=line-home`,
  );
  const phone = await phones.openForCalls();
  // Settled is reached although the reading fails, so the check below is not passed merely because
  // loading is still going on.
  await eventually(() => expect(phone.workspaces.settled).toBe(true));
  // That nothing opens can't be polled for, so a wrong opening gets 300 ms to show itself.
  await new Promise((resolve) => setTimeout(resolve, 300));
  expect(phone.bridge.conversation).not.toHaveBeenCalled();

  phones.begin();
  await phone.workspaces.refresh();
  // Going offline and back gives the phone a reason to try again what it could not read.
  simulatedPhone.network.set('NONE');
  simulatedPhone.network.set('WIFI');
  await eventually(() => expect(phone.bridge.conversation).toHaveBeenCalledTimes(1));
  expect(phone.workspaces.selectedId).toBe(FAMILY);
});

// The delay of 30,000 ms is far longer than the 2000 ms allowed for the page to open, so passing
// means the family was not waited for.
test.each([
  ['refuses', { status: 503 }],
  ['doesn’t answer', { delayMs: 30_000 }],
])('an alert opens once Personal has heard of its call, though the family %s', async (_, fault) => {
  const phone = await phones.openForCalls();
  // Pushes made so far would spoil the exact comparison at the end.
  jest.mocked(router.push).mockClear();
  // The phone is cut off before the call rings, so the alert names a call it has not heard of.
  await phones.cutOff();
  await phones.fault({ path: inFamily('/sync'), times: 1000, ...fault });
  const id = await phones.ring({ answeredBy: 'assistant', silent: true });
  simulatedPhone.tapAlert(`https://${appLinkHost}/call/${id}`);
  // Once the family has been asked, the search for the call is known to be under way.
  await eventually(() => expect(phones.times(sentToFamily('/sync'))).toBeGreaterThan(0));

  phones.begin();
  // phones.begin lifts the family's fault along with the rest, so it is set again: only Personal
  // may answer.
  await phones.fault({ path: inFamily('/sync'), times: 1000, ...fault });
  await phone.vizez.refresh();
  await eventually(() => expect(router.push).toHaveBeenCalled(), 2000);
  await noAlertIsLeft();
  const page = { pathname: '/call/[id]', params: { id } };
  expect(jest.mocked(router.push).mock.calls).toEqual([[page]]);
  expect(phone.workspaces.selectedId).toBe('account-maya');
});

test('a link to a conversation of the family leads there once, and the way back holds', async () => {
  // The page stays mounted with the same line throughout, so it could pull the user back to the
  // family after they leave.
  const phone = await phones.openForCalls(() =>
    phones.app.useAccountOfPage({ lineId: 'line-home' }),
  );
  await eventually(() => expect(phone.workspaces.selectedId).toBe(FAMILY));
  await untilShown(phone, FAMILY);
  phone.workspaces.returnToPreviousAccount();
  await eventually(() => expect(phone.vizez.lines[0]?.id).toBe('line-maya'));
  // Time for a second, unwanted switch to happen before the account is checked again.
  await new Promise((resolve) => setTimeout(resolve, 300));
  expect(phone.workspaces.selectedId).toBe('account-maya');
});

test('a call that no account has is told as gone only once all could be asked', async () => {
  await phones.fault({ path: inFamily('/sync'), lose: 'before', times: 1000 });
  const phone = await phones.openForCalls(() =>
    phones.app.useAccountOfPage({ callId: 'call-unknown' }),
  );
  const told = (search: string) => eventually(() => expect(phone.view.current).toContain(search));
  // While the family can't be asked, the call might still be there, so the page may only say that
  // looking it up failed.
  await told('failed');
  await phones.cutOff();
  // Waits until the phone has noticed the cut, so that what follows is a real reconnection.
  await eventually(() => expect(phone.vizez.connected).toBe(false));
  phones.begin();
  await phone.vizez.refresh();
  await told('over');
});

test('the card of the assistant’s call sends a reply, takes over, and ends with the outcome', async () => {
  const phone = await phones.openForCalls();
  const callId = await phones.ring({ answeredBy: 'assistant', silent: true });
  // The exact list of actions shows that both replies and the takeover are on offer before one is
  // tapped.
  await showsCard({ callId, actions: ['reply:0', 'reply:1', 'takeover'] });

  simulatedPhone.tapCard('reply:1');
  // Waits for the reply to reach the service before the takeover is tapped, so the two do not
  // overlap.
  await eventually(() => expect(phones.times('/v1/calls/assistant-reply')).toBe(1));
  simulatedPhone.tapCard('takeover');
  await eventually(() =>
    expect(phone.vizez.activeCall).toMatchObject({ id: callId, voiceStatus: 'connected' }),
  );
  await phones.turn('/calls/hang-up', { callId });
  await phones.pass(2000);
  await showsCard({ callId, stage: 'done', actions: [], outcomeSettled: true });
  // An empty list means that both taps were acknowledged and neither can be delivered again.
  expect(await simulatedPhone.module.getPendingCallSurfaceActions()).toEqual([]);
});

test('another account gets a card of its own, and the caller cards stay Personal’s', async () => {
  const phone = await phones.openForCalls();
  await showsCard({ callId: await phones.ring({ answeredBy: 'assistant', silent: true }) });
  // Kept to be compared by identity below, so a different list object would fail even with equal
  // contents.
  const cards = simulatedPhone.callerCards;
  expect(cards).toContainEqual(expect.objectContaining({ name: 'Tom Okafor' }));

  await show(phone, FAMILY);
  // Checked without polling: the old card must already be gone once the family is shown.
  expect(simulatedPhone.callSurface).toBeNull();
  const callId = await phones.ring({ account: FAMILY, answeredBy: 'assistant', silent: true });
  await phone.vizez.refresh();
  await showsCard({ callId, accountId: FAMILY, accountLabel: 'Lindqvist family' });
  expect(simulatedPhone.callerCards).toBe(cards);

  // Without a view nothing would bring the card up to date, but the phone still rings.
  phone.close();
  // Closing the view runs the hook's cleanup, which removes the call card. The caller cards have
  // to survive it.
  await eventually(() => expect(simulatedPhone.callSurface).toBeNull());
  expect(simulatedPhone.callerCards).toBe(cards);
});
