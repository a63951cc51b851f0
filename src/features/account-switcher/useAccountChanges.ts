import { useEffect, useState } from 'react';
import { plainError } from '@/domain';
import { type AccountCommand, type SharedWorkspaces, useSharedWorkspaces } from '@/data';
import type { WorkspaceKind } from '@/domain';
import { confirmDestructive, type Confirmation } from '@/features/settings-kit';
import { haptics } from '@/platform/haptics';
import { useOneAtATime } from '@/state';
import { showSnackbar } from '@/ui';
import { changeError } from './changeError';

/** What is said of a change, and how it is taken back. */
export type Change = {
  done: string;
  /** For a failure that has no better words of its own. */
  failed?: string;
  undo?: { command: AccountCommand; done: string };
};

export type ChangeOperations = ReturnType<typeof changeOperations>;

/** Every way of sending a change. "Undo" and "Try again" keep the `save` they were made with. */
function changeOperations(save: (command: AccountCommand) => Promise<unknown>) {
  /** Gives the sentence of a failure, which the caller shows. */
  async function attempt(command: AccountCommand, { done, failed, undo }: Change) {
    try {
      await save(command);
    } catch (error) {
      haptics.reject();
      return changeError(error, failed ?? "Couldn't save that change.");
    }
    haptics.confirm();
    showSnackbar({
      message: done,
      action: undo && {
        label: 'Undo',
        onPress: () => void apply(undo.command, { done: undo.done }),
        anyAccount: true,
      },
    });
    return undefined;
  }

  async function apply(command: AccountCommand, change: Change): Promise<boolean> {
    const message = await attempt(command, change);
    if (message === undefined) return true;
    showSnackbar({
      message,
      action: {
        label: 'Try again',
        onPress: () => void apply(command, change),
        anyAccount: true,
      },
    });
    return false;
  }

  async function confirmThen(confirmation: Confirmation, command: AccountCommand, done: string) {
    return (await confirmDestructive(confirmation)) && apply(command, { done });
  }

  return { save, attempt, apply, confirmThen };
}

function useCreation(accounts: SharedWorkspaces) {
  const { busy, run } = useOneAtATime();
  const [error, setError] = useState<string>();
  async function attempt(kind: WorkspaceKind, name: string): Promise<boolean> {
    setError(undefined);
    try {
      await accounts.create(kind, name);
      return true;
    } catch (failure) {
      setError(changeError(failure, "Couldn't save that change. Try again in a moment."));
      return false;
    }
  }
  const create = async (kind: WorkspaceKind, name: string) =>
    (await run(() => attempt(kind, name))) ?? false;
  return { create, busy, error };
}

/** Changes the selected shared account. Nothing shows before the service has answered. */
export function useAccountChanges() {
  const accounts = useSharedWorkspaces();
  const overview = accounts.overview ?? undefined;
  const operations = changeOperations(async (command) => {
    if (!overview) throw new Error('This account is still loading.');
    return accounts.change(overview.workspace.id, command);
  });
  return {
    accounts,
    selected: accounts.selected,
    overview,
    ...useCreation(accounts),
    ...operations,
  };
}

export type AccountSettings = ReturnType<typeof useAccountSettings>;

/** The same for a page of the account, which reads it anew as it opens. */
export function useAccountSettings() {
  const changes = useAccountChanges();
  const { selected, selectedId, refresh, error } = changes.accounts;
  useEffect(() => void refresh(), [refresh]);
  const loadError =
    error === null ? undefined : plainError({ message: error }, "Couldn't load this account.");
  return {
    ...changes,
    personal: selected.kind === 'personal' && selected.id === selectedId,
    error: changes.error ?? loadError,
  };
}
