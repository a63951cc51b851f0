import { failureMessage, type LiveCallRecord } from '@/domain';
import { legIsOver, type VoiceState } from '@/native';
import { callOfLegHasEnded } from './callOfLeg';

/** A text to show, or one to take away if it is still the one shown. */
export type NoticeChange = { raise?: string; withdraw?: string };

export type CallErrorNotice = {
  observe(state: VoiceState): NoticeChange;
  /** This device has had the end of the call confirmed. */
  confirmEnd(call: Pick<LiveCallRecord, 'id' | 'clientSid'>): NoticeChange;
  reconcileCalls(calls: readonly LiveCallRecord[]): NoticeChange;
};

type CallError = { text: string; callId: string | undefined };

/** The phone keeps its last error, which the app's next view must not tell once more. */
let lastError: string | undefined;

/** Shows each error of the phone once, but not its doubts about a call that is known to be over. */
export function createCallErrorNotice(): CallErrorNotice {
  const confirmedEnds = new Set<string>();
  let syncedCalls: readonly LiveCallRecord[] = [];
  let lastCallId: string | undefined;
  let shown: CallError | undefined;

  const isStale = ({ text, callId }: CallError) =>
    text.includes('could not confirm the call action') &&
    callId !== undefined &&
    (confirmedEnds.has(callId) || callOfLegHasEnded(syncedCalls, callId));

  function withdrawIf(applies: (error: CallError) => boolean): NoticeChange {
    if (!shown || !applies(shown)) return {};
    const { text } = shown;
    shown = undefined;
    return { withdraw: text };
  }

  return {
    observe({ sid, error, status }) {
      if (sid) lastCallId = sid;
      const isNew = error && error !== lastError;
      lastError = error;
      if (!isNew) return withdrawIf(({ callId }) => !legIsOver(status) && !!sid && sid !== callId);
      const raised = { text: failureMessage({ message: error }, error), callId: lastCallId };
      if (isStale(raised)) return withdrawIf(isStale);
      shown = raised;
      return { raise: raised.text };
    },
    confirmEnd({ id, clientSid }) {
      confirmedEnds.add(id).add(clientSid ?? id);
      return withdrawIf(isStale);
    },
    reconcileCalls(calls) {
      syncedCalls = calls;
      return withdrawIf(isStale);
    },
  };
}

/** A lost connection is told by the dropped call itself, and needs no banner. */
export function callErrorBanner(
  change: NoticeChange,
  drop: { lostConnection: boolean } | undefined,
): string | undefined {
  return drop?.lostConnection ? undefined : change.raise;
}
