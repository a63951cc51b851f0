import type { SharedWorkspaces } from '@/data';
import { isProvisionalVoiceCall, type ActiveCall } from '@/native';
import { createStore, fieldSetter, shareStructure, type Update } from '@/state';
import { createOutgoingCallSetup, type SetupAttempt, voiceAccountId } from '@/voice';
import { isFormWritten } from '../../navigation/callReturnPreservesForm';
import { finishSavesBeforeMove } from '../../settings/unfinishedSaves';
import { sameSharedCall, type SharedActiveCall } from './sharedActiveCall';

/** The rest of the phone, as it is now. */
export type Surroundings = {
  groups: Pick<SharedWorkspaces, 'directory' | 'selectedId' | 'select'>;
  /** The personal account, whose voice session carries every call of this device. */
  accountId: string;
  personalCall: ActiveCall | null;
};

type EndNotice = {
  text: string;
  /** The call whose confirmed end takes the notice away. */
  about?: SharedActiveCall;
  /** What this device's leg said of its end. The personal phone, which follows it too, may tell the same. */
  ofLeg?: true;
};

export type SharedCalls = ReturnType<typeof createSharedCalls>;

/** The one shared call on this device, whichever account is shown. It lives as long as the phone. */
export function createSharedCalls(surroundings: () => Surroundings) {
  const store = createStore<{ active: SharedActiveCall | null; notice: EndNotice | null }>({
    active: null,
    notice: null,
  });
  const setCall = fieldSetter(store, 'active');
  const setNotice = fieldSetter(store, 'notice');
  const outgoingSetup = createOutgoingCallSetup();
  let placing: { record: SharedActiveCall; attempt: SetupAttempt } | undefined;

  /** The signed-in person is the same, and is still in that account. */
  const sameScope = (workspaceId: string) =>
    voiceAccountId.current === surroundings().accountId &&
    surroundings().groups.directory.workspaces.some(({ id }) => id === workspaceId);

  return {
    store,
    surroundings,
    outgoingSetup,
    sameScope,
    assertScope(workspaceId: string): void {
      if (!sameScope(workspaceId)) throw new Error('Your account changed.');
    },

    active: () => store.get().active,
    setActive(update: Update<SharedActiveCall | null>): void {
      setCall((shown) => {
        const next = typeof update === 'function' ? update(shown) : update;
        const isNew = next?.call.id !== shown?.call.id;
        return shareStructure(shown, next && isNew ? withLegKey(next, surroundings()) : next);
      });
    },
    /**
     * Selecting the account that is shown would read it afresh, and stop what is under way in it. Nor
     * does an answered call take a half-written form away: it can be handled from every account.
     */
    async showAccountOf(record: SharedActiveCall): Promise<void> {
      const isDue = () =>
        surroundings().groups.selectedId !== record.workspaceId && !isFormWritten();
      if (!isDue()) return;
      await finishSavesBeforeMove();
      if (!sameSharedCall(store.get().active, record) || !isDue()) return;
      surroundings().groups.select(record.workspaceId, 'answered');
    },

    retain(record: SharedActiveCall, attempt: SetupAttempt): void {
      placing = { record, attempt };
    },
    /** The call that is being placed, or else whose end is in doubt, also while another is shown. */
    retained: () => (placing?.attempt.isCurrent() ? placing.record : store.get().notice?.about),

    showEndNotice: (text: string, about?: SharedActiveCall) => setNotice({ text, about }),
    showLegError: (text: string) => setNotice({ text, ofLeg: true }),
    clearEndNotice(ended: SharedActiveCall): void {
      if (sameSharedCall(store.get().notice?.about, ended)) setNotice(null);
    },
    dismissEndNotice: () => setNotice(null),
  };
}

/** The personal phone shows a leg before it is known whose it is; the call's screen then stays. */
function withLegKey(record: SharedActiveCall, { personalCall }: Surroundings): SharedActiveCall {
  if (!personalCall?.voiceKey || !isProvisionalVoiceCall(personalCall)) return record;
  return { ...record, call: { ...record.call, voiceKey: personalCall.voiceKey } };
}
