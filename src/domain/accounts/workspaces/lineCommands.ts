/*
 * Starts and ends the periods in which a line is shared or given to one member. Both commands need
 * a manager and return a full replacement for the allocations list. A line has at most one active
 * allocation, so reassigning it takes two commands: end the current one, then allocate again.
 * Ended entries stay in the list.
 */
import { activeAllocationOf, isActive } from './activeParts';
import {
  type Change,
  type Changed,
  hasId,
  requireActiveMembership,
  requireManager,
  withChanged,
} from './change';
import { refusal } from './refusal';
import type { LineAllocation } from './sharedWorkspace';
import type { CommandOf } from './workspaceCommand';

export function allocateLine(
  { state, actor, context }: Change,
  { lineAssignmentId, audience }: CommandOf<'allocate_line'>,
): Changed {
  requireManager(actor);
  if (!context.controlledLineAssignmentIds.includes(lineAssignmentId)) {
    throw refusal('forbidden', 'This number is not controlled by this account.');
  }
  // A shared audience names nobody, so there is nothing to look up. For a member the call matters
  // only for its refusal; its result is dropped.
  if (audience.kind === 'member') {
    const otherwise = 'Choose someone who is in this account now.';
    requireActiveMembership(state, audience.membershipId, otherwise);
  }
  if (activeAllocationOf(state, lineAssignmentId)) {
    throw refusal('conflict', 'End the current allocation before reassigning this line.');
  }
  const allocation: LineAllocation = {
    id: context.newId,
    lineAssignmentId,
    audience,
    startedAt: context.now,
  };
  return { allocations: [...state.allocations, allocation] };
}

export function endAllocation(
  { state, actor, context }: Change,
  command: CommandOf<'end_allocation'>,
): Changed {
  requireManager(actor);
  const allocation = state.allocations.find(hasId(command.allocationId));
  // Refusing an allocation that has already ended keeps its first end time from being overwritten.
  if (!allocation || !isActive(allocation)) {
    throw refusal('unavailable', 'This line allocation has ended.');
  }
  return { allocations: withChanged(state.allocations, allocation, { endedAt: context.now }) };
}
