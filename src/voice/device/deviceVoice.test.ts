/*
 * Checks, against a sandboxed service, that a credential's lifetime is measured by the service's
 * clock.
 */
import { startSandboxedApi } from '@/api/sandboxedApi.fixture';
import { serviceNow } from '@/platform/serviceClock';
import { plugInSimulatedPhone } from '@/platform/simulated/phone';

let service: Awaited<ReturnType<typeof startSandboxedApi>>;
beforeAll(async () => {
  service = await startSandboxedApi();
});
afterAll(() => service.close());

test('a phone whose clock is two hours ahead has a credential for its whole hour', async () => {
  plugInSimulatedPhone();
  // By the phone's clock this credential expired an hour ago; by the service's it has 60 minutes
  // left.
  const serviceTime = Date.now() - 7_200_000;
  await service.fault({
    path: '/v1/voice/session',
    status: 200,
    body: { token: 'a-token', expiresAt: serviceTime + 3_600_000 },
    headers: { Date: new Date(serviceTime).toUTCString() },
  });
  // Imported only now, so that the simulated phone is in place when the module loads.
  const { requestVoiceCredential } = await import('./deviceVoice');
  const { expiresAt } = await requestVoiceCredential({ deviceId: 'a-device' });
  expect(Math.round((expiresAt - serviceNow()) / 60_000)).toBe(60);
});
