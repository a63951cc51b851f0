/*
 * Drives the gate and the token rotation with fake timers and a registration that settles only
 * when a test says so. That makes the 20-second limit exact and shows who shares a registration,
 * who is given up, and when the device is disconnected.
 */
import type { VoiceState } from '@/native';
import { leg } from '@/native/voiceState.fixture';
import { held, pass, watch } from '../steps.fixture';
import { createVoiceRegistrationGate, rotateRegisteredVoice } from './registrationGate';

const TOO_SLOW = '!Zandle could not connect to voice service. Check your network and try again.';

jest.useFakeTimers();

/**
 * Every registration of one gate waits on the same held promise, so resolving it settles earlier
 * and later ones alike.
 */
function gateOver(state: VoiceState) {
  const registering = held();
  const needs = {
    getState: jest.fn(async () => state),
    register: jest.fn(() => registering.promise),
    disconnect: jest.fn(async () => {}),
  };
  return { ...needs, registering, ...createVoiceRegistrationGate(needs) };
}

test.each([
  [leg('idle', { registered: true }), 0],
  [leg('connected'), 0],
  [leg('unknown'), 1],
  [leg('ended'), 1],
])('in %j the device registers %i times', async (state, times) => {
  const gate = gateOver(state);
  gate.registering.resolve();
  await Promise.all([gate.registerVoice('one'), gate.registerVoice('two')]);
  // Two calls at once share one registration, which carries the first token; "two" is not used.
  expect(gate.register.mock.calls).toEqual([['one']].slice(0, times));
  // A registration that finishes in time must not leave its timeout running.
  expect(jest.getTimerCount()).toBe(0);
});

test.each([
  ['is idle', async () => leg('idle'), 1],
  ['cannot be read', () => Promise.reject(new Error('unreadable')), 1],
  ['rings', async () => leg('incoming'), 0],
])('a registration hangs while the phone %s: %#', async (_, readAfter, disconnects) => {
  const gate = gateOver(leg('idle'));
  const first = watch(gate.registerVoice('one'));
  await pass(19_999);
  // Joins one millisecond before the limit and fails together with the first, as the time is not
  // counted anew for it.
  const second = watch(gate.registerVoice('two'));
  expect(first.now).toBe('pending');

  // Set after the first read, so it answers the one made on giving up. Only a ringing phone is
  // spared the disconnect; an unreadable one is not.
  gate.getState.mockImplementationOnce(readAfter);
  await pass(1);
  expect([first.now, second.now]).toEqual([TOO_SLOW, TOO_SLOW]);
  expect(gate.disconnect).toHaveBeenCalledTimes(disconnects);

  gate.registering.resolve();
  await gate.registerVoice('three');
  expect(gate.register.mock.calls).toEqual([['one'], ['three']]);
});

// "old" gives up at 20 seconds, when "new" has been in flight for ten. It must leave that place
// taken, so "third" joins "new" and sends nothing.
test('a registration from before a reset does not free the place of the next', async () => {
  const gate = gateOver(leg('idle'));
  watch(gate.registerVoice('old'));
  await pass(10_000);
  gate.reset();
  watch(gate.registerVoice('new'));
  await pass(10_000);
  watch(gate.registerVoice('third'));
  await pass(10_000);
  expect(gate.register.mock.calls).toEqual([['old'], ['new']]);
});

test('a rotation that hangs disconnects unless there is a call', async () => {
  const native = {
    // The disconnect fails too, yet the caller must still get the timeout's sentence.
    rotateVoiceToken: () => held().promise,
    disconnectVoiceIfIdle: jest.fn().mockRejectedValue(new Error('ignored')),
  };
  const rotation = watch(rotateRegisteredVoice('token', native, jest.fn()));
  await pass(20_000);
  expect(rotation.now).toBe(TOO_SLOW);
  expect(native.disconnectVoiceIfIdle).toHaveBeenCalledTimes(1);
});
