// No screen places this panel: a phone has the pages of the same settings.

import { useState } from 'react';
import { useSharedWorkspaces } from '@/data';
import { callerNameReviewed, failureMessage } from '@/domain';
import { useOneAtATime } from '@/state';
import { useVizezActions, useVizezShallow, useVizezState } from '@/workspace';
import { setNameForCallers } from '../availability/availabilityChanges';

/**
 * Joins the workspace identity and the shared-workspace context key, so the string changes when
 * either of them does.
 */
export function useCallerNameIdentity(): string {
  const workspaceIdentity = useVizezState((vizez) => vizez.workspaceIdentity);
  return `${workspaceIdentity}:${useSharedWorkspaces().contextKey}`;
}

/** For one identity: its view is keyed by it, so a late answer reaches no other card. */
export function useCallerNameSetup(identity: string) {
  const personal = useSharedWorkspaces().selected.kind === 'personal';
  // `open` is false while the data has no provenance, during an active call, and once the stored
  // availability counts as reviewed. A save that makes it reviewed therefore also hides the panel.
  const { open, connected, stored } = useVizezShallow((vizez) => ({
    open:
      vizez.dataProvenance !== 'none' &&
      !vizez.activeCall &&
      !callerNameReviewed(vizez.ownerAvailability),
    connected: vizez.connected,
    stored: vizez.ownerAvailability.nameForCallers,
  }));
  const { updateOwnerAvailability } = useVizezActions();
  const [name, setName] = useState('');
  const { busy: saving, run } = useOneAtATime();
  const [error, setError] = useState<string>();
  const visible = personal && open;

  async function save(chosen: string): Promise<void> {
    // Checked again here because `save` is returned to the view and could be called while the
    // panel is hidden or offline.
    if (!visible || !connected) return;
    await run(async () => {
      setError(undefined);
      try {
        // What is saved comes from the argument, not from the `name` state, so " Ana " is stored
        // as "Ana" even if the field holds something else.
        await updateOwnerAvailability(setNameForCallers(chosen.trim(), stored));
      } catch (failure) {
        setError(failureMessage(failure, 'Could not save your name choice.'));
      }
    });
  }

  return { visible, connected, identity, name, setName, saving, error, save };
}
