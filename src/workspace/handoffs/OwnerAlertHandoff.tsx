import { router, useNavigationContainerRef } from 'expo-router';
import { useEffect } from 'react';
import { useAuthenticatedAccount } from '@/api';
import { vizezNative } from '@/native';
import { isAppActive, onForeground } from '@/platform/foreground';
import { onNetworkChange } from '@/platform/network';
import { useWorkspaceActions } from '../view-model/workspaceStore';
import { useShowAccountOf } from './useShowAccountOf';
import { watchOwnerAlerts, type OwnerAlertSource } from './watchOwnerAlerts';

/** Opens what a tapped alert is about, as soon as the app can go there. */
export function OwnerAlertHandoff() {
  const { serverAuthorized } = useAuthenticatedAccount();
  const navigation = useNavigationContainerRef();
  const { openConversation } = useWorkspaceActions();
  const showAccountOf = useShowAccountOf();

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
          // An alert whose account couldn't be asked has stayed with the phone.
          onNetworkChange(check),
        ];
        return { remove: () => stops.forEach((stop) => stop()) };
      },
    };
    return watchOwnerAlerts(source, async (target, isWanted) => {
      if (target.kind === 'call') await showAccountOf({ callId: target.id }, isWanted);
      if (target.kind === 'conversation') await showAccountOf({ lineId: target.lineId }, isWanted);
      if (!isWanted()) return;
      if (target.kind === 'conversation') return openConversation(target.number, target.lineId);
      const pathname = target.kind === 'transfer' ? '/inbox/transfer/[id]' : '/call/[id]';
      router.push({ pathname, params: { id: target.id } });
    });
  }, [serverAuthorized, navigation, openConversation, showAccountOf]);

  return null;
}
