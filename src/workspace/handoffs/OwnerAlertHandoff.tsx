import { router, useNavigationContainerRef } from 'expo-router';
import { useEffect } from 'react';
import { useAuthenticatedAccount } from '@/api';
import { useSharedWorkspaces } from '@/data';
import { vizezNative } from '@/native';
import { isAppActive, onForeground } from '@/platform/foreground';
import { useLatest } from '@/state';
import { useVizezStore } from '../phone/VizezStateProvider';
import { useWorkspaceActions } from '../view-model/workspaceStore';
import { findAlertAccount, holdsAlert } from './alertAccount';
import { watchOwnerAlerts, type OwnerAlertSource } from './watchOwnerAlerts';

/** Opens what a tapped alert is about, as soon as the app can go there. */
export function OwnerAlertHandoff() {
  const { serverAuthorized } = useAuthenticatedAccount();
  const navigation = useNavigationContainerRef();
  const { openConversation } = useWorkspaceActions();
  const accounts = useSharedWorkspaces();
  const { select, settled } = accounts;
  const known = useLatest(accounts.directory.workspaces);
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
    return watchOwnerAlerts(source, async (target, isWanted) => {
      const { personal, ...shown } = phone.get();
      if (!holdsAlert(shown, target) && target.kind !== 'transfer') {
        const isPersonal = personal && holdsAlert(personal, target);
        // After a start the shared accounts come later. Until then the alert stays with the phone.
        if (!isPersonal && !settled) throw new Error('The accounts are not known yet.');
        const owner = isPersonal
          ? personal.account.id
          : await findAlertAccount(target, known.current);
        if (!isWanted()) return;
        if (owner) select(owner, 'answered');
      }
      if (target.kind === 'conversation') return openConversation(target.number, target.lineId);
      const pathname = target.kind === 'transfer' ? '/inbox/transfer/[id]' : '/call/[id]';
      router.push({ pathname, params: { id: target.id } });
    });
  }, [serverAuthorized, settled, navigation, openConversation, select, known, phone]);

  return null;
}
