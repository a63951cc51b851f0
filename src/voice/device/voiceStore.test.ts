/*
 * Runs the voice store together with the functions that place, answer and end calls, mostly over
 * the simulated phone. The tests cover which states reach subscribers and when the phone is
 * listened to or polled. They also cover what happens without a native module, and which ended
 * invitations are passed on to the phone.
 */
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import { leg } from '@/native/voiceState.fixture';
import { held, pass } from '../steps.fixture';

jest.useFakeTimers();

/** The store is one for the app's life, so each test starts the app anew. */
async function start(withModule = true) {
  // The imports below then load new copies, so no state, subscriber or revision is left from the
  // test before.
  jest.resetModules();
  const { simulatedPhone: phone, plugInSimulatedPhone } =
    await import('@/platform/simulated/phone');
  if (withModule) plugInSimulatedPhone();
  const voice = {
    ...(await import('./voiceStore')),
    ...(await import('./voiceLeg')),
    ...(await import('./deviceVoice')),
    ...(await import('./endedInvitations')),
  };
  const heard: string[] = [];
  const listen = () => voice.subscribeVoiceState(({ status }) => heard.push(status));
  return { phone, voice, heard, listen };
}

const ring = { sid: 'a', peerNumber: '+12025550123' };

test('an older revision is dropped, and no subscriber disturbs another', async () => {
  const { voice } = await start(false);
  const seen: unknown[] = [];
  const stop = [
    voice.subscribeVoiceState((state) => {
      state.revision = 99;
      throw new Error('broken');
    }),
    voice.subscribeVoiceState(({ revision }) => seen.push(revision)),
  ];
  for (const revision of [5, 4, undefined, 4, 5])
    voice.publishVoiceState(leg('idle', { revision }));
  // The first undefined is the state given on subscribing. Then 5 passes, 4 is dropped, a state
  // without a revision passes, 4 is still dropped because 5 is remembered, and an equal 5 passes.
  // The 99 written by the first subscriber reaches nobody.
  expect(seen).toEqual([undefined, 5, undefined, 5]);
  stop.forEach((unsubscribe) => unsubscribe());
});

test('an end that comes during a read is not missed', async () => {
  const { phone, heard, listen } = await start();
  listen();
  await pass();
  const slow = held();
  jest.spyOn(phone.module, 'getVoiceState').mockImplementationOnce(() => {
    // Taken now but delivered late, so the read brings a state from before the drop.
    const state = phone.voiceState();
    return slow.promise.then(() => state);
  });
  phone.ring(ring);
  await pass();
  phone.drop('The network is gone.');
  slow.resolve();
  await pass();
  expect(heard.at(-1)).toBe('failed');
  await pass(phone.endingMs);
  // Once the phone has let go of the call, no timer may be left running.
  expect(jest.getTimerCount()).toBe(0);
});

test('a module that cannot describe itself is polled until nobody listens', async () => {
  const { phone, listen } = await start();
  phone.failNext('getNativeContract');
  const reads = jest.spyOn(phone.module, 'getVoiceState');
  const stop = listen();
  await pass(1000);
  stop();
  await pass(1000);
  // Counted over both seconds, so a poll that went on after the stop would show up here.
  expect(reads).toHaveBeenCalledTimes(3);
});

test('after a disposal the phone is heard again as soon as voice is used', async () => {
  const { phone, voice, heard, listen } = await start();
  listen();
  await voice.disposeVoice();
  listen();
  phone.ring(ring);
  await pass();
  // Subscribing alone doesn't take up the phone's events again after a disposal; the refresh below
  // does, although it is itself refused because of the ringing call.
  expect(heard).not.toContain('incoming');

  const identity = { accountId: 'maya', deviceId: 'pixel' };
  await expect(voice.refreshVoiceCredential(identity, jest.fn())).rejects.toThrow('End your');
  phone.drop();
  await pass();
  expect(heard.at(-1)).toBe('ended');
});

test('a placement whose id cannot be handed over is taken off the phone', async () => {
  const { phone, voice } = await start();
  // The placement is made first and this read comes after it, so the call is already on the phone
  // when the failure strikes.
  phone.failNext('getVoiceState');
  const placing = voice.startVoicePlacement({ displayName: 'Ana', displayHandle: 'Ana' });
  await expect(placing).rejects.toThrow();
  await pass(phone.endingMs);
  expect(phone.voiceState()).toMatchObject({ hasSystemCall: false });
});

test('a build without the module refuses calls with what to do about it', async () => {
  const { voice } = await start(false);
  await expect(voice.answerVoice()).rejects.toThrow(
    'Install the latest native Zandle build for room calling.',
  );
  // The key is checked before the call, so '12' fails for its form and '#' for the missing call.
  await expect(voice.sendDigit('12')).rejects.toThrow('Invalid keypad digit.');
  await expect(voice.sendDigit('#')).rejects.toThrow('There is no call for keypad input.');
  expect(await voice.requestCallNotificationPermission()).toBe(true);
});

test('the phone is told of ended invitations that could still ring, and of no others', async () => {
  const { phone, voice } = await start();
  const told = jest.spyOn(phone.module, 'reconcileIncomingVoice');
  const ended = (id: string, expiresAt: number) =>
    exampleCall({
      id,
      transport: 'room',
      mediaGeneration: 1,
      roomInvitationEnds: [
        { eventId: 'e', invitationId: 'i', deviceId: 'd', generation: 1, expiresAt },
      ],
    });
  const old = [exampleCall(), ended('old', 1)];
  voice.reconcileIncomingVoice(old, 'maya');
  voice.reconcileIncomingVoice([...old, ended('new', Date.now())], undefined);
  voice.reconcileIncomingVoice([...old, ended('new', Date.now())], 'maya');
  // Only the third report gets through: the first holds nothing that could still ring, and the
  // second has no account. An invitation that ends at this very moment is still told, one that
  // ended at 1 is not.
  expect(told.mock.calls).toMatchObject([[{ accountId: 'maya', calls: [{ id: 'new' }] }]]);
});
