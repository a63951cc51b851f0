import { router, useNavigationContainerRef } from 'expo-router';
import { useEffect } from 'react';
import { useAuthenticatedAccount } from '@/api';
import { vizezNative } from '@/native';
import { isAppActive, onForeground } from '@/platform/foreground';
import { useWorkspaceActions } from '../viewModel/workspaceStore';
import { watchOwnerAlerts, type OwnerAlertSource } from './watchOwnerAlerts';

/** Opens what a tapped alert is about, as soon as the app can go there. */
export function OwnerAlertHandoff() {
  const { serverAuthorized } = useAuthenticatedAccount();
  const navigation = useNavigationContainerRef();
  const { openConversation } = useWorkspaceActions();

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
      if (target.kind === 'conversation') return openConversation(target.number, target.lineId);
      const pathname = target.kind === 'transfer' ? '/inbox/transfer/[id]' : '/call/[id]';
      router.push({ pathname, params: { id: target.id } });
    });
  }, [serverAuthorized, navigation, openConversation]);

  return null;
}
