import {
  type AssignmentFilter,
  type AttentionFlags,
  formatVizezNumber,
  type InboxAssignment,
  type WorkspaceOverview,
} from '@/domain';
import type { ProjectedConversation } from '../conversations/conversation';
import type { PersonThread } from '../conversations/projectPeople';
import { firstWord, joinPresent } from '../words/phrases';
import { assignmentAttention, type HomeAttention } from './attention';

/** Whose conversations Home shows, in an account whose members share an inbox. */
export type HomeOwnershipView = {
  filter: AssignmentFilter;
  assign(conversation: ProjectedConversation, attention: () => AttentionFlags): InboxAssignment;
};

export type RowAttribution = {
  kind: 'you' | 'member' | 'unassigned';
  label: string;
  tone: 'warning' | 'secondary';
  membershipId?: string;
  name?: string;
};

export type HomeOwnershipCounts = { mine: number; unassigned: number };

export function assignmentOf(
  conversation: ProjectedConversation,
  ownership: HomeOwnershipView,
  attention: HomeAttention,
): InboxAssignment {
  return ownership.assign(conversation, () => assignmentAttention(conversation, attention));
}

/** A line that is given to someone is no news; a conversation that someone took is. */
export function rowAttribution(assignment: InboxAssignment): RowAttribution | undefined {
  if (assignment.kind === 'none') return undefined;
  if (assignment.kind === 'unassigned') {
    return { kind: 'unassigned', label: 'Unassigned', tone: 'warning' };
  }
  const { kind, source, membershipId, name } = assignment;
  if (source === 'line') return undefined;
  const claim = { kind, tone: 'secondary', membershipId, name } as const;
  if (kind === 'you') return { ...claim, label: 'You took it' };
  return name ? { ...claim, label: `${firstWord(name) || name} took it` } : undefined;
}

/** Counts people, whatever the filters. One person may count in both. */
export function homeOwnershipCounts(
  people: readonly PersonThread[],
  ownership: HomeOwnershipView,
  attention: HomeAttention,
): HomeOwnershipCounts {
  const counts = { mine: 0, unassigned: 0 };
  for (const { conversations } of people) {
    const kinds = conversations.map((one) => assignmentOf(one, ownership, attention).kind);
    if (kinds.includes('you')) counts.mine += 1;
    if (kinds.includes('unassigned')) counts.unassigned += 1;
  }
  return counts;
}

/** Names the account's line when it has only one. */
export function accountLineCaption(
  lines: readonly { label: string; number: string }[],
): string | undefined {
  const [line, another] = lines;
  if (!line || another) return undefined;
  return joinPresent([line.label.trim(), formatVizezNumber(line.number)]);
}

export function accountMembers(members: WorkspaceOverview['members']) {
  return members.filter(({ isYou }) => !isYou).map(({ id, name }) => ({ membershipId: id, name }));
}
