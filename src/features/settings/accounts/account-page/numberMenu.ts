/*
 * Makes the menu for one of a shared account's numbers. `numberMenu` looks for an allocation still
 * in force: without one it offers to share the number or assign it to a member, and with one it
 * offers the number's rules and an end to the allocation. Sharing, assigning and ending each go
 * through `confirmThen`, which gets the question, the command and the message for when it is done.
 */
import { formatVizezNumber, type LineAudience, type WorkspaceOverview } from '@/domain';
import type { ChangeOperations } from '@/features/account-switcher';
import type { AccountNumberRow } from '@/presentation';
import type { MenuAction } from '@/ui';
import type { AccountMenu } from './accountMenu';

export const numbersFootnote =
  'A number assigned to someone stays private to them, including from owners and admins.';

type Changes = Pick<ChangeOperations, 'confirmThen'>;
type Allocation = WorkspaceOverview['allocations'][number];

/** A number that is free can be shared or assigned; one that is in use can be freed. */
export function numberMenu(
  changes: Changes,
  overview: WorkspaceOverview,
  entry: AccountNumberRow,
  openRules: (lineId: string) => void,
): AccountMenu {
  const { id, title } = entry;
  const number = formatVizezNumber(entry.line.number);
  // Ended allocations can still be in the list, so a match on the line alone could make a free
  // number look taken.
  const allocation = overview.allocations.find(
    ({ lineAssignmentId, endedAt }) => lineAssignmentId === id && endedAt === undefined,
  );
  if (!allocation) return { title, actions: allocations(changes, overview, id, number) };
  const rules = { label: 'Who it answers for', onPress: () => openRules(id) };
  return { title, actions: [rules, ending(changes, allocation, number)] };
}

function allocations(
  { confirmThen }: Changes,
  { workspace, members }: WorkspaceOverview,
  lineAssignmentId: string,
  number: string,
): MenuAction[] {
  // The line and the command are the same for sharing and assigning; the audience is all that
  // differs.
  const allocate = (audience: LineAudience) =>
    ({ type: 'allocate_line', lineAssignmentId, audience }) as const;
  const share = () =>
    confirmThen(
      {
        title: `Share ${number} with everyone?`,
        detail: `Everyone in ${workspace.name} can call, text and see its history.`,
        action: 'Share',
      },
      allocate({ kind: 'shared' }),
      `${number} is shared with everyone.`,
    );
  const assign = (membershipId: string, whom: string) =>
    confirmThen(
      {
        title: `Assign ${number} to ${whom}?`,
        detail: 'Only they see its calls and texts, including owners and admins.',
        action: 'Assign',
      },
      allocate({ kind: 'member', membershipId }),
      `${number} is assigned to ${whom}.`,
    );
  return [
    { label: 'Share with everyone', onPress: () => void share() },
    ...members.map(({ id, name, isYou }) => {
      // The person's own entry reads 'Assign to you', and the same word goes on into the question
      // and the final message.
      const whom = isYou ? 'you' : name;
      return { label: `Assign to ${whom}`, onPress: () => void assign(id, whom) };
    }),
  ];
}

/**
 * Keyed by the audience's kind, so a new kind of audience needs an entry here before `ending` can
 * look it up.
 */
const endings = {
  shared: {
    label: 'Stop sharing',
    detail: 'Then you can assign it to one person.',
    question: 'Stop sharing',
    action: 'Stop sharing',
  },
  member: {
    label: 'Stop this assignment',
    detail: 'Then you can share it or assign it to someone else.',
    question: 'Stop the assignment for',
    action: 'Stop assignment',
  },
};

function ending(
  { confirmThen }: Changes,
  { id, audience }: Allocation,
  number: string,
): MenuAction {
  const { label, detail, question, action } = endings[audience.kind];
  // `question` comes before the number: a shared one asks 'Stop sharing' and the number, an
  // assigned one 'Stop the assignment for' and the number. The command names the allocation, not
  // the line, so it ends exactly the one that was found.
  const end = () =>
    confirmThen(
      {
        title: `${question} ${number}?`,
        detail: 'Earlier history keeps who could see it.',
        action,
      },
      { type: 'end_allocation', allocationId: id },
      `${number} is free to share or assign.`,
    );
  return { label, detail, destructive: true, onPress: () => void end() };
}
