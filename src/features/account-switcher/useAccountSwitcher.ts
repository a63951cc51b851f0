/*
 * Builds the account switcher's lists from the shared workspaces and the personal part of the
 * vizez state, and carries out what is pressed there. The lists are worked out anew at each render
 * from `directory` and `selected`. Choosing an entry and joining by invitation both end in
 * `select`, the join only after the service has accepted; the other two operations open a route.
 */
import { router } from 'expo-router';
import { useSharedWorkspaces } from '@/data';
import type { DirectoryInvitation } from '@/domain';
import { haptics } from '@/platform/haptics';
import { accountEntries, accountSettingsEntry, invitationEntry } from '@/presentation';
import { showSnackbar } from '@/ui';
import { neverRead, personalOf, useVizezState, type VizezModel } from '@/workspace';
import { changeError } from './changeError';

/**
 * Gives undefined, not an empty list, while `neverRead` holds, so that `accountEntries` can tell
 * lines not yet read from having none.
 */
export function selectPersonalLines(shown: VizezModel) {
  const vizez = personalOf(shown);
  return neverRead(vizez) ? undefined : vizez.lines;
}

/** What the switcher lists and does. Each operation first calls `close`. */
export function useAccountSwitcher(close?: () => void) {
  const { directory, selected, select, acceptInvitation } = useSharedWorkspaces();
  const lines = useVizezState(selectPersonalLines);
  const personName = useVizezState((vizez) => personalOf(vizez).account.name ?? '');

  async function accept(invitation: DirectoryInvitation): Promise<void> {
    try {
      await acceptInvitation(invitation);
    } catch (error) {
      // After a failure the selection stays as it was. The retry runs `accept` with the same
      // invitation and doesn't call `close` again.
      haptics.reject();
      showSnackbar({
        message: changeError(error, "Couldn't join. Try again in a moment."),
        action: {
          label: 'Try again',
          onPress: () => void accept(invitation),
          anyAccount: true,
        },
      });
      return;
    }
    haptics.confirm();
    select(invitation.workspaceId);
  }

  return {
    entries: accountEntries(directory, selected.id, lines),
    invitations: directory.invitations.map((invite) => ({ invite, ...invitationEntry(invite) })),
    settings: accountSettingsEntry(selected),
    personName,
    choose(id: string) {
      close?.();
      // Picking the entry already selected just closes the switcher, with no haptic and no
      // `select`.
      if (id === selected.id) return;
      haptics.select();
      select(id);
    },
    join(invitation: DirectoryInvitation) {
      close?.();
      return accept(invitation);
    },
    openNew() {
      close?.();
      router.push('/accounts/new');
    },
    openSettings() {
      close?.();
      router.push('/accounts/settings');
    },
  };
}
