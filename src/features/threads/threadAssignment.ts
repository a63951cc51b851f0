/*
 * Asks the workspace's assignment policy who has a conversation, and words the answer for labels.
 * The hook gives undefined without a policy and also for an answer that has no `source`; both
 * label functions accept that.
 */
import { useMemo } from 'react';
import { firstWord } from '@/presentation';
import { useAssignmentPolicy } from '@/workspace';

export type ThreadAssignment = {
  kind: 'you' | 'member';
  name?: string;
  /** They took the conversation, or its line is given to them. */
  source: 'claim' | 'line';
};

/**
 * A module constant, so the memo below needn't list it as a dependency.
 */
const nothingPending = () => ({
  unread: false,
  missedCall: false,
  callerLeftMessage: false,
  pendingFollowUp: false,
});

/** Whose conversation it is, in a shared account. */
export function useThreadAssignment(lineId: string, peer: string): ThreadAssignment | undefined {
  const policy = useAssignmentPolicy();
  return useMemo(() => {
    const assignment = policy?.assign({ lineId, peer, attention: nothingPending });
    return assignment && 'source' in assignment ? assignment : undefined;
  }, [policy, lineId, peer]);
}

const firstName = (name: string) => firstWord(name) || name;

/**
 * A member without a name gets no label here, whereas `tookItLabel` falls back to "Another
 * member".
 */
export function assignedLabel(assignment: ThreadAssignment | undefined): string | undefined {
  if (assignment?.kind === 'you') return 'Assigned to you';
  return assignment?.name ? `Assigned to ${firstName(assignment.name)}` : undefined;
}

export function tookItLabel(assignment: ThreadAssignment | undefined): string {
  if (assignment?.kind === 'you') return 'You took it';
  return `${assignment?.name ? firstName(assignment.name) : 'Another member'} took it`;
}
