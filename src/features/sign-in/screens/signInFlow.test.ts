/*
 * Drives the sign-in flow against a sandboxed service, which supplies the real codes, counts
 * requests and can be told to fail or lose an answer. The service starts once, while each test
 * gets a fresh flow with a number already typed. Tests act through the flow's methods and then
 * compare its snapshot. The counter of entries shows whether a sign-in went through to the end.
 */
import { startSandboxedApi } from '@/api/sandboxedApi.fixture';
import { simulatedPhone } from '@/platform/simulated/phone';
import type { SignInFlow } from './signInFlow';

jest.mock('@/platform/haptics', () => ({ haptics: { select() {}, confirm() {}, reject() {} } }));

const number = '+12025550143';
let service: Awaited<ReturnType<typeof startSandboxedApi>>;
let createSignInFlow: typeof import('./signInFlow').createSignInFlow;
let flow: SignInFlow;
let entered: number;

/**
 * The void makes the result undefined, as OnAuthenticated asks, while the count still goes up.
 */
const enter = async () => void entered++;

beforeAll(async () => {
  service = await startSandboxedApi();
  // Loaded only after the service has started. A plain import at the top would load the flow and
  // its API client first; the type import there leaves nothing at run time.
  ({ createSignInFlow } = await import('./signInFlow'));
});

beforeEach(() => {
  service.begin();
  entered = 0;
  flow = createSignInFlow();
  flow.chooseVizez();
  // Typed with spaces and brackets on purpose: the flow has to turn it into the plain number above
  // before sending.
  flow.typeNumber('+1 (202) 555-0143');
});

afterAll(() => service.close());

const verify = (code: string) => {
  // verifyCode gets no code of its own here, so it reads the one just typed from the state.
  flow.typeCode(code);
  return flow.verifyCode(enter);
};

test('a wrong code can be tried again; the right one signs in', async () => {
  await flow.sendCode();
  expect(flow.getSnapshot()).toMatchObject({ pendingNumber: number, codeSends: 1 });
  // Certain to be wrong: should the real code happen to be 000000, 000001 is tried instead.
  await verify(service.code(number) === '000000' ? '000001' : '000000');
  expect(flow.getSnapshot()).toMatchObject({
    code: '',
    codeRefused: true,
    codeRefusals: 1,
    error: "That code didn't work. Check it and try again.",
  });
  await verify(service.code(number));
  expect(entered).toBe(1);
  expect(flow.getSnapshot()).toMatchObject({ busy: false, error: null });
});

test('a code that ran out is spent until a new one is sent', async () => {
  await flow.sendCode();
  const old = service.code(number);
  // Puts the service's clock 301 seconds on, past the life of the code.
  await service.turn('/clock', { ms: 301_000 });
  await verify(old);
  expect(flow.getSnapshot()).toMatchObject({
    codeSpent: true,
    codeRefused: false,
    codeRefusals: 0,
    error: 'That code has expired. Use Resend code for a new one.',
  });
  // sendCode does not read resendAt, so the flow itself lets this second sending through.
  await flow.sendCode();
  expect(flow.getSnapshot()).toMatchObject({ codeSpent: false, codeSends: 2, error: null });
  await verify(service.code(number));
  expect(entered).toBe(1);
});

test('two presses send one code, and a number without a country code none', async () => {
  // The first call sets busy before it waits for anything, so the second finds it set and returns.
  await Promise.all([flow.sendCode(), flow.sendCode()]);
  expect(service.times('/api/auth/phone-number/send-otp')).toBe(1);
  flow.back();
  flow.typeNumber('0151 2345678');
  await flow.sendCode();
  expect(service.times('/api/auth/phone-number/send-otp')).toBe(1);
  expect(flow.getSnapshot()).toMatchObject({
    pendingNumber: '',
    vizezNumber: '0151 2345678',
    error: 'Enter your phone number with a + country code.',
  });
});

const sending = '/api/auth/phone-number/send-otp';

test('a code may still arrive although a gateway gave up waiting for the service', async () => {
  await service.fault({ path: sending, status: 504, body: '<html>Gateway time-out</html>' });
  await flow.sendCode();
  expect(flow.getSnapshot()).toMatchObject({ pendingNumber: number });
});

test('a code whose sending lost its answer has its field, also in place of a spent one', async () => {
  // The service handles the request and only the answer goes missing, once for each round of the
  // loop.
  await service.fault({ path: sending, lose: 'after', times: 2 });
  for (const codeSends of [1, 2]) {
    await flow.sendCode();
    const error = expect.stringContaining("If it doesn't arrive, use Resend code.");
    const awaited = { pendingNumber: number, codeSends, codeSpent: false, error };
    expect(flow.getSnapshot()).toMatchObject(awaited);
    // In the first round the code runs out before it is tried and ends up spent. The second
    // round's code is still good, which makes the single entry counted below.
    if (codeSends === 1) await service.turn('/clock', { ms: 301_000 });
    await verify(service.code(number));
    expect(flow.getSnapshot().codeSpent).toBe(codeSends === 1);
  }
  expect(entered).toBe(1);
});

test('without a network no code is awaited', async () => {
  simulatedPhone.network.set('NONE');
  await service.fault({ path: '/api/auth/phone-number/send-otp', lose: 'before' });
  await flow.sendCode();
  // Set back before the expectations, so that a failing one does not leave the later tests
  // offline.
  simulatedPhone.network.set('WIFI');
  const error = "You're offline. Reconnect and try again.";
  expect(flow.getSnapshot()).toMatchObject({ pendingNumber: '', error });
});

test('a refusal that says nothing about the code keeps it', async () => {
  await flow.sendCode();
  const refusal = { status: 429, body: { message: 'Wait a moment.' } };
  await service.fault({ path: '/api/auth/phone-number/verify', ...refusal });
  await verify('123456');
  expect(flow.getSnapshot()).toMatchObject({ code: '123456', error: 'Wait a moment.' });
});

test('a fault of the service is told in plain words', async () => {
  await service.fault({ path: '/api/auth/phone-number/send-otp', status: 503, times: 5 });
  await flow.sendCode();
  const error = 'Zandle is having trouble right now. Try again in a moment.';
  expect(flow.getSnapshot()).toMatchObject({ error });
});

test('after a lost answer the code is still there, and may be used up by then', async () => {
  await flow.sendCode();
  const code = service.code(number);
  const { phoneNumber } = service.api.authClient;
  const arrive = phoneNumber.verify;
  // The real call goes through first and uses up the code; only then does the connection seem to
  // fail. Once only, so the second attempt reaches the service undisturbed.
  jest.spyOn(phoneNumber, 'verify').mockImplementationOnce(async (given) => {
    await arrive(given);
    throw new TypeError('Failed to fetch');
  });
  await verify(code);
  const error = "You're offline. Reconnect and try again.";
  expect(flow.getSnapshot()).toMatchObject({ code, error });
  // Nothing is typed again: the code kept in the state is what gets sent.
  await flow.verifyCode(enter);
  expect(flow.getSnapshot()).toMatchObject({
    code: '',
    codeSpent: true,
    error: 'That code is no longer valid. Use Resend code for a new one.',
  });
  expect(entered).toBe(0);
});

test("a session that can't be opened afterwards is a failed sign-in", async () => {
  await flow.sendCode();
  flow.typeCode(service.code(number));
  // The code itself is accepted. The error comes from the callback, which the flow awaits inside
  // the same try block.
  await flow.verifyCode(async () => {
    throw new Error('The account check timed out.');
  });
  expect(flow.getSnapshot()).toMatchObject({
    busy: false,
    error: 'That took too long. Check your connection and try again.',
  });
});
