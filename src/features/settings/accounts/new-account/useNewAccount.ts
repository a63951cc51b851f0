import { router, useNavigation } from 'expo-router';
import { useState } from 'react';
import type { WorkspaceKind } from '@/domain';
import { useAccountChanges } from '@/features/account-switcher';
import { haptics } from '@/platform/haptics';

export function useNewAccount() {
  const changes = useAccountChanges();
  const navigation = useNavigation();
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
    if (!(await changes.create(kind, name.trim()))) return haptics.reject();
    haptics.confirm();
    // If this page was closed meanwhile, it is another that would be replaced.
    if (navigation.isFocused()) router.replace('/accounts/settings');
  }

  return { kind, choose, name, setName, ready, create, busy, error };
}
