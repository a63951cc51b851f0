import { router, useNavigationContainerRef } from 'expo-router';
import { useEffect } from 'react';
import { useAuthenticatedAccount } from '@/api';
import { useSharedWorkspaces } from '@/data';
import type { OwnerAlertTarget } from '@/domain';
import { vizezNative } from '@/native';
import { isAppActive, onForeground } from '@/platform/foreground';
import type { PersonalVizez } from '../phone/vizezModel';
import { useVizezStore } from '../phone/VizezStateProvider';
import { useWorkspaceActions } from '../view-model/workspaceStore';
import { watchOwnerAlerts, type OwnerAlertSource } from './watchOwnerAlerts';

/** Opens what a tapped alert is about, as soon as the app can go there. */
export function OwnerAlertHandoff() {
  const { serverAuthorized } = useAuthenticatedAccount();
  const navigation = useNavigationContainerRef();
  const { openConversation } = useWorkspaceActions();
  const { select } = useSharedWorkspaces();
  const phone = useVizezStore();

  useEffect(() => {
    if (!serverAuthorized) return undefined;
    const source: OwnerAlertSource = {
      getPendingOwnerAlert: vizezNative.getPendingOwnerAlert,
      acknowledgeOwnerAlert: vizezNative.acknowledgeOwnerAlert,
      isReady: () => navigation.isReady() && isAppActive(),
      onOwnerAlertOpen(check) {
        const taps = vizezNative.onOwnerAlertOpen(check);
        const stops = [
          () => taps.remove(),
          navigation.addListener('state', check),
          onForeground(check),
        ];
        return { remove: () => stops.forEach((stop) => stop()) };
      },
    };
    return watchOwnerAlerts(source, (target) => {
      const { personal, ...shown } = phone.get();
      if (personal && !holds(shown, target) && holds(personal, target)) {
        select(personal.account.id, 'answered');
      }
      if (target.kind === 'conversation') return openConversation(target.number, target.lineId);
      const pathname = target.kind === 'transfer' ? '/inbox/transfer/[id]' : '/call/[id]';
      router.push({ pathname, params: { id: target.id } });
    });
  }, [serverAuthorized, navigation, openConversation, select, phone]);

  return null;
}

/** Whether an account has the line or the call that an alert is about. */
function holds(
  { lines, historicalLines, calls }: Pick<PersonalVizez, 'lines' | 'historicalLines' | 'calls'>,
  target: OwnerAlertTarget,
): boolean {
  if (target.kind === 'conversation') {
    return [...lines, ...historicalLines].some(({ id }) => id === target.lineId);
  }
  return target.kind === 'call' && calls.some(({ id }) => id === target.id);
}
