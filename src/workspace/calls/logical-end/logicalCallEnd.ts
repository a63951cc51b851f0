/*
 * Keeps track of one call that this device has left but the service still holds as live, and sends
 * the requests that end it or a call of the assistant's. Phone updates, voice states and
 * activation each lead to observe, which folds them into one watch and publishes the resulting
 * target to subscribers. Both kinds of end share a single pending slot, recheck their call after
 * each wait, and refresh the phone when they finish. Nothing is offered or sent unless the
 * controller is activated and the given phone belongs to its scope.
 */
import { request } from '@/api';
import { scopedPath } from '@/data';
import type { SyncedCall } from '@/domain';
import { legIsOver, type VoiceState } from '@/native';
import { callHasEnded } from '@/presentation';
import { createClientPublication } from '@/state';
import { observeOperation } from '@/telemetry';
import { getVoiceState, subscribeVoiceState } from '@/voice';
import type { LogicalCallEnd, PersonalVizez } from '../../phone/vizezModel';
import {
  afterCalls,
  afterVoiceState,
  liveCallOf,
  withUnjoined,
  type EndTarget,
  type TargetWatch,
} from './endTarget';

export type LogicalEndPhone = Pick<
  PersonalVizez,
  | 'workspaceIdentity'
  | 'workspaceActivation'
  | 'connected'
  | 'dataProvenance'
  | 'activeCallParticipantId'
  | 'refresh'
> & {
  account: { id: string };
  calls: readonly SyncedCall[];
  activeCall: { id: string } | null;
  activeCallOwner: { accountId?: string } | undefined;
};

export type LogicalEndScope = Pick<PersonalVizez, 'workspaceIdentity' | 'workspaceActivation'> & {
  accountId: string;
  /** Both are absent for the personal account. */
  workspaceId?: string;
  membershipId?: string;
  authorized: boolean;
};

const END_PATH = '/v1/calls/end';

/** Ends, at the service, calls that this device is not on: one whose leg it lost, or the assistant's. */
export function createLogicalCallEndController(scope: LogicalEndScope) {
  const path = scope.workspaceId ? scopedPath(scope.workspaceId, END_PATH) : END_PATH;
  // Holds the ids whose request was begun and has not succeeded. A failure leaves the id here,
  // which makes the next try refresh before it checks the call.
  const unsettledAssistantEnds = new Set<string>();
  let given: LogicalEndPhone | undefined;
  let activated = false;
  let voice: VoiceState | undefined;
  let watch: TargetWatch = {};
  let offered: EndTarget | undefined;
  let ending = false;

  const { publish, ...publication } = createClientPublication<LogicalCallEnd>({
    logicalEndTarget: null,
    // With no entry, validation fails, so this first function rejects whatever id it gets until
    // observe publishes one bound to a target.
    endLogicalCall: (callId) => endLogicalCall(undefined, callId),
    endAssistantCall,
  });

  // Reads and checks go through this, so deactivation or a phone of another account counts as
  // having no phone. A pending end then fails its next validation.
  const currentPhone = () => (activated && given && isOfScope(given, scope) ? given : undefined);
  const refresh = async () => void (await currentPhone()?.refresh());
  const syncedCall = (id: string) => currentPhone()?.calls.find((call) => call.id === id);

  function observe(): void {
    const phone = currentPhone();
    if (phone) watch = afterCalls(watch, phone.calls);
    if (phone && voice) watch = afterVoiceState(watch, voice, () => ownActiveCall(phone, scope));
    // In a shared account it may be another member's.
    if (phone && voice && legIsOver(voice.status) && !scope.workspaceId)
      watch = withUnjoined(watch, phone.calls);

    // A target that is not yet retired stays in the watch but is not published.
    const entry = phone && watch.target?.retired ? watch.target : undefined;
    const logicalEndTarget = (phone && entry && liveCallOf(entry, phone.calls)) ?? null;
    const last = publication.getSnapshot();
    // Without this return, each voice state or phone update would publish again even though
    // nothing shown had changed.
    if (entry === offered && logicalEndTarget === last.logicalEndTarget) return;
    // The function is bound to its entry, not just to a call id. One kept from an earlier target
    // is refused by validate, even if the same id has become a target again.
    const end: LogicalCallEnd['endLogicalCall'] =
      entry === offered ? last.endLogicalCall : (callId) => endLogicalCall(entry, callId);
    offered = entry;
    publish({ logicalEndTarget, endLogicalCall: end, endAssistantCall });
  }

  // The comparison matters because this runs after waits: a target that has meanwhile taken the
  // entry's place must stay. What was consumed is carried over.
  function drop(entry: EndTarget | undefined): void {
    if (watch.target !== entry) return;
    watch = { consumed: watch.consumed };
    observe();
  }

  // A second end is rejected, not queued. The slot is freed before the refresh, but the caller
  // waits for the refresh too, and a failed refresh is swallowed so that it can't hide how the end
  // itself went.
  async function oneAtATime(end: () => Promise<void>): Promise<void> {
    if (ending) throw new Error("This call's End is already pending.");
    ending = true;
    try {
      await end();
    } finally {
      ending = false;
      await refresh().catch(() => {});
    }
  }

  async function endLogicalCall(entry: EndTarget | undefined, id: string): Promise<void> {
    function validate() {
      const phone = currentPhone();
      const isTarget = entry?.retired && entry === watch.target && entry.call.id === id;
      if (!phone || !isTarget || !liveCallOf(entry, phone.calls))
        throw new Error('This call is no longer available to end.');
    }
    validate();
    await oneAtATime(async () => {
      // Asked before `validate`: reading a new leg takes the target away, for a reason worth naming.
      if (!legIsOver((await getVoiceState()).status)) {
        drop(entry);
        throw new Error('Another call replaced this call on your device.');
      }
      // The voice state was awaited, so the target may have changed since the first check. The
      // request gets the same check.
      validate();
      await request(path, { id }, undefined, validate);
      drop(entry);
    });
  }

  // The call is captured once, and each later check compares the latest synced call with that
  // capture. If mediaGeneration was 3 at the press and 4 after the refresh, the end is refused,
  // not sent for a call the owner had not seen.
  async function endAssistantCall(id: string): Promise<void> {
    const before = syncedCall(id);
    const validate = () => assistantEndRequest(before, syncedCall(id));
    const body = validate();
    await oneAtATime(async () => {
      // The end that failed may have arrived, and the owner may have joined since.
      if (unsettledAssistantEnds.has(id)) await refresh();
      validate();
      unsettledAssistantEnds.add(id);
      await observeOperation('end_call', () => request(path, body, undefined, validate));
      unsettledAssistantEnds.delete(id);
    });
  }

  function setActivated(on: boolean): void {
    activated = on;
    observe();
  }

  // Deactivating publishes an empty target but leaves the watch and the last voice state in place.
  return {
    ...publication,
    activate() {
      setActivated(true);
      return () => setActivated(false);
    },
    update(phone: LogicalEndPhone) {
      given = phone;
      observe();
    },
    connect: () =>
      subscribeVoiceState((state) => {
        voice = state;
        observe();
      }),
  };
}

function isOfScope(phone: LogicalEndPhone, scope: LogicalEndScope): boolean {
  return (
    scope.authorized &&
    phone.account.id === scope.accountId &&
    phone.workspaceIdentity === scope.workspaceIdentity &&
    phone.workspaceActivation === scope.workspaceActivation &&
    phone.connected &&
    phone.dataProvenance === 'network' &&
    scope.workspaceActivation.isCurrent()
  );
}

/**
 * In a workspace both the owning account and the participant must match. The synced record is
 * returned, so an active call that has not reached the list gives undefined.
 */
function ownActiveCall(phone: LogicalEndPhone, { workspaceId, membershipId }: LogicalEndScope) {
  const { activeCall, activeCallOwner, activeCallParticipantId } = phone;
  const isOwn =
    !workspaceId ||
    (activeCallOwner?.accountId === workspaceId && activeCallParticipantId === membershipId);
  return activeCall && isOwn ? phone.calls.find(({ id }) => id === activeCall.id) : undefined;
}

/** The service ends the call only while it is as the owner saw it. Throws when it is known not to be. */
function assistantEndRequest(before: SyncedCall | undefined, now: SyncedCall | undefined) {
  const isUnchanged =
    before &&
    now &&
    !callHasEnded(now.status) &&
    now.mediaGeneration === before.mediaGeneration &&
    now.participation === before.participation &&
    now.assistantJoined === true &&
    now.assistantStatus === 'active';
  if (!isUnchanged) throw new Error('This assistant call is no longer available to end.');
  return {
    id: before.id,
    mediaGeneration: before.mediaGeneration,
    expectedAssistant: {
      joined: before.assistantJoined,
      status: before.assistantStatus,
      participation: before.participation ?? null,
    },
  };
}
