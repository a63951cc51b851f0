/*
 * Puts a simulated phone through calls that go on after the device has lost its connection to
 * them, and checks when the app offers to end such a call and when it refuses. Several cases start
 * from `loseLeg`, which answers a call, drops its leg and waits for `logicalEndTarget` to name the
 * call. They then call `endLogicalCall` and compare its error, the target and the number of
 * requests sent. The phones are shared by all the cases, so each one must leave them reset for the
 * next.
 */
import { simulatedPhone } from '@/platform/simulated/phone';
import { eventually } from '../../phone.fixture';
import { FAMILY, sentToFamily, show, untilShown } from '../../shared-accounts/family.fixture';
import { startCallingPhones, type CallingPhones } from '../callingPhone.fixture';

let phones: CallingPhones;
beforeAll(async () => {
  phones = await startCallingPhones();
});
afterEach(() => phones.hangUpAndReset());
afterAll(() => phones.close());

async function loseLeg(account = 'account-maya') {
  const phone = await phones.openForCalls();
  const id = await phones.ring({ account, from: '+12025550119', known: true });
  if (account === FAMILY) await phones.pass(8000);
  await eventually(() => expect(phone.vizez.activeCall?.id).toBe(id));
  await phone.vizez.answerCall();
  await untilShown(phone, account);
  // Both the service's record and the connected leg must be there before the drop. A target is
  // made only while the leg is up, so an earlier drop would leave nothing to retire. Refreshing
  // inside the retry gives each attempt a new record.
  await eventually(async () => {
    await phone.vizez.refresh();
    // A family's call was the assistant's until it was answered.
    expect(phone.vizez.calls.find((call) => call.id === id)).toMatchObject(
      account === FAMILY ? { participation: 'owner_active' } : { status: 'in-progress' },
    );
    expect(phone.vizez.activeCall?.voiceStatus).toBe('connected');
  });
  expect(phone.vizez.logicalEndTarget).toBeNull();
  simulatedPhone.drop('The network went away.');
  await eventually(() => expect(phone.vizez.logicalEndTarget?.id).toBe(id));
  return { phone, id };
}

test.each([
  ['account-maya', '/v1/calls/end'],
  [FAMILY, sentToFamily('/calls/end')],
])('a call of %s that outlives its leg is ended by one request', async (account, path) => {
  const { phone, id } = await loseLeg(account);
  const { endLogicalCall } = phone.vizez;
  // Not awaited yet, so that the second call below meets the first one still in flight.
  const ending = endLogicalCall(id);
  await expect(endLogicalCall(id)).rejects.toThrow("This call's End is already pending.");
  await ending;
  await expect(endLogicalCall(id)).rejects.toThrow('This call is no longer available to end.');
  expect(phones.times(path)).toBe(1);
  await eventually(() => {
    expect(phone.vizez.logicalEndTarget).toBeNull();
    expect(phone.vizez.calls.find((call) => call.id === id)?.status).toBe('completed');
  });
});

test('a failed end can be tried again, until the call has moved on', async () => {
  const { phone, id } = await loseLeg();
  // Taken once and used to the end, so the same function must see the target as it is at each
  // call, not as it was here.
  const { endLogicalCall } = phone.vizez;
  await phones.fault({ path: '/v1/calls/end', status: 500 });
  await expect(endLogicalCall(id)).rejects.toMatchObject({ status: 500 });
  expect(phone.vizez.logicalEndTarget?.id).toBe(id);

  // The call itself stays live. A target made in generation 1, say, no longer matches a record
  // that says 9, so `liveCallOf` finds nothing and the leg is consumed.
  await phones.turn('/calls/change', { callId: id, change: { mediaGeneration: 9 } });
  await eventually(() => expect(phone.vizez.logicalEndTarget).toBeNull());
  await expect(endLogicalCall(id)).rejects.toThrow('This call is no longer available to end.');
});

test('a call that has taken the device meanwhile stops the end', async () => {
  const { phone, id } = await loseLeg();
  const { endLogicalCall } = phone.vizez;
  // The lost call must have left the device first, so that the next system call can only be the
  // new one.
  await eventually(() =>
    expect(simulatedPhone.voiceState()).toMatchObject({ hasSystemCall: false }),
  );
  simulatedPhone.ring({ sid: 'another-call', peerNumber: '+12025550164' });
  await expect(endLogicalCall(id)).rejects.toThrow(
    'Another call replaced this call on your device.',
  );
  expect(phones.times('/v1/calls/end')).toBe(0);
  simulatedPhone.drop();
});

test('a call whose app was closed before it had joined can be ended after the restart', async () => {
  const closed = await phones.openForCalls();
  // The delay keeps the placing unfinished while the app is closed, and the failure means that no
  // phone joins.
  await phones.fault({ path: '/v1/calls/room', status: 503, delayMs: 3000 });
  void closed.vizez.placeCall('+12025550119').catch(() => {});
  await eventually(() => expect(phones.times('/v1/calls/room')).toBe(1));
  expect(closed.vizez.logicalEndTarget).toBeNull();
  // Android has stopped the whole app, so its own End never comes.
  await phones.fault({ path: '/v1/calls/end', lose: 'before', times: 9 });
  closed.close();
  simulatedPhone.drop();

  const phone = await phones.open();
  // The new app has no leg to remember. `withUnjoined` builds this target from the latest record
  // alone, already retired, because it still awaits a phone.
  await eventually(() => expect(phone.vizez.logicalEndTarget?.status).toBe('awaiting-client'));
  phones.begin();
  await phone.vizez.endLogicalCall(phone.vizez.logicalEndTarget!.id);
  await eventually(() => expect(phone.vizez.calls[0]?.status).toBe('canceled'));
  expect(phone.vizez.logicalEndTarget).toBeNull();
});

test.each(['account-maya', FAMILY])('the assistant’s call in %s is ended once', async (account) => {
  const phone = await phones.openForCalls();
  const id = await phones.ring({ account, answeredBy: 'assistant' });
  await show(phone, account);
  // A function, so that each retry looks the call up in the current list.
  const call = () => phone.vizez.calls.find((one) => one.id === id);
  await eventually(() => expect(call()?.assistantStatus).toBe('active'));
  await phone.vizez.endAssistantCall(id);
  await eventually(() => expect(call()?.status).toBe('completed'));
  await expect(phone.vizez.endAssistantCall(id)).rejects.toThrow(
    'This assistant call is no longer available to end.',
  );
});
