/*
 * Drives a setting watcher by hand, so that each test picks the order of change, answer and
 * failure. Together the tests hold that a setting is on until told otherwise and that waiting for
 * it ends even when the system fails.
 */
import { watchSetting, type SystemSetting } from './settingWatcher';

/**
 * The empty functions are replaced while watchSetting runs: it subscribes and reads before it
 * returns, so change, answer and fail work as soon as this helper is back.
 */
function simulatedSetting() {
  const setting = { change: (_on: boolean) => {}, answer: (_on: boolean) => {}, fail: () => {} };
  const system: SystemSetting = {
    subscribe: (listener) => void (setting.change = listener),
    read: () =>
      new Promise((resolve, reject) => {
        setting.answer = resolve;
        setting.fail = () => reject(new Error('no answer'));
      }),
  };
  return Object.assign(setting, { watcher: watchSetting(system) });
}

test('a setting counts as on until the system answers', async () => {
  const setting = simulatedSetting();
  const redraw = jest.fn();
  setting.watcher.subscribe(redraw);
  expect(setting.watcher.isOn()).toBe(true);
  setting.answer(false);
  await setting.watcher.known;
  expect(setting.watcher.isOn()).toBe(false);
  expect(redraw).toHaveBeenCalledTimes(1);
});

test('a change wins over an answer that comes late', async () => {
  const setting = simulatedSetting();
  setting.change(false);
  setting.answer(true);
  await setting.watcher.known;
  // The change has already settled known, so waiting for that alone does not show that the late
  // answer was handled.
  await Promise.resolve();
  expect(setting.watcher.isOn()).toBe(false);
});

test('without an answer the setting stays on, and is known all the same', async () => {
  const setting = simulatedSetting();
  setting.fail();
  await setting.watcher.known;
  expect(setting.watcher.isOn()).toBe(true);
  setting.change(false);
  expect(setting.watcher.isOn()).toBe(false);
});

// The throw comes before read is called, so its false is never asked for.
test('a system that refuses to be watched leaves the setting on', async () => {
  const watcher = watchSetting({
    read: async () => false,
    subscribe: () => {
      throw new Error('not here');
    },
  });
  await watcher.known;
  expect(watcher.isOn()).toBe(true);
});
