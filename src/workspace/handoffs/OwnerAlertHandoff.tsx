/*
 * Connects the alerts of the native side with the app's navigation. Once the account is
 * authorized, an effect gives the watcher a source to read alerts from and a handler that shows
 * the right account and then the page. Taps, navigation, return to the foreground, network changes
 * and new Personal calls all lead to the same check, so an alert that couldn't be opened yet gets
 * another chance.
 */
import { router, useNavigationContainerRef } from 'expo-router';
import { useEffect } from 'react';
import { useAuthenticatedAccount } from '@/api';
import { vizezNative } from '@/native';
import { isAppActive, onForeground } from '@/platform/foreground';
import { onNetworkChange } from '@/platform/network';
import type { ReadableStore } from '@/state';
import type { VizezModel } from '../phone/vizezModel';
import { personalOf, useVizezStore } from '../phone/VizezStateProvider';
import { useWorkspaceActions } from '../view-model/workspaceStore';
import { useShowAccountOf } from './useShowAccountOf';
import { watchOwnerAlerts, type OwnerAlertSource } from './watchOwnerAlerts';

/** Opens what a tapped alert is about, as soon as the app can go there. */
export function OwnerAlertHandoff() {
  const { serverAuthorized } = useAuthenticatedAccount();
  const navigation = useNavigationContainerRef();
  const { openConversation } = useWorkspaceActions();
  const showAccountOf = useShowAccountOf();
  const phone = useVizezStore();

  useEffect(() => {
    if (!serverAuthorized) return undefined;
    const source: OwnerAlertSource = {
      getPendingOwnerAlert: vizezNative.getPendingOwnerAlert,
      acknowledgeOwnerAlert: vizezNative.acknowledgeOwnerAlert,
      // Both are needed: a page can't be pushed before the navigator is mounted, nor should it be
      // while the app is in the background.
      isReady: () => navigation.isReady() && isAppActive(),
      onOwnerAlertOpen(check) {
        const taps = vizezNative.onOwnerAlertOpen(check);
        // Each entry undoes one subscription; a new trigger has to be added here, or it outlives
        // the watch.
        const stops = [
          () => taps.remove(),
          navigation.addListener('state', check),
          onForeground(check),
          // An alert whose account couldn't be asked is still to be opened.
          onNetworkChange(check),
          // Or the call is Personal's, and the phone hears of it only after the tap.
          onPersonalCalls(phone, check),
        ];
        return { remove: () => stops.forEach((stop) => stop()) };
      },
    };
    // The account comes first, so that the page opens in the right one. If showing it fails, the
    // error goes to the watcher and nothing is opened.
    return watchOwnerAlerts(source, async (target, isWanted) => {
      if (target.kind === 'call') await showAccountOf({ callId: target.id }, isWanted);
      if (target.kind === 'conversation') await showAccountOf({ lineId: target.lineId }, isWanted);
      // Asked again because the search for the account takes time, in which the alert may have
      // stopped counting.
      if (!isWanted()) return;
      if (target.kind === 'conversation') return openConversation(target.number, target.lineId);
      const pathname = target.kind === 'transfer' ? '/inbox/transfer/[id]' : '/call/[id]';
      router.push({ pathname, params: { id: target.id } });
    });
  }, [serverAuthorized, navigation, openConversation, showAccountOf, phone]);

  return null;
}

/**
 * Compares the list of calls by identity, so other changes of the phone don't trigger a check. The
 * new list is stored before the listener runs.
 */
function onPersonalCalls(phone: ReadableStore<VizezModel>, listener: () => void): () => void {
  const read = () => personalOf(phone.get()).calls;
  let calls = read();
  return phone.subscribe(() => {
    const before = calls;
    calls = read();
    if (calls !== before) listener();
  });
}
