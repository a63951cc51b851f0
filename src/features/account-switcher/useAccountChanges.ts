import { useEffect, useState } from 'react';
import { plainError } from '@/domain';
import {
  type AccountCommand,
  type SharedAccountCommand,
  type SharedWorkspaces,
  useSharedWorkspaces,
} from '@/data';
import type { WorkspaceKind } from '@/domain';
import { confirmDestructive, type Confirmation } from '@/features/settings-kit';
import { haptics } from '@/platform/haptics';
import { useOneAtATime } from '@/state';
import { offerRetry, offerUntilChosenAnew, showSnackbar, withdrawRetry } from '@/ui';
import { usePageError } from '@/workspace';
import { changeError } from './changeError';

/** What is said of a change, and how it is taken back. */
export type Change = {
  done: string;
  /** For a failure that has no better words of its own. */
  failed?: string;
  undo?: { command: SharedAccountCommand; done: string };
};

export type ChangeOperations = ReturnType<typeof changeOperations>;

/** Names what a change decides: one member's place, or something of the account itself. */
function choiceOf(accountId: string | undefined, command: SharedAccountCommand): string {
  return `${accountId}:${'membershipId' in command ? command.membershipId : command.type}`;
}

/**
 * Every way of sending a change. "Undo" and "Try again" keep the `save` they were made with.
 * `newest` holds the last change that was sent for each choice.
 */
function changeOperations(
  newest: Map<string, Change>,
  accountId: string | undefined,
  save: (command: AccountCommand) => Promise<unknown>,
) {
  async function send(command: SharedAccountCommand, change: Change) {
    const { done, failed, undo } = change;
    try {
      await save(command);
    } catch (error) {
      return changeError(error, failed ?? "Couldn't save that change.");
    }
    haptics.confirm();
    const choice = choiceOf(accountId, command);
    // Once the owner has chosen anew, it would undo that too.
    if (!undo || newest.get(choice) !== change) showSnackbar({ message: done });
    else {
      const onPress = () => void apply(undo.command, { done: undo.done });
      const action = { label: 'Undo', onPress, anyAccount: true } as const;
      offerUntilChosenAnew(choice, { message: done, action });
    }
    return undefined;
  }

  /** Gives the sentence of a failure, which the caller shows. */
  async function attempt(command: SharedAccountCommand, change: Change) {
    const message = await send(command, change);
    if (message !== undefined) haptics.reject();
    return message;
  }

  async function apply(command: SharedAccountCommand, change: Change): Promise<boolean> {
    const choice = choiceOf(accountId, command);
    withdrawRetry(choice);
    newest.set(choice, change);
    const message = await send(command, change);
    if (message === undefined) return true;
    const retry = () => void apply(command, change);
    if (newest.get(choice) === change) offerRetry(message, retry, choice, { anyAccount: true });
    return false;
  }

  async function confirmThen(
    confirmation: Confirmation,
    command: SharedAccountCommand,
    done: string,
  ) {
    return (await confirmDestructive(confirmation)) && apply(command, { done });
  }

  return { save, attempt, apply, confirmThen };
}

function useCreation(accounts: SharedWorkspaces) {
  const { busy, run } = useOneAtATime();
  const [error, setError] = usePageError();
  async function attempt(kind: WorkspaceKind, name: string, isAwaited: () => boolean) {
    setError(undefined);
    try {
      await accounts.create(kind, name, isAwaited);
      return true;
    } catch (failure) {
      const sentence = changeError(failure, "Couldn't save that change. Try again in a moment.");
      setError(sentence, "The new account couldn't be created.");
      return false;
    }
  }
  const create = async (kind: WorkspaceKind, name: string, isAwaited: () => boolean) =>
    (await run(() => attempt(kind, name, isAwaited))) ?? false;
  return { create, busy, error };
}

/** Changes the selected shared account. Nothing shows before the service has answered. */
export function useAccountChanges() {
  const accounts = useSharedWorkspaces();
  const overview = accounts.overview ?? undefined;
  const [newest] = useState(() => new Map<string, Change>());
  const operations = changeOperations(newest, overview?.workspace.id, async (command) => {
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
