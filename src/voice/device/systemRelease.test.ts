/*
 * Checks how long a call that Android is slow to let go of holds up the next one, and when its
 * cleanup is reported. Fake timers let both tests look one millisecond before the three-second
 * limit and again right at it.
 */
import { leg } from '@/native/voiceState.fixture';
import { plugInSimulatedPhone, simulatedPhone as phone } from '@/platform/simulated/phone';
import { pass, watch } from '../steps.fixture';
import { followCleanup, voiceStateOnceLetGo } from './systemRelease';

jest.useFakeTimers();
plugInSimulatedPhone();

test.each([
  ['lets go of the last call', 250, 250, false],
  ['still holds it after three seconds', 60_000, 3000, true],
])('whoever begins a call waits until Android %s', async (_, endingMs, waits, held) => {
  phone.endingMs = endingMs;
  phone.ring({ sid: 'a' });
  phone.drop();
  const state = watch(voiceStateOnceLetGo());
  await pass(waits - 1);
  expect(state.now).toBe('pending');
  await pass(1);
  expect(state.now).toMatchObject({ status: 'ended', hasSystemCall: held });
});

// The four states give two nulls and leave one timer running from the last of them. The repeat at
// 2999 ms doesn't restart it, so 'pending' comes at 3000. A later stop cancels the next timer.
test('a call is told to be ending only when Android holds it for longer than usual', async () => {
  const held = (more?: object) => leg('ended', { hasSystemCall: true, ...more });
  const told: unknown[] = [];
  const { follow, stop } = followCleanup((cleanup) => told.push(cleanup));
  for (const state of [leg('connected', { hasSystemCall: true }), held(), leg('ended'), held()])
    follow(state);
  await pass(2999);
  follow(held());
  expect(told.splice(0)).toEqual([null, null]);
  await pass(1);
  follow(held({ teardownError: 'Not ended.' }));
  follow(held());
  stop();
  await pass(3000);
  expect(told).toEqual(['pending', 'failed']);
});
