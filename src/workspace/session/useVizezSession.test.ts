/*
 * Renders the session hook for a fixed account on a simulated phone, and checks how a failed read
 * of the device's id is shown.
 */
import { createElement, type PropsWithChildren } from 'react';
import type { AuthenticatedAccount } from '@/api';
import { AuthenticatedAccountContext } from '@/api/auth/authenticatedAccount';
import { plugInSimulatedPhone, simulatedPhone } from '@/platform/simulated/phone';
import { renderHook, settled } from '@/state/renderHook.fixture';
import { useVizezSession } from './useVizezSession';

const value = { account: { id: 'maya' } } as AuthenticatedAccount;
const wrapper = ({ children }: PropsWithChildren) =>
  createElement(AuthenticatedAccountContext, { value }, children);

test('the owner is told when the phone can’t read its own id', async () => {
  plugInSimulatedPhone();
  // Set before the hook is rendered, so that its first read of the id meets the failure.
  simulatedPhone.failNext('getDurableDeviceId');
  const hook = renderHook(useVizezSession, { wrapper });
  await settled();
  expect(hook.current).toMatchObject({ deviceId: '', error: 'The phone could not do that.' });
});
