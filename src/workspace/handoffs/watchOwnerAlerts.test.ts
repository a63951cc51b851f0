import { appLinkHost } from '@/domain';
import { settled } from '@/state/renderHook.fixture';
import { watchOwnerAlerts } from './watchOwnerAlerts';

afterEach(() => jest.restoreAllMocks());

test('an alert that couldn’t be opened opens no page minutes later', async () => {
  let pending: { id: string; url: string } | null = {
    id: 'alert',
    url: `https://${appLinkHost}/call/call-1`,
  };
  let check = () => {};
  const open = jest.fn(() => Promise.reject(new Error('The family could not be asked.')));
  const stop = watchOwnerAlerts(
    {
      getPendingOwnerAlert: async () => pending,
      acknowledgeOwnerAlert: async () => void (pending = null),
      isReady: () => true,
      onOwnerAlertOpen: (listener) => ((check = listener), { remove() {} }),
    },
    open,
  );
  await settled();
  check();
  await settled();
  expect([open.mock.calls.length, pending?.id]).toEqual([2, 'alert']);

  const now = Date.now();
  jest.spyOn(Date, 'now').mockReturnValue(now + 120_000);
  check();
  await settled();
  expect([open.mock.calls.length, pending]).toEqual([2, null]);
  stop();
});
