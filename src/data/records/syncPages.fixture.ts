/*
 * Builds changes, pages and a small head for tests of a synced workspace, with cursors and
 * sequence numbers chosen by the caller.
 */
import type { SyncChange, SyncedCall, SyncPage, WorkspaceHead } from '@/domain';
import { exampleCall } from '@/domain/calls/callRecord.fixture';

export const line = {
  id: 'line-1',
  number: '+12025550143',
  label: 'Main',
  country: 'US',
  voice: true,
  sms: true,
  inbound: true,
};

export const head: WorkspaceHead = { ownerAccountId: 'maya', lines: [line] };

export function callChange(id: string, seq: number, fields: Partial<SyncedCall> = {}): SyncChange {
  return { kind: 'call', id, seq, value: exampleCall({ id, ...fields }) };
}

/**
 * A null value stands for a deletion, which has a sequence number like any other change.
 */
export function deletion(id: string, seq: number): SyncChange {
  return { kind: 'call', id, seq, value: null };
}

/**
 * `fields` is spread last, so a test can turn `reset` on or add a head.
 */
export function page(cursor: string, changes: SyncChange[] = [], fields: Partial<SyncPage> = {}) {
  return { cursor, reset: false, changes, ...fields };
}

/** The first page of an epoch, with a head. */
export function firstPage(cursor: string, changes: SyncChange[] = []): SyncPage {
  return page(cursor, changes, { reset: true, head, headSeq: 1 });
}

export function callIds(workspace: { calls: readonly SyncedCall[] } | null | undefined) {
  return workspace?.calls.map(({ id }) => id);
}
