import { useState } from 'react';
import { useSharedWorkspaces } from './SharedWorkspacesProvider';

/**
 * The name of the account that was shown, once the owner is no longer in it. Personal has then taken
 * its place; whoever chooses another account leaves none behind.
 */
export function useAccountTaken(): string | undefined {
  const { directory, selected } = useSharedWorkspaces();
  const { id, name } = selected;
  const [shown, setShown] = useState<{ id: string; name: string; taken?: string }>({ id, name });
  if (shown.id === id) return shown.taken;
  const taken = directory.workspaces.every((one) => one.id !== shown.id) ? shown.name : undefined;
  setShown({ id, name, taken });
  return taken;
}
