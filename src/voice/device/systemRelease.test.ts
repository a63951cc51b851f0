import { plugInSimulatedPhone, simulatedPhone as phone } from '@/platform/simulated/phone';
import { pass, watch } from '../steps.fixture';
import { voiceStateOnceLetGo } from './systemRelease';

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
