/*
 * Checks what bindVizezNative makes of a complete module, an old one and none at all. The observer
 * set before each test collects reported values, so a test can tell which gaps were reported and
 * which were filled quietly.
 */
import { createSimulatedPhone } from '@/platform/simulated/phone';
import { nativeMethods, type AndroidModule } from '../contract/nativeModule';
import { observeContractViolations } from '../contract/violations';
import { bindVizezNative } from './binding';

let reported: string[];
beforeEach(() => {
  reported = [];
  observeContractViolations(({ value }) => reported.push(value));
});

test('a complete module is used as it is: the simulated phone is one', () => {
  const module = createSimulatedPhone().module as Partial<AndroidModule>;
  expect(bindVizezNative(module).module).toBe(module);
});

test('an old module fails only in what it lacks and the app cannot do without', async () => {
  const old = {
    name: 'old',
    // Reads `this`, so the test fails if the method is called detached from the module that it
    // came from.
    async getDurableDeviceId() {
      return this.name;
    },
  };
  const { module, missing } = bindVizezNative(old);

  expect(await module.getDurableDeviceId()).toBe('old');
  expect(await module.getNativeContract()).toMatchObject({ version: 0, voiceStateEvents: false });
  await expect(module.registerVoice('token')).rejects.toMatchObject({
    code: 'NATIVE_OUTDATED',
    message: 'Install the latest native Vuvov build.',
  });
  module.addListener('onVoiceState', () => {}).remove();
  expect(module.getContactsPage).toBeUndefined();
  // Of 39 common and 11 Android methods the old module has one, so 49 are missing. legacyAnswers
  // covers 20 of those, which leaves 29 to report. A method added to either list changes these
  // numbers.
  expect([missing.length, reported.length]).toEqual([49, 29]);
  expect(reported).not.toContain('getNativeContract');
});

test('without a module the voice is idle and every call is refused', async () => {
  const { platform, module } = bindVizezNative(null);
  expect(platform).toBe('unavailable');
  expect(Object.keys(module).sort()).toEqual([...nativeMethods.common, 'addListener'].sort());
  expect(await module.getVoiceState()).toMatchObject({ status: 'idle', registered: false });
  await expect(module.endVoice()).rejects.toMatchObject({ code: 'UNAVAILABLE' });
  expect(reported).toEqual([]);
});
