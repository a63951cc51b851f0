/*
 * Drives the setup hook against a simulated phone and compares the states of its rows as one
 * string, in the order notifications, full screen, microphone, contacts. The simulated phone and
 * the remembered refusals outlast a single page, which the second test relies on.
 */
import { plugInSimulatedPhone, simulatedPhone } from '@/platform/simulated/phone';
import { renderHook } from '@/state/renderHook.fixture';
import { eventually } from '@/workspace/phone.fixture';
import { useCallingSetup } from './useCallingSetup';

beforeAll(() => plugInSimulatedPhone());

async function open(switches: Partial<typeof simulatedPhone>, states: string) {
  // The defaults come before the switches, so that a test can override them.
  Object.assign(simulatedPhone, { fullScreenCalls: true, promptAnswer: 'grant' }, switches);
  const page = renderHook(useCallingSetup);
  const shows = (expected: string) =>
    eventually(() => expect(page.current.rows.map(({ state }) => state).join(' ')).toBe(expected));
  await shows(states);
  return { page, shows };
}

/**
 * Coming back to the foreground is what makes the hook read the permissions anew.
 */
const comeBack = () => {
  simulatedPhone.background();
  simulatedPhone.foreground();
};

test('"Allow" asks for what is missing, one after the other, and only that counts as arrived', async () => {
  const { page, shows } = await open(
    { notifications: 'undetermined', microphone: 'granted', contactsPermission: 'undetermined' },
    'ask allowed allowed ask',
  );
  // The second call finds the first one busy and returns, so each prompt appears once.
  await Promise.all([page.current.askAll(), page.current.askAll()]);
  await shows('allowed allowed allowed allowed');
  expect(simulatedPhone.prompts).toEqual(['notifications', 'contactsPermission']);
  // Full screen and microphone were allowed at the first read and so don't count as arrived.
  expect(page.current.rows.map(({ arrived }) => arrived)).toEqual([true, false, false, true]);
  page.unmount();
});

test('refused notifications lead to the settings, also on a later page, until they are allowed there', async () => {
  const refusing = {
    notifications: 'undetermined',
    microphone: 'undetermined',
    contactsPermission: 'undetermined',
    fullScreenCalls: false,
    promptAnswer: 'refuse',
  } as const;
  const first = await open(refusing, 'ask settings ask ask');
  await first.page.current.askAll();
  // Refused notifications go straight to 'settings', while the microphone and contacts may be
  // asked for again. Full screen has no prompt and stays as it was.
  await first.shows('settings settings ask ask');
  first.page.unmount();

  // The switches set notifications back to 'undetermined', which would read as 'ask'. The refusal
  // remembered from the first page keeps them at 'settings'.
  const { page, shows } = await open(refusing, 'settings settings ask ask');
  page.current.act('notifications');
  await eventually(() => expect(simulatedPhone.systemPages).toHaveLength(1));
  Object.assign(simulatedPhone, { notifications: 'granted', microphone: 'blocked' });
  comeBack();
  await shows('allowed settings settings ask');
  page.unmount();
});
