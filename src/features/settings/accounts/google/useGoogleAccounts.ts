/*
 * Runs the page of connected Google accounts: a polled list, and the actions that change it.
 * Connecting and disconnecting go through act, which lets one change run at a time and then reads
 * the list anew. Browser visits run outside that lock: connect stores an address,
 * openAuthorization takes it to the browser, and what comes back goes to `onResult` before the
 * list is read again.
 */
import { useEffect, useState } from 'react';
import type { GoogleAccountView } from '@/domain';
import { confirmDestructive } from '@/features/settings-kit';
import { visitInBrowser } from '@/platform/browserSession';
import { onForeground } from '@/platform/foreground';
import { useStillShown, useStore } from '@/state';
import { useErrorReport } from '@/workspace';
import {
  browserSignInUrl,
  endConnection,
  readGoogleAccounts,
  startConnection,
} from './googleRequests';
import { createPolledList } from './polledList';

export type GoogleAccounts = ReturnType<typeof useGoogleAccounts>;

/** `onResult` hears what a visit to the browser came back with. */
export function useGoogleAccounts(onResult: (googleResult: string) => void) {
  const [list] = useState(() =>
    createPolledList(readGoogleAccounts, "Couldn't load Google accounts. Try again."),
  );
  const [authorizationUrl, setAuthorizationUrl] = useState<string>();
  const stillShown = useStillShown();
  const report = useErrorReport(list.showError);
  useEffect(() => list.follow(), [list]);
  useEffect(() => onForeground(() => void list.reload()), [list]);

  type Holds = (accounts: readonly GoogleAccountView[]) => boolean;
  // With `holds`, a failure is taken back when the next read shows the wanted state: a disconnect
  // whose answer was lost counts as done once its id is gone from the list.
  const act = (send: () => Promise<unknown>, whatFailed: string, holds?: Holds) =>
    list.change(
      async () => {
        await send();
        if (stillShown()) await list.reload();
      },
      "Couldn't update Google accounts. Try again.",
      { report, whatFailed, holds },
    );

  async function visit(url: string): Promise<void> {
    let returned: URL | undefined;
    try {
      returned = await visitInBrowser(url, '/google-accounts');
    } catch {
      return list.showError("Couldn't open your browser. Try again.");
    }
    // The visit may outlast the page; then neither the route nor the list is touched.
    if (!stillShown()) return;
    // An address without a googleResult counts as connected. Without any address nothing is
    // reported, and the list alone shows what came of the visit.
    if (returned) onResult(returned.searchParams.get('googleResult') ?? 'connected');
    await list.reload();
  }

  const { items: accounts, ...state } = useStore(list.store);
  return {
    ...state,
    accounts,
    authorizationUrl,
    reload: list.reload,
    /** Opens nothing yet: the owner does that, by `openAuthorization`. */
    connect: (id?: string) =>
      act(async () => setAuthorizationUrl(await startConnection(id)), "Google wasn't connected."),
    async openAuthorization() {
      // Cleared first, so the address serves one visit. The check below still sees it, because
      // `authorizationUrl` is the value of the render that made this function.
      setAuthorizationUrl(undefined);
      if (authorizationUrl) await visit(authorizationUrl);
    },
    signInInBrowser: () => visit(browserSignInUrl()),
    async disconnect(id: string) {
      const confirmed = await confirmDestructive({
        title: 'Disconnect Google account?',
        detail:
          "Zandle will stop syncing and delete this account's imported data within 24 hours. Device contacts, manual details and your other Google accounts stay available.",
        action: 'Disconnect',
      });
      if (!confirmed) return;
      await act(
        () => endConnection(id),
        'Google is still connected.',
        (accounts) => accounts.every((account) => account.id !== id),
      );
    },
  };
}
