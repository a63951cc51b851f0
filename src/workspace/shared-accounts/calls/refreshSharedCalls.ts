import { isTerminalCallStatus, type WorkspaceSnapshot } from '@/domain';
import { getVoiceState, reconcileIncomingVoice } from '@/voice';
import { startForegroundReads } from '../source/foregroundReads';
import { busyAccounts, foreground, readSharedWorkspace } from '../source/sharedReads';
import { hangUpOwnLeg } from './ownLeg';
import { refreshSharedVoiceCall } from './refreshSharedVoiceCall';
import { matchesSharedWorkspace, sameSharedCall, type SharedActiveCall } from './sharedActiveCall';
import type { SharedCalls } from './sharedCalls';

const REFRESH_MS = 2000;

/** Reads the account of a shared call on this device, which need not be the one shown. Gives its stop. */
export function startSharedCallRefresh(calls: SharedCalls): () => void {
  return startForegroundReads({
    ...foreground,
    interval: REFRESH_MS,
    readNow: true,
    read: () => refreshSharedCalls(calls),
    busyFor() {
      const waits = [calls.active(), calls.retained()].flatMap((record) =>
        record ? busyAccounts.remaining(record.workspaceId) : [],
      );
      return waits.length > 0 ? Math.min(...waits) : 0;
    },
  });
}

export async function refreshSharedCalls(calls: SharedCalls): Promise<number | undefined> {
  await refreshRetainedSetup(calls).catch(() => {});
  const active = calls.active();
  const delay = await refreshDisplayedCall(calls, active);
  // One busy account must not hold up the other.
  const retained = calls.retained();
  return retained && !sameSharedCall(retained, active) ? undefined : delay;
}

/** A call that is still being placed, or whose end is in doubt, while it is not the one shown. */
export async function refreshRetainedSetup(calls: SharedCalls): Promise<void> {
  const record = calls.retained();
  if (!record || sameSharedCall(record, calls.active())) return;
  const isOwned = () => calls.sameScope(record.workspaceId) && calls.retained() === record;
  if (!isOwned() || busyAccounts.remaining(record.workspaceId) > 0) return;
  const answer = await read(record.workspaceId);
  if (isOwned() && reconcile(calls, record, answer)) await hangUpOwnLeg(record);
}

export async function refreshDisplayedCall(calls: SharedCalls, record: SharedActiveCall | null) {
  if (!record || busyAccounts.remaining(record.workspaceId) > 0) return undefined;
  const { outgoingSetup } = calls;
  const current = () => (calls.sameScope(record.workspaceId) ? calls.active() : null);
  return refreshSharedVoiceCall({
    current,
    getVoiceState,
    endVoice: () => hangUpOwnLeg(record),
    async load(workspaceId) {
      const answer = await read(workspaceId);
      if (sameSharedCall(current(), record)) {
        reconcile(calls, record, answer);
        // Somebody else may have answered, and the phone not have heard that it is to stop ringing.
        reconcileIncomingVoice(answer.calls, calls.surroundings().accountId);
      }
      // A call that was just created may not be listed yet. Where it is, that entry is found first.
      const isNew = outgoingSetup.holds(record.call.id);
      return isNew ? { ...answer, calls: [...answer.calls, record.call] } : answer;
    },
    set: (change) =>
      calls.setActive(
        (shown) => change(shown) ?? (shown && outgoingSetup.holds(shown.call.id) ? shown : null),
      ),
  });
}

function read(workspaceId: string): Promise<WorkspaceSnapshot> {
  return readSharedWorkspace(workspaceId).catch((error: unknown) => {
    busyAccounts.note(workspaceId, error);
    throw error;
  });
}

/** Tells the setup what the service says, and gives whether that is the end of the call. */
function reconcile(calls: SharedCalls, record: SharedActiveCall, answer: WorkspaceSnapshot) {
  if (!matchesSharedWorkspace(answer, record)) return false;
  calls.outgoingSetup.reconcileServerCalls(answer.calls);
  const call = answer.calls.find(({ id }) => id === record.call.id);
  const isOver = call !== undefined && isTerminalCallStatus(call.status);
  if (isOver) calls.clearEndNotice(record);
  return isOver;
}
