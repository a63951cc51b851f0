import type { SyncedCall, WorkspaceSnapshot } from '@/domain';
import { callHasEnded } from '@/presentation';

/**
 * The call with what a command was answered about it, unless the sync was quicker: the answer may come
 * after the call's end, or after the next step of a joining.
 */
export function withAnswer<Call extends SyncedCall>(
  call: Call,
  callId: string,
  answer: Partial<SyncedCall>,
): Call {
  if (call.id !== callId || callHasEnded(call.status)) return call;
  const known = call.assistance?.revision ?? 0;
  const isOvertaken = (answer.assistance?.revision ?? known) < known;
  return isOvertaken ? call : { ...call, ...answer };
}

export function withAnsweredCall(
  workspace: WorkspaceSnapshot,
  callId: string,
  answer: Partial<SyncedCall>,
): WorkspaceSnapshot {
  const calls = workspace.calls.map((call) => withAnswer(call, callId, answer));
  return { ...workspace, calls };
}
