/*
 * Checks, against a sandboxed API whose Date header lies an hour behind the phone, that the times
 * of a code are moved to the phone's clock.
 */
import { startSandboxedApi } from '@/api/sandboxedApi.fixture';

let service: Awaited<ReturnType<typeof startSandboxedApi>>;
beforeAll(async () => {
  service = await startSandboxedApi();
});
afterAll(() => service.close());

test('a phone whose clock is an hour ahead has the whole time of a code', async () => {
  // Taken as they are, the two times would lie 59 and 50 minutes in the phone's past, and the code
  // would seem expired.
  const serviceTime = Date.now() - 3_600_000;
  await service.fault({
    path: '/v1/cellular-forwarding/request-code',
    status: 200,
    body: {
      id: 'a-code-that-was-sent',
      number: '+14155550123',
      delivery: 'sent',
      retryAt: serviceTime + 60_000,
      expiresAt: serviceTime + 600_000,
    },
    headers: { Date: new Date(serviceTime).toUTCString() },
  });
  const { cellService } = await import('./cellService');
  const { retryAt, expiresAt } = await cellService.requestCode({ requestId: 'a', number: '+1' });
  const minutesLeft = (time: number) => Math.round((time - Date.now()) / 60_000);
  expect([retryAt, expiresAt].map(minutesLeft)).toEqual([1, 10]);
});
