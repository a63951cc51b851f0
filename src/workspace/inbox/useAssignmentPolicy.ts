import { useMemo } from 'react';
import { useSharedWorkspaces } from '@/data';
import { createAssignmentPolicy, type AssignmentPolicy } from '@/domain';
import { selectThreadClaims } from '../phone/phoneSelectors';
import { useVizezState } from '../phone/VizezStateProvider';

/** Tells whose each conversation of the shown account is. Personal has none. */
export function useAssignmentPolicy(): AssignmentPolicy | undefined {
  const claims = useVizezState(selectThreadClaims);
  const { selected, overview } = useSharedWorkspaces();
  // Just after a switch, the overview is still that of the account before.
  const { allocations, members } = (overview?.workspace.id === selected.id && overview) || {};
  const shared = selected.kind !== 'personal';
  return useMemo(
    () =>
      shared
        ? createAssignmentPolicy({ claims, allocations: allocations ?? [], members })
        : undefined,
    [allocations, claims, members, shared],
  );
}
