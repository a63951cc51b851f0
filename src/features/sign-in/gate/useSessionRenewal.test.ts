/*
 * Runs the renewal hook against a sandboxed service whose clock can be moved, and counts the
 * session checks that reach it. Each test uses another trigger: the hook's timer, a network change
 * in the background, or a return to the foreground. All share one service, which lives from the
 * first test to the last.
 */
import { startSandboxedApi } from '@/api/sandboxedApi.fixture';
import { simulatedPhone } from '@/platform/simulated/phone';
import { renderHook } from '@/state/renderHook.fixture';
import { eventually } from '@/workspace/phone.fixture';

const hourMs = 3_600_000;
const check = '/api/auth/get-session';

let service: Awaited<ReturnType<typeof startSandboxedApi>>;
beforeAll(async () => {
  service = await startSandboxedApi();
});
afterAll(() => service.close());

test('an app that never leaves the foreground stays signed in', async () => {
  const { useSessionRenewal } = await import('./useSessionRenewal');
  await service.enter(0);
  // The spy is there only while the hook mounts, to catch the timer's callback. The test can then
  // call it by hand instead of waiting an hour.
  const passing = jest.spyOn(globalThis, 'setInterval');
  const hook = renderHook(() => useSessionRenewal(true));
  const [look] = passing.mock.lastCall!;
  passing.mockRestore();
  for (let day = 1; day <= 10; day += 1) {
    // 25 hours exceed the hook's limit of one day, so one check is due in each round.
    await service.turn('/clock', { ms: 25 * hourMs });
    service.begin();
    look();
    await eventually(() => expect(service.times(check)).toBe(1));
  }
  await expect(service.api.request('/v1/workspace')).resolves.toBeDefined();
  hook.unmount();
  await service.turn('/clock', { ms: 0 });
});

test('a phone that stays in a pocket, where no timer runs, stays signed in', async () => {
  const { useSessionRenewal } = await import('./useSessionRenewal');
  await service.enter(0);
  const hook = renderHook(() => useSessionRenewal(true));
  simulatedPhone.background();
  for (let day = 1; day <= 10; day += 1) {
    await service.turn('/clock', { ms: 25 * hourMs });
    service.begin();
    // Whichever change comes first moves `renewedAt` before its request is answered, so the other
    // finds nothing due and the count stays at 1.
    for (const network of ['CELLULAR', 'WIFI'] as const) simulatedPhone.network.set(network);
    await eventually(() => expect(service.times(check)).toBe(1));
  }
  await expect(service.api.request('/v1/workspace')).resolves.toBeDefined();
  hook.unmount();
  simulatedPhone.foreground();
  await service.turn('/clock', { ms: 0 });
});

test('whoever comes back now and then stays signed in and in service, until they are signed out', async () => {
  const { apiBaseUrl, authClient, request } = service.api;
  const { useSessionRenewal } = await import('./useSessionRenewal');
  await service.enter(0);
  await authClient.session.refetch();
  const hook = renderHook(() => useSessionRenewal(true));
  const gateChecks = jest.fn();
  // Subscribed after the refetch, so that a recorded call could only come from a later check. A
  // renewal has to leave the gate's state alone.
  const stop = authClient.session.subscribe(gateChecks);

  /** Both clocks move, and the session is checked so many times. */
  async function returnAfter(hours: number, checks: number): Promise<void> {
    simulatedPhone.background();
    await service.turn('/clock', { ms: hours * hourMs });
    service.begin();
    // The app reads while it comes back, and these requests arrive first.
    await request('/v1/workspace');
    simulatedPhone.foreground();
    // Gives an unwanted check time to arrive. An expected count of 0 would otherwise pass at once
    // and prove nothing.
    await new Promise((resolve) => setTimeout(resolve, 100));
    await eventually(() => expect(service.times(check)).toBe(checks));
  }

  // 23 hours are within the day, so nothing is checked and the day runs on: the next return comes
  // at 48 hours.
  await returnAfter(23, 0);
  for (let day = 1; day <= 10; day += 1) await returnAfter(25, 1);
  expect(gateChecks).not.toHaveBeenCalled();

  // A plain fetch signs out past the client, whose state still holds the session until the next
  // due check finds no data and refetches.
  const headers = { 'X-Vizez-Cookie': authClient.getCookie(), Origin: location.href };
  await fetch(`${apiBaseUrl()}/api/auth/sign-out`, { method: 'POST', headers });
  simulatedPhone.background();
  await service.turn('/clock', { ms: 25 * hourMs });
  simulatedPhone.foreground();
  await eventually(() => expect(authClient.session.getSnapshot()).toMatchObject({ data: null }));
  stop();
  hook.unmount();
});
