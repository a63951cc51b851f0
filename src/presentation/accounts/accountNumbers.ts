/*
 * Describes the numbers of a shared account by whom they reach. The allocation that has not ended
 * decides this: `currentAudience` looks it up by line, and a row's words and its `reach` both come
 * from that lookup, so they agree. A line without such an allocation counts as unused.
 */
import type { LineAllocation } from '@/domain';
import { type KnownLine, nameOverNumber } from '../lines/lineLabels';
import { joinPresent } from '../words/phrases';

type Overview = {
  lines: readonly KnownLine[];
  allocations: readonly Pick<LineAllocation, 'lineAssignmentId' | 'audience' | 'endedAt'>[];
  members: readonly { id: string; name: string; isYou: boolean }[];
};

/** One number of a shared account, with whom it reaches. */
export type AccountNumberRow = {
  id: string;
  line: KnownLine;
  title: string;
  detail: string;
  reach: 'assigned' | 'shared' | 'unused';
  answers: boolean;
};

export function numberAudience(overview: Overview, lineId: string): string {
  const audience = currentAudience(overview, lineId);
  if (!audience) return 'Not in use yet';
  if (audience.kind === 'shared') return 'Shared with everyone';
  const member = overview.members.find(({ id }) => id === audience.membershipId);
  // An allocation can name a member who is not in the list. The number still counts as assigned,
  // so it doesn't turn up among the unused ones.
  if (!member) return 'Assigned to a former member';
  return member.isYou ? 'Assigned to you' : `Assigned to ${member.name}`;
}

const reaches = { shared: 'shared', member: 'assigned' } as const;

export function accountNumbers(overview: Overview): AccountNumberRow[] {
  return overview.lines.map(({ id, label, number }) => {
    const { title, detail } = nameOverNumber({ label, number });
    const audience = currentAudience(overview, id);
    return {
      id,
      line: { id, label, number },
      title,
      detail: joinPresent([detail, numberAudience(overview, id)]),
      reach: audience ? reaches[audience.kind] : 'unused',
      answers: audience !== undefined,
    };
  });
}

/** A number that was just bought is no line of anyone's until it is shared or assigned. */
export const unusedNumbers = (overview: Overview | null): AccountNumberRow[] =>
  overview ? accountNumbers(overview).filter(({ answers }) => !answers) : [];

function currentAudience({ allocations }: Overview, lineId: string) {
  // An ended allocation is passed over, so a line shared until 5 is not in use although its record
  // is still there. Of several that match, the first counts.
  return allocations.find(
    ({ lineAssignmentId, endedAt }) => lineAssignmentId === lineId && endedAt === undefined,
  )?.audience;
}
