/*
 * Drives device presence on a simulated phone under fake timers, from the first registration to
 * the last report of a sign-out. The two mocked request functions stand in for the service, so the
 * tests judge a run by the bodies it posts, the credentials it asks for and the status texts it
 * sets. `registered` links the two sides: the replaced native methods set it, and `getVoiceState`
 * hands it back to the run. The tables at the end call the smaller helpers directly, without a
 * run.
 */
import { request, requestSchema } from '@/api';
import { nativeCredentialLifetime } from '@/api/auth/authClient';
import { leg } from '@/native/voiceState.fixture';
import { setPhoneAhead } from '@/platform/serviceClock.fixture';
import { plugInSimulatedPhone, simulatedPhone as phone } from '@/platform/simulated/phone';
import { renderHook } from '@/state/renderHook.fixture';
import { sessionActions } from '../sessionActions';
import { answered, held, pass, watch } from '../steps.fixture';
import { callNotificationPrompt } from './callNotificationPrompt';
import { credentialRefreshTime } from './credentialRenewal';
import { startDevicePresence, useDevicePresence } from './devicePresence';
import { presenceRetryDelayMs, reportedDeviceTransport } from './presenceReport';
import { createVoicePresenceTrigger } from './presenceTriggers';

// Jest hoists this above the imports, so the modules under test get the mocks as well. The rest of
// the api stays real.
jest.mock('@/api', () => ({
  ...jest.requireActual('@/api'),
  request: jest.fn(),
  requestSchema: jest.fn(),
}));
jest.useFakeTimers();
plugInSimulatedPhone();

describe('a run', () => {
  const post = jest.mocked(request);
  const issue = jest.mocked(requestSchema);
  // Presence and alert enrolment go through the same mock, so the end of the path tells them
  // apart. The bodies keep the order in which they were sent.
  const sent = (path: string) =>
    post.mock.calls.filter(([to]) => to.endsWith(path)).map(([, body]) => body);
  const tracker: { requestPresence?(): void } = {};
  const setStatus = jest.fn();
  let registered: boolean;
  // Gives each unnamed run an account of its own. The renewal time is remembered in a module
  // variable that outlives a test, and a repeated account would pick it up.
  let runs = 0;
  let stop: () => void;

  const start = (accountId = `account-${++runs}`) => {
    stop = startDevicePresence(accountId, setStatus, tracker);
    return pass();
  };

  beforeEach(() => {
    // This removes implementations along with the recorded calls, so the defaults below have to be
    // set again after it.
    jest.resetAllMocks();
    registered = false;
    post.mockResolvedValue({});
    issue.mockImplementation(async () => ({ token: 't', expiresAt: Date.now() + 3_600_000 }));
    const register = async () => void (registered = true);
    Object.assign(phone.module, {
      registerVoice: register,
      rotateVoiceToken: register,
      disconnectVoice: async () => void (registered = false),
      getVoiceState: async () => ({ ...phone.voiceState(), registered }),
    });
  });
  // All tests share one phone. The run is stopped first, so that hanging up and coming to the
  // foreground can't set off another report.
  afterEach(() => {
    stop();
    phone.drop();
    phone.foreground();
  });

  test('registers, reports every 20 s and when the app leaves, and enrols for alerts once', async () => {
    await start();
    await pass(20_000);
    phone.background();
    await pass();
    expect(sent('/presence')).toMatchObject([
      { transport: { path: 'foreground' }, push: { path: 'android-fcm-durable' } },
      { transport: { path: 'foreground' } },
      { transport: { reason: 'background' } },
    ]);
    // Two reports found the device registered and each asked for the alerts, but the second had
    // the same fingerprint and sent nothing.
    expect(sent('/alert-push')).toMatchObject([{ platform: 'android', token: expect.any(String) }]);
    stop();
    expect([jest.getTimerCount(), tracker.requestPresence]).toEqual([0, undefined]);
  });

  test('renews before the credential runs out, also in a later run, but not during a call', async () => {
    await start('maya');
    stop();
    await start('maya');
    // The credential lasts 3,600,000 ms and is due five minutes early, at 3,300,000. This stops
    // just short of that, and the call then covers the due time.
    await pass(3_280_000);
    phone.ring({ sid: 'a' });
    await pass(60_000);
    expect(issue).toHaveBeenCalledTimes(1);
    expect(sent('/presence').at(-1)).toMatchObject({ transport: { state: 'busy' } });
    phone.drop();
    await pass(20_000);
    expect(issue).toHaveBeenCalledTimes(2);
  });

  test('renews in time on a phone whose clock has been put right meanwhile', async () => {
    // The credential is due 3,300,000 ms from now by the service's clock. Setting the phone back
    // two hours must not put that off, so a second one has been issued by 3,320,000 ms.
    const expiresAt = setPhoneAhead(7_200_000) + 3_600_000;
    issue.mockResolvedValue({ token: 't', expiresAt });
    await start();
    jest.setSystemTime(Date.now() - 7_200_000);
    setPhoneAhead(0);
    await pass(3_320_000);
    expect(issue).toHaveBeenCalledTimes(2);
  });

  test('says why calls cannot come in, and tries again after a minute', async () => {
    issue.mockRejectedValueOnce(new Error('Calling is paused.'));
    await start();
    // A failed renewal ends the update before its report.
    expect(sent('/presence')).toEqual([]);
    // The tick at 60 s is not yet more than a minute after the attempt, so it only reports and
    // repeats the kept warning. The tick at 80 s renews and clears it.
    await pass(60_000);
    expect(setStatus).toHaveBeenLastCalledWith('Calling is paused.');
    await pass(20_000);
    expect(setStatus).toHaveBeenLastCalledWith('');
  });

  test('asks a busy service once more', async () => {
    post.mockRejectedValue(answered(503));
    await start();
    // Stays below the 20 s interval, so the second report can only be the retry. The warning
    // appears once, after the retry has failed too.
    await pass(19_000);
    expect(sent('/presence')).toHaveLength(2);
    expect(setStatus.mock.calls).toEqual([['Incoming calls are unavailable on this device.']]);
  });

  test('makes one more report of twenty requests during one', async () => {
    const slow = held();
    post.mockReturnValueOnce(slow.promise);
    await start();
    // The first report is still held here, so these requests merely set the flag for one further
    // run.
    for (let asked = 0; asked < 20; asked++) tracker.requestPresence?.();
    slow.resolve();
    await pass();
    expect(sent('/presence')).toHaveLength(2);
  });

  test('that is over installs no credential and says nothing', async () => {
    const late = held<object>();
    issue.mockReturnValueOnce(late.promise);
    await start();
    stop();
    // The run is checked again once the credential arrives. It throws there, before anything is
    // registered, and a run that is over shows no failure.
    late.resolve({ token: 't', expiresAt: Date.now() + 3_600_000 });
    await pass();
    expect([registered, post.mock.calls, setStatus.mock.calls]).toEqual([false, [], []]);
  });

  describe('of somebody who signs out', () => {
    const here = { transport: { state: 'registered' } };
    const gone = { transport: { state: 'unavailable' }, push: { state: 'unavailable' } };
    const ready = { accountHydrated: true, serverAuthorized: true, setNativeStatus: setStatus };
    // Goes through the hook, because only that heeds a sign-out under way. A run from `start`
    // would carry on.
    const show = (id: string) => {
      stop = renderHook(() => useDevicePresence({ ...ready, account: { id } }, tracker)).unmount;
    };
    const signOut = (revoke: () => Promise<void>) => {
      const session = { signOut: revoke, signOutOtherDevices: revoke };
      return sessionActions({ ...session, callInProgress: false }).signOut();
    };

    test('is over with a last word, and begins anew at once when they stay', async () => {
      show('maya');
      await pass(61_000);
      const onItsWay = held<object>();
      // `mockClear` forgets the earlier calls but keeps the default answer, so only this one
      // report hangs.
      post.mockClear().mockReturnValueOnce(onItsWay.promise);
      tracker.requestPresence?.();
      await pass();
      const revoked = held();
      const signedOut = watch(signOut(() => revoked.promise));
      await pass(5000);
      // The goodbye waits for the report on its way. Sent sooner, it could be overtaken, and the
      // service would take the device for reachable.
      expect(sent('/presence')).toMatchObject([here]);
      onItsWay.resolve({});
      await pass(60_000);
      expect(sent('/presence')).toMatchObject([here, gone]);
      // A minute of ticks has brought no new credential, since no run goes on while the owner is
      // leaving.
      expect(issue).toHaveBeenCalledTimes(1);

      revoked.reject(new Error('refused'));
      await pass();
      expect(signedOut.now).toBe('!refused');
      expect(sent('/presence')).toMatchObject([here, gone, here]);
      expect(issue).toHaveBeenCalledTimes(2);
    });

    test('leaves alone who has signed in during the clean-up', async () => {
      show('maya');
      await pass();
      const onItsWay = held<object>();
      post.mockClear().mockReturnValueOnce(onItsWay.promise);
      tracker.requestPresence?.();
      await pass();
      const revoke = jest.fn(async () => {});
      const signedOut = watch(signOut(revoke));
      await pass();
      // Somebody else's credential takes over while the sign-out still waits. From here on it must
      // neither revoke nor report the device as gone.
      nativeCredentialLifetime.beginReplacement()();
      onItsWay.resolve({});
      await pass(10_000);
      expect([signedOut.now, revoke.mock.calls]).toEqual([undefined, []]);
      expect(sent('/presence')).toMatchObject([here]);
    });

    test('holds up nobody who signs in next', async () => {
      show('maya');
      await pass();
      // The session is replaced during the revocation, so the sign-out no longer holds it and the
      // next account's run may start.
      await signOut(async () => nativeCredentialLifetime.beginReplacement()());
      stop();
      show('jonas');
      await pass();
      expect(sent('/presence')).toMatchObject([here, gone, here]);
    });
  });
});

// The first row is in a call as well, but a missing registration is told before a busy phone. In
// the second the leg has ended, yet the system call still keeps the phone busy.
test.each([
  [leg('connected'), { reason: 'unregistered' }],
  [leg('ended', { registered: true, hasSystemCall: true }), { state: 'busy' }],
  [leg('idle', { registered: true }), { reason: 'call-notifications' }],
])('a phone in %j reports %j', (state, transport) => {
  expect(reportedDeviceTransport(state, true)).toMatchObject(transport);
});

test('a credential is renewed five minutes early, between a minute and an hour from now', () => {
  // With 180 minutes left the hour's limit wins, and with 30 the margin gives 25. With 4 or 0 the
  // margin lies in the past, so the minute's minimum holds.
  const minutes = [180, 30, 4, 0].map((left) => credentialRefreshTime(left * 60_000, 0) / 60_000);
  expect(minutes).toEqual([60, 25, 1, 1]);
});

test('only a busy service is asked again, within five seconds', () => {
  // Two seconds are taken as they are, thirty are cut to five, and a date counts as no answer,
  // which gives the default of three.
  const busy = [' 2 ', '30', 'Fri, 01 Jan 2100'].map((retryAfter) => answered(503, { retryAfter }));
  expect([...busy, answered(500)].map(presenceRetryDelayMs)).toEqual([2000, 5000, 3000, undefined]);
});

test('presence is reported early when the phone is free again or can no longer ring', () => {
  const states = [
    leg('connecting', { registered: true }),
    leg('connected', { registered: true }),
    leg('ended', { registered: true, hasSystemCall: true }),
    leg('ended', { registered: true }),
    leg('idle', { registered: true, incomingPresentationReady: false }),
    leg('idle', { incomingPresentationReady: false }),
  ];
  // One trigger sees the six states in turn. The call's end counts only once the system call is
  // gone too.
  expect(states.map(createVoicePresenceTrigger())).toEqual([false, false, false, true, true, true]);
});

// An unknown state asks nothing. A denial after 120 ms is below the 400 ms limit, so one is enough
// for the settings, while slower ones take two.
test.each([
  [undefined, [], 'hidden'],
  [false, [2000], 'ask'],
  [false, [120], 'settings'],
  [false, [2000, 2000], 'settings'],
])(
  'with notifications ready: %s and denials after %j ms the prompt is %s',
  (ready, times, prompt) => {
    const denials = times.map((elapsedMs) => ({ elapsedMs }));
    expect(callNotificationPrompt({ ready, hasVoiceLine: true, dismissed: false, denials })).toBe(
      prompt,
    );
  },
);
