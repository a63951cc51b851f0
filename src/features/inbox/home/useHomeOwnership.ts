/*
 * Holds the ownership filter of the selected account and gives it out twice: as the control for
 * the chips and as the view that decides whose conversations are listed. Both are made from the
 * same state, so they change in the same render.
 */
import { useMemo, useState } from 'react';
import { useSharedWorkspaces } from '@/data';
import type { AssignmentFilter } from '@/domain';
import {
  accountHomeFilters,
  accountLineCaption,
  accountMembers,
  type HomeOwnershipView,
} from '@/presentation';
import { useAssignmentPolicy } from '@/workspace';

/** What the ownership chips show. */
export type OwnershipControl = {
  options: readonly AssignmentFilter[];
  value: AssignmentFilter;
  onChange: (filter: AssignmentFilter) => void;
  lineCaption?: string;
  members: ReturnType<typeof accountMembers>;
};

/** Both are absent in an account whose members don't share out its conversations. */
export function useHomeOwnership(): {
  control?: OwnershipControl;
  ownership?: HomeOwnershipView;
} {
  const { selected, overview: lastOverview } = useSharedWorkspaces();
  const options = accountHomeFilters(selected.kind);
  // The last overview may still be that of the account just left. Until the ids match, its lines
  // and members are treated as empty instead of showing under the wrong account.
  const overview = lastOverview?.workspace.id === selected.id ? lastOverview : undefined;

  const [filter, setFilter] = useState<AssignmentFilter>('All');
  const [filteredId, setFilteredId] = useState(selected.id);
  // Resetting while rendering makes React start over before it draws, so one account's filter is
  // never applied to the next. Storing the new id ends it, as the next pass finds the two equal.
  if (filteredId !== selected.id) {
    setFilteredId(selected.id);
    setFilter('All');
  }

  const policy = useAssignmentPolicy();
  // This needs the policy as well as the options, whereas the control needs the options alone. The
  // chips can therefore be there while ownership is still undefined.
  const ownership = useMemo(
    (): HomeOwnershipView | undefined =>
      options &&
      policy && {
        filter,
        assign: ({ lineId, number: peer }, attention) => policy.assign({ lineId, peer, attention }),
      },
    [filter, options, policy],
  );

  const control = useMemo(
    () =>
      options && {
        options,
        value: filter,
        onChange: setFilter,
        lineCaption: accountLineCaption(overview?.lines ?? []),
        members: accountMembers(overview?.members ?? []),
      },
    [filter, options, overview],
  );
  return { control, ownership };
}
