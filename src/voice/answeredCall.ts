import type { SyncedCall, WorkspaceSnapshot } from '@/domain';
import { callHasEnded } from '@/presentation';

/** The call with what a command was answered about it. The answer may come later than the call's end. */
export function withAnswer<Call extends SyncedCall>(
  call: Call,
  callId: string,
  answer: Partial<SyncedCall>,
): Call {
  return call.id === callId && !callHasEnded(call.status) ? { ...call, ...answer } : call;
}

export function withAnsweredCall(
  workspace: WorkspaceSnapshot,
  callId: string,
  answer: Partial<SyncedCall>,
): WorkspaceSnapshot {
  const calls = workspace.calls.map((call) => withAnswer(call, callId, answer));
  return { ...workspace, calls };
}
