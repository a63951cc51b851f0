/*
 * Runs `applyEasUpdate` on the simulated phone with the call check mocked, and compares both the
 * answer and the number of reloads.
 */
import { simulatedPhone } from '@/platform/simulated/phone';
import { applyEasUpdate } from './applyEasUpdate';

/**
 * Jest lifts `jest.mock` above this line and lets its factory use outer names that begin with
 * `mock`.
 */
let mockIdle = true;
jest.mock('./callSafety', () => ({ noCallOnDevice: async () => mockIdle }));

test.each([
  ['new', true, null, 1],
  ['new', false, 'next-launch', 0],
  ['withdrawn', true, 'none', 0],
] as const)(
  'an update that is %s (idle: %s) gives %s',
  async (overTheAir, idle, answer, reloads) => {
    Object.assign(simulatedPhone, { overTheAir, reloads: 0 });
    mockIdle = idle;
    expect([await applyEasUpdate(), simulatedPhone.reloads]).toEqual([answer, reloads]);
  },
);
