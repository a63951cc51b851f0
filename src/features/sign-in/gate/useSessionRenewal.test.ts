import { authClient } from '@/api/auth/authClient';
import { onForeground } from '@/platform/foreground';
import { renderHook } from '@/state/renderHook.fixture';
import { useSessionRenewal } from './useSessionRenewal';

jest.mock('@/platform/foreground');

test('a return to the app checks the session when the last check is over a day old', () => {
  const refetch = jest.spyOn(authClient.session, 'refetch').mockResolvedValue();
  const now = jest.spyOn(Date, 'now').mockReturnValue(0);
  const returnAfter = (hours: number) => {
    now.mockReturnValue(hours * 3_600_000);
    jest.mocked(onForeground).mock.lastCall![0]();
    return refetch.mock.calls.length;
  };
  const hook = renderHook(useSessionRenewal, { props: true });
  expect([returnAfter(23), returnAfter(25)]).toEqual([0, 1]);
  hook.rerender(false);
  hook.rerender(true);
  expect([returnAfter(48), returnAfter(50)]).toEqual([1, 2]);
});
