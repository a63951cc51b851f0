/*
 * Drives the alert watcher with a queue of taps in memory and records each call it tries to open.
 * The watcher remembers a failed alert at module level, so each test has to end with that memory
 * empty, or the next would start with a leftover.
 */
import { appLinkHost } from '@/domain';
import { settled } from '@/state/renderHook.fixture';
import { watchOwnerAlerts } from './watchOwnerAlerts';

afterEach(() => jest.restoreAllMocks());

/** A phone on which alerts are tapped. Those of the family can't be opened. */
function watchTaps() {
  let pending: { id: string; url: string }[] = [];
  let check = () => {};
  const tried: string[] = [];
  const stop = watchOwnerAlerts(
    {
      getPendingOwnerAlert: async () => pending[0] ?? null,
      // Once acknowledged, an alert is gone from here, so a retry rests on what the watcher itself
      // remembers.
      acknowledgeOwnerAlert: async (id) => void (pending = pending.filter((one) => one.id !== id)),
      isReady: () => true,
      onOwnerAlertOpen: (listener) => ((check = listener), { remove() {} }),
    },
    async (target) => {
      if (target.kind !== 'call') return;
      tried.push(target.id);
      if (target.id.startsWith('family')) throw new Error('The family could not be asked.');
    },
  );
  const checked = () => (check(), settled());
  const tap = (callId: string) => {
    pending.push({ id: `tap-on-${callId}`, url: `https://${appLinkHost}/call/${callId}` });
    return checked();
  };
  return { tried, tap, checked, stop };
}

test('an alert that couldn’t be opened is tried again, but opens no page minutes later', async () => {
  const { tried, tap, checked, stop } = watchTaps();
  await tap('family-call');
  await checked();
  expect(tried).toEqual(['family-call', 'family-call']);

  // 120 s is past the limit of 60 s, so the next check drops the alert unopened.
  const now = Date.now();
  jest.spyOn(Date, 'now').mockReturnValue(now + 120_000);
  await checked();
  await checked();
  expect(tried).toHaveLength(2);
  stop();
});

test('an alert that couldn’t be opened gives way to the one tapped after it', async () => {
  const { tried, tap, checked, stop } = watchTaps();
  await tap('family-call');
  await tap('own-call');
  await checked();
  expect(tried).toEqual(['family-call', 'own-call']);
  stop();
});
