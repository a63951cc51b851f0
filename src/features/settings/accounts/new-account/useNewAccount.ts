/*
 * Holds the form for a new account and creates it. The kind and name live here, while `busy` and
 * `error` come from useAccountChanges. After a successful creation it opens the account settings,
 * or only shows a snackbar if the user has moved on.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import type { WorkspaceKind } from '@/domain';
import { useAccountChanges } from '@/features/account-switcher';
import { haptics } from '@/platform/haptics';
import { showSnackbar } from '@/ui';
import { useInFront } from '@/workspace';

export function useNewAccount() {
  const changes = useAccountChanges();
  const isHere = useInFront();
  const [kind, setKind] = useState<WorkspaceKind>('family');
  const [name, setName] = useState('');
  const { busy, error } = changes;
  const ready = name.trim() !== '' && !busy;

  function choose(chosen: WorkspaceKind) {
    if (chosen === kind) return;
    haptics.select();
    setKind(chosen);
  }

  async function create() {
    if (!ready) return;
    haptics.select();
    const wanted = name.trim();
    if (!(await changes.create(kind, wanted, isHere))) return haptics.reject();
    // Asked again after the wait: replacing the route now would take the user away from another
    // screen.
    if (!isHere()) return showSnackbar({ message: `${wanted} was created` });
    haptics.confirm();
    router.replace('/accounts/settings');
  }

  const checking = busy && changes.accounts.checkingCreation;
  return { kind, choose, name, setName, ready, create, busy, checking, error };
}
