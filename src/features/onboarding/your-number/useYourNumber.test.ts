/*
 * Runs the number form against a phone fixture that can lose, delay or refuse requests and move
 * the clock. The hook's tests go through open, which waits for a phase, and then act on the
 * current view. The fixture starts once and its phones are reset after each test, but the service
 * remembers codes beyond a reset. Tests that ask for codes therefore use different numbers and
 * move the clock on at their end.
 */
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';
import type { YourNumber } from './useYourNumber';

const base = '/v1/cellular-forwarding';
const adoption = `${base}/use-sign-in-number`;
const signInNumber = '+12025550192';
const other = '+14155550134';

let phones: Phones;
let useYourNumber: () => YourNumber;

beforeAll(async () => {
  phones = await startPhones();
  // Loaded only once the fixture has started; the import at the top is of a type and loads
  // nothing.
  ({ useYourNumber } = await import('./useYourNumber'));
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

async function open(phase: YourNumber['phase']['kind']) {
  const phone = await phones.open('jonas', useYourNumber);
  const { view } = phone;
  // Polls until the given fields match; fields that are left out aren't checked.
  const shows = (fields: object) => eventually(() => expect(view.current).toMatchObject(fields));
  await shows({ phase: { kind: phase } });
  async function type(national: string, typed: string) {
    view.current.edit('US', national);
    // Waits for the number to be read, so that a send right afterwards works with it.
    await shows({ typed });
  }
  return { phone, view, shows, type };
}

/** Without the hook, whose read after connecting would be one more attempt. */
async function firstAttempt(fault: object) {
  await phones.open('jonas');
  const { createYourNumberForm } = await import('./yourNumberForm');
  const form = createYourNumberForm({ inFront: () => true, tell() {}, keep() {} });
  // Set before the read, so that the very first adoption meets the fault.
  await phones.fault({ path: adoption, ...fault });
  await form.read(signInNumber);
  return form;
}

test('after two failures the sign-in number needs a code; an attempt without an answer doesn’t count', async () => {
  const { store, adopt } = await firstAttempt({ status: 503 });
  const entry = { phase: { kind: 'entry' }, national: '(202) 555-0192' };
  // The first failure leaves the number ready in the field and shows no error.
  expect(store.get()).toMatchObject({ ...entry, error: '' });
  // A lost request has no status, so the failures stay at 1 and the text still says to try again.
  // The next 503 makes them 2, and the text points to a code.
  await phones.fault({ path: adoption, lose: 'before' });
  await adopt(signInNumber);
  expect(store.get().error).toBe('Couldn’t check your number. Try again.');
  await phones.fault({ path: adoption, status: 503 });
  await adopt(signInNumber);
  expect(store.get().error).toBe('Couldn’t check your number. Get a code instead.');
});

test('one refusal is enough, and says nothing', async () => {
  // 403 lies between 400 and 499, so it counts as a refusal: a code is needed at once, and the
  // error stays empty.
  await phones.fault({ path: adoption, status: 403 });
  const { view } = await open('entry');
  expect(view.current).toMatchObject({ adoptable: false, sendable: true, error: '' });
});

test('no code goes to the owner’s own line', async () => {
  const { view, shows, type } = await open('verified');
  await type('202.555.0187', '+12025550187');
  await shows({ sendable: false, error: expect.stringMatching(/^That’s your Zandle line/) });
  // Called although sendable is false, to show that send itself holds the request back.
  await view.current.send();
  expect(phones.times(`${base}/request-code`)).toBe(0);
});

test('the read after a reconnection gives way to what is typed meanwhile', async () => {
  await phones.fault({ path: `${base}/status`, status: 500, times: 100 });
  const { view, shows, type } = await open('unread');
  await phones.cutOff();
  await shows({ connected: false });
  phones.begin();
  // The delay leaves time to type while the reads are still under way.
  await phones.fault({ path: `${base}/status`, delayMs: 400, times: 2 });
  // By the step, and by the phone, whose first read failed too.
  await eventually(() => expect(phones.times(`${base}/status`)).toBe(2));
  await type('4155550134', other);
  await eventually(() => expect(phones.times(adoption)).toBe(1));
  // The adoption has been asked for by now; the pause gives its result time to arrive, and it must
  // not replace the typed number.
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(view.current).toMatchObject({ typed: other, phase: { kind: 'unread' } });
  // An explicit retry, unlike the read in the background, does take the sign-in number.
  view.current.retry();
  await shows({ phase: { kind: 'verified', how: 'sign-in' } });
});

test('a code that could not be sent is not asked for', async () => {
  await phones.turn('/cell-codes', { account: 'account-jonas', delivery: 'rejected' });
  const { view, shows, type } = await open('verified');
  await type('4155550135', '+14155550135');
  await view.current.send();
  await shows({
    error: 'The code could not be sent. Check the number before trying again.',
  });
  // With no code on its way, there must be no boxes to type one into.
  expect(view.current.phase.kind).toBe('entry');
  // Puts the delivery back, so that later tests can get their codes.
  await phones.turn('/cell-codes', { account: 'account-jonas', delivery: 'sent' });
  await phones.turn('/clock', { ms: 120_000 });
});

test('a code whose sending got no answer is asked for again, not sent again', async () => {
  const { view, shows, type } = await open('verified');
  await type('4155550137', '+14155550137');
  // Only the answer is lost: the code has gone out, which is why it can be read below.
  await phones.fault({ path: `${base}/request-code`, lose: 'after' });
  await view.current.send();
  await shows({ phase: { kind: 'entry' }, error: expect.any(String) });
  const code = phones.code('+14155550137');
  await view.current.send();
  await shows({ phase: { kind: 'code' }, error: '' });
  // The same code shows that the second send found the first request.
  expect(phones.code('+14155550137')).toBe(code);
  await phones.turn('/clock', { ms: 480_000 });
});

test('after a typo the right number shows its wait, and the first one still has its code', async () => {
  const { view, shows, type } = await open('verified');
  await type('4155550138', '+14155550138');
  await view.current.send();
  await shows({ phase: { kind: 'code' } });
  await view.current.verify('1');
  await shows({ error: expect.stringContaining('code') });
  await type('4155550139', '+14155550139');
  await shows({ phase: { kind: 'entry' }, codeWait: expect.any(Number), error: '' });
  // The wait comes from the last request, whichever number it was for, so the new number has to
  // sit it out.
  expect(view.current.codeWait).toBeGreaterThan(20);
  await type('4155550138', '+14155550138');
  // The first number returns to its boxes without another request, hence the count of 1.
  await view.current.send();
  await shows({ phase: { kind: 'code', verification: { number: '+14155550138' } }, codeWait: 0 });
  expect(phones.times(`${base}/request-code`)).toBe(1);

  // After a restart only the service knows of it.
  phones.reset();
  const next = await open('verified');
  await next.type('4155550139', '+14155550139');
  expect(next.view.current.codeWait).toBeGreaterThan(0);
  await phones.turn('/clock', { ms: 600_000 });
});

test('a code that was asked for on another device holds this one back as well', async () => {
  const { view, shows, type } = await open('verified');
  await type('4155550140', '+14155550140');
  const request = { requestId: 'asked-elsewhere', number: '+14155550141' };
  await (await phones.elsewhere('jonas')).post(`${base}/request-code`, request);
  // The form learns of the other device's request only here, and shows a wait, not an error.
  await view.current.send();
  await shows({ phase: { kind: 'entry' }, busy: undefined, error: '' });
  expect(view.current.codeWait).toBeGreaterThan(0);
  await type('4155550141', '+14155550141');
  // This number already has a code, so the send leads to its boxes in spite of the wait.
  await view.current.send();
  await shows({ phase: { kind: 'code' } });
  await phones.turn('/clock', { ms: 720_000 });
});

test('the resending waits for a code that another device has just asked for', async () => {
  const { view, shows, type } = await open('verified');
  await type('4155550142', '+14155550142');
  await view.current.send();
  await shows({ phase: { kind: 'code' } });
  await phones.turn('/clock', { ms: 60_000 });
  const request = { requestId: 'asked-meanwhile', number: '+14155550143' };
  await (await phones.elsewhere('jonas')).post(`${base}/request-code`, request);
  // The other device's request has started a new wait, which this phone has to show before it can
  // resend.
  await view.current.send();
  await eventually(() => expect(view.current.resendWait).toBeGreaterThan(20));
  await phones.turn('/clock', { ms: 840_000 });
});

test('a new code is typed into empty boxes', async () => {
  const { view, shows, type } = await open('verified');
  await type('4155550136', '+14155550136');
  await view.current.send();
  view.current.setCode('12345');
  await shows({ phase: { kind: 'code' }, code: '12345' });
  // Four minutes later the resend goes out as a second request, and the '12345' typed for the
  // first code has to go.
  await phones.turn('/clock', { ms: 240_000 });
  await view.current.send();
  expect(phones.times(`${base}/request-code`)).toBe(2);
  await shows({ code: '', error: '' });
  await phones.turn('/clock', { ms: 360_000 });
});

test('another cell is proved by its code and saved once', async () => {
  const { phone, view, shows, type } = await open('verified');
  await type('4155550134', other);
  // Both start before either has an answer; the count of 1 shows that they share one request.
  await Promise.all([view.current.send(), view.current.send()]);
  await shows({ phase: { kind: 'code' } });
  expect(phones.times(`${base}/request-code`)).toBe(1);

  const code = phones.code(other);
  view.current.setCode('1');
  // Certain to be wrong: should the real code be 000000, 000001 is tried.
  await view.current.verify(code === '000000' ? '000001' : '000000');
  await shows({ code: '', refusals: 1, error: 'That code didn’t work. Check it and try again.' });
  // The service gets the code but its answer is lost, so the same code has to work a second time.
  await phones.fault({ path: `${base}/verify-code`, lose: 'after' });
  await view.current.verify(code);
  await shows({ error: 'Couldn’t check that code. Try again.' });
  await view.current.verify(code);
  await shows({ phase: { kind: 'verified', how: 'code' }, error: '' });

  const saved = jest.fn();
  // The first save arrives but its answer is lost, so the callback isn't called. The second finds
  // the id in the status and sends nothing, which keeps the count at 1.
  await phones.fault({ path: `${base}/save`, lose: 'after' });
  await view.current.save(saved);
  expect(saved).not.toHaveBeenCalled();
  await view.current.save(saved);
  expect(saved.mock.calls).toEqual([[other]]);
  expect(phones.times(`${base}/save`)).toBe(1);
  // Contacts are read in its country.
  await eventually(() => expect(phone.vizez.account.verifiedCell).toBe(other));

  // The new phone finds the saved cell, so the sign-in number is never tried.
  phones.reset();
  await (await open('verified')).shows({ typed: other, phase: { how: 'saved' } });
  expect(phones.times(adoption)).toBe(0);
});
