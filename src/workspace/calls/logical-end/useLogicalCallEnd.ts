/*
 * Ties a controller for ending calls to a component's life: a change of account, workspace,
 * membership or authorization builds a new one, while other phone changes are fed to the existing
 * one.
 */
import { useLayoutEffect, useMemo, useSyncExternalStore } from 'react';
import type { LogicalCallEnd } from '../../phone/vizezModel';
import { createLogicalCallEndController, type LogicalEndPhone } from './logicalCallEnd';

export function useLogicalCallEnd(
  phone: LogicalEndPhone,
  workspaceId: string | undefined,
  membershipId: string | undefined,
  authorized: boolean,
): LogicalCallEnd {
  const { workspaceIdentity, workspaceActivation } = phone;
  const accountId = phone.account.id;
  const controller = useMemo(
    () =>
      createLogicalCallEndController({
        accountId,
        workspaceIdentity,
        workspaceActivation,
        workspaceId,
        membershipId,
        authorized,
      }),
    [accountId, workspaceIdentity, workspaceActivation, workspaceId, membershipId, authorized],
  );
  // Layout effects run in this order, so the controller is activated before it gets its first
  // phone and voice state. Cleanup deactivates the old controller when the scope changes.
  useLayoutEffect(() => controller.activate(), [controller]);
  useLayoutEffect(() => controller.update(phone), [controller, phone]);
  useLayoutEffect(() => (authorized ? controller.connect() : undefined), [controller, authorized]);
  return useSyncExternalStore(controller.subscribe, controller.getSnapshot);
}
