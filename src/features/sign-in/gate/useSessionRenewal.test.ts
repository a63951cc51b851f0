import { useSyncExternalStore } from 'react';
import { startSandboxedApi } from '@/api/sandboxedApi.fixture';
import { simulatedPhone } from '@/platform/simulated/phone';
import { renderHook } from '@/state/renderHook.fixture';
import { eventually } from '@/workspace/phone.fixture';

const hourMs = 3_600_000;
const check = '/api/auth/get-session';

test('whoever comes back now and then is still signed in after ten days', async () => {
  const service = await startSandboxedApi();
  const { authClient, request } = service.api;
  const { useSessionRenewal } = await import('./useSessionRenewal');
  await service.enter(0);
  await authClient.session.refetch();
  const hook = renderHook(() => {
    const { subscribe, getSnapshot } = authClient.session;
    useSessionRenewal(!useSyncExternalStore(subscribe, getSnapshot).isRefetching);
  });

  /** Both clocks move, and the session is checked so many times. */
  async function returnAfter(hours: number, checks: number): Promise<void> {
    simulatedPhone.background();
    await service.turn('/clock', { ms: hours * hourMs });
    service.begin();
    // The app reads while it comes back, and these requests arrive first.
    await request('/v1/workspace');
    simulatedPhone.foreground();
    await new Promise((resolve) => setTimeout(resolve, 100));
    await eventually(() => {
      expect(service.times(check)).toBe(checks);
      expect(authClient.session.getSnapshot().isRefetching).toBe(false);
    });
  }

  await returnAfter(23, 0);
  for (let day = 1; day <= 10; day += 1) await returnAfter(25, 1);
  hook.unmount();
  await service.close();
});
