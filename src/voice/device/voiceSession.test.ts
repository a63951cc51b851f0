/*
 * Drives a voice session over a fake phone and compares the steps it asks for, in order, as one
 * line of text. Steps can be held open or made to fail, which lets a test ring a call, close the
 * session or start a second call in the middle of a start. The cases cover reuse of the
 * credential, exclusive use of the device, and closing with its repeated and failed teardowns.
 * Time is faked, so expiry is tested to the millisecond.
 */
import { leg } from '@/native/voiceState.fixture';
import { serviceNow } from '@/platform/serviceClock';
import { setPhoneAhead } from '@/platform/serviceClock.fixture';
import { held, pass, watch } from '../steps.fixture';
import { createVoiceSession } from './voiceSession';

/**
 * A watched promise shows 'pending', then its value, or its error's message behind an exclamation
 * mark.
 */
const BUSY = '!End your current call first.';
const CHANGED = '!Voice session changed. Try the call again.';
const maya = { accountId: 'maya', deviceId: 'pixel' };
const noah = { accountId: 'noah', deviceId: 'pixel' };

jest.useFakeTimers();

/** A session over a phone that notes what it is asked; a step can be made to wait or to fail. */
function setUp() {
  const asked: string[] = [];
  // One turn for each step name, used up by the next step of that name; later ones go straight
  // through.
  const turns = new Map<string, Promise<unknown>>();
  const phone = { state: leg('idle'), bound: 'bound', registers: true };
  let issued = 0;

  async function step(name: string, detail = '') {
    // Noted before the wait, so a step that is held open already shows among those asked.
    asked.push(`${name} ${detail}`.trim());
    const turn = turns.get(name);
    turns.delete(name);
    await turn;
  }
  const setRegistered = (registered: boolean) =>
    void (phone.state = { ...phone.state, registered });
  const disconnect = () => step('disconnect').then(() => setRegistered(false));
  const session = createVoiceSession({
    bindOwner: () => step('bind').then(() => phone.bound),
    getState: async () => phone.state,
    // With `registers` false the call succeeds but the state stays unregistered, which the session
    // has to notice by itself.
    register: (token) => step('register', token).then(() => setRegistered(phone.registers)),
    refreshRegistered: (token) => step('rotate', token),
    disconnect,
  });
  async function issue() {
    await step('issue');
    // Tokens count up as t1, t2, so the text shows whether a credential was reused or issued anew.
    // Each lasts an hour.
    return { token: `t${++issued}`, expiresAt: serviceNow() + 3_600_000 };
  }
  const begin = (identity = maya) => session.beginOutgoing(identity, issue);

  return {
    phone,
    session,
    begin,
    refresh: (identity = maya) => session.refreshCredential(identity, issue),
    close: () => session.close(disconnect),
    // Releases at once: the device is free again while the credential stays cached.
    call: async (identity = maya) => (await begin(identity)).release(),
    /** What was asked since the last look. */
    asked: () => asked.splice(0).join(', '),
    hold(name: string) {
      const turn = held();
      turns.set(name, turn.promise);
      return turn;
    },
  };
}
type Voice = ReturnType<typeof setUp>;

// Each row begins with a finished call that left t1 cached and registered. The hour's credential
// is reused after 3,299,999 ms, with 300,001 ms left, but not after 3,300,000, when exactly the
// margin of 300,000 is left. A phone that is still registered gets the new token by 'rotate', one
// that isn't by 'register'.
test.each<[string, (voice: Voice) => unknown, typeof maya, string]>([
  ['nothing has changed', () => {}, maya, 'bind'],
  ['the state cannot be read', ({ phone }) => (phone.state.status = 'unknown'), maya, 'bind'],
  ['just over five minutes are left', () => pass(3_299_999), maya, 'bind'],
  ['five minutes are left', () => pass(3_300_000), maya, 'bind, issue, rotate t2'],
  [
    'an hour has passed by the service’s clock',
    () => setPhoneAhead(-3_600_000),
    maya,
    'bind, issue, rotate t2',
  ],
  [
    'the registration was lost',
    ({ phone }) => (phone.state = leg('idle')),
    maya,
    'bind, register t1',
  ],
  ['another account calls', () => {}, noah, 'bind, issue, rotate t2'],
  [
    'the phone was reset',
    ({ phone }) => Object.assign(phone, { bound: 'reset', state: leg('idle') }),
    maya,
    'bind, issue, register t2',
  ],
  ['the session was closed', ({ close }) => close(), maya, 'disconnect, bind, issue, register t2'],
])('a second call when %s', async (_, between, identity, asked) => {
  const voice = setUp();
  await voice.call();
  expect(voice.asked()).toBe('bind, issue, register t1');
  await between(voice);
  await voice.call(identity);
  expect(voice.asked()).toBe(asked);
});

test.each<[string, (voice: Voice) => unknown, string]>([
  ['a call rings', ({ phone }) => (phone.state = leg('incoming')), BUSY],
  [
    'a system call is left',
    ({ phone }) => (phone.state = leg('ended', { systemCallId: '' })),
    BUSY,
  ],
  ['binding fails', ({ hold }) => hold('bind').resolve(failing()), '!broken'],
  ['the service refuses', ({ hold }) => hold('issue').resolve(failing()), '!broken'],
  ['registering fails', ({ hold }) => hold('register').resolve(failing()), '!broken'],
  [
    'registering has no effect',
    ({ phone }) => (phone.registers = false),
    '!Zandle voice registration was not ready for this direct call.',
  ],
])('when %s the start fails, and the next call is free', async (_, spoil, failure) => {
  const voice = setUp();
  spoil(voice);
  const start = watch(voice.begin());
  await pass();
  expect(start.now).toBe(failure);

  // The phone is put right, yet this call would still be refused as busy if the failed start had
  // kept its hold.
  Object.assign(voice.phone, { state: leg('idle'), registers: true });
  await voice.call();
});

/**
 * Typed as never so that it fits wherever a turn is resolved; the turn takes over the rejection,
 * and the waiting step fails with it.
 */
function failing(): never {
  return Promise.reject(new Error('broken')) as never;
}

test('a call that rings while the credential is fetched is left alone', async () => {
  const voice = setUp();
  const issuing = voice.hold('issue');
  const start = watch(voice.begin());
  await pass();
  voice.phone.state = leg('incoming');
  // The call began to ring after the first idle check. The second check, made once the credential
  // is there, stops the start before it registers.
  issuing.resolve();
  await pass();
  expect([start.now, voice.asked()]).toEqual([BUSY, 'bind, issue']);
});

test('the device is held for one call, and one connection, at a time', async () => {
  const voice = setUp();
  const lease = await voice.begin();
  const connecting = held();
  // The lease blocks another call and a refresh, and its own connection under way blocks a second
  // one.
  const refused = [watch(voice.begin()), watch(voice.refresh())];
  const first = watch(lease.connect(() => connecting.promise));
  refused.push(watch(lease.connect(jest.fn())));
  await pass();
  expect(refused.map(({ now }) => now)).toEqual([BUSY, BUSY, BUSY]);

  connecting.reject(new Error('no audio'));
  await pass();
  expect(first.now).toBe('!no audio');
  lease.release();
  const next = await voice.begin();
  // A second release of the old lease must not free the device that `next` now holds.
  lease.release();
  await expect(voice.begin()).rejects.toMatchObject({ code: 'VOICE_BUSY' });
  await next.connect(async (token) => expect(token).toBe('t1'));
});

test('a call shares a renewal under way; another account does not', async () => {
  const voice = setUp();
  // The refresh for maya is first, so the call joins it and gets t1 from a single issue. Noah's
  // fails at once instead of waiting.
  const outcomes = [voice.refresh(), voice.refresh(noah), voice.begin()].map(watch);
  await pass();
  expect(outcomes.map(({ now }) => now)).toMatchObject(['t1', CHANGED, { token: 't1' }]);
  expect(voice.asked()).toBe('bind, issue, register t1');
});

// Only fetching the credential is cut short by a close: that start fails at once, so the second
// disconnect follows without waiting for the issuer. Binding and registering are waited for, and
// their starts stay pending until the step returns.
test.each([
  ['bind', 'bind, disconnect', 'pending'],
  ['issue', 'bind, issue, disconnect, disconnect', CHANGED],
  ['register', 'bind, issue, register t1, disconnect', 'pending'],
])('a close during "%s" fails the start and leaves nothing behind', async (name, asked, atOnce) => {
  const voice = setUp();
  const late = voice.hold(name);
  const start = watch(voice.begin());
  await pass();
  const closed = watch(voice.close());
  await pass();
  expect([start.now, voice.asked()]).toEqual([atOnce, asked]);

  late.resolve();
  await pass();
  expect([start.now, closed.now]).toEqual([CHANGED, undefined]);
  // In the 'register' case the late step did register the phone after the first disconnect, and
  // the second one undid it.
  expect(voice.phone.state.registered).toBe(false);
  voice.asked();
  await voice.call();
  expect(voice.asked()).toMatch(/^bind, issue, register/);
});

test('a close waits for the lease, and disconnects again after a connection under way', async () => {
  const voice = setUp();
  const lease = await voice.begin();
  const connecting = held();
  const connected = watch(lease.connect(() => connecting.promise));
  await pass();
  voice.asked();

  const closed = watch(voice.close());
  await pass();
  expect(voice.asked()).toBe('disconnect');
  expect(lease.assertCurrent).toThrow('Voice session changed.');
  connecting.resolve();
  await pass();
  expect([connected.now, voice.asked(), closed.now]).toEqual([CHANGED, 'disconnect', 'pending']);
  // The teardown is done by now, and the lease alone keeps the close pending.
  lease.release();
  await pass();
  expect(closed.now).toBeUndefined();
});

test('teardowns run one after another, and a start waits for the last', async () => {
  const voice = setUp();
  const first = voice.hold('disconnect');
  watch(voice.close());
  watch(voice.close());
  const start = watch(voice.refresh());
  await pass();
  expect(voice.asked()).toBe('disconnect');
  // The failure of the first teardown stops neither the second one nor the start that waits behind
  // both.
  first.reject(new Error('broken'));
  await pass();
  expect([start.now, voice.asked()]).toEqual(['t1', 'disconnect, bind, issue, register t1']);
});

test('after a teardown that failed, each start tries it again until it works', async () => {
  const voice = setUp();
  voice.hold('disconnect').resolve(failing());
  await expect(voice.close()).rejects.toThrow('broken');
  voice.hold('disconnect').resolve(failing());
  await expect(voice.begin()).rejects.toThrow('broken');
  expect(voice.asked()).toBe('disconnect, disconnect');

  // Both find the session still closing and share one recovery, so a single disconnect is asked
  // for. The call after that finds nothing left to recover and only binds.
  await Promise.all([voice.session.waitForTeardown(), voice.call()]);
  await voice.call();
  expect(voice.asked()).toBe('disconnect, bind, issue, register t1, bind');
});
