import type { Dispatch, SetStateAction } from 'react';
import { isTerminalCallStatus, type LiveCallRecord } from '@/domain';
import { UNCONFIRMED_CALL_END_MESSAGE } from '@/voice';

export type SetNotice = Dispatch<SetStateAction<string | null>>;

type KnownCall = Pick<LiveCallRecord, 'id' | 'status'>;

export type ServiceNotices = {
  /** Forgets everything; the slot keeps what it shows. */
  reset(): void;
  connectionLost(text: string): void;
  networkReached(): void;
  callEndUnconfirmed(callId: string): void;
  callEndConfirmed(callId: string): void;
  reconcileCalls(calls: readonly KnownCall[]): void;
  /** Told with every read, but not shown again once the owner has dismissed it. */
  serviceIssue(text: string | null | undefined): void;
  /** Makes room for what is told next. An issue that the owner hasn't closed stays, or comes back. */
  clear(): void;
  /** The owner has closed this text. */
  dismiss(seen: string | null): void;
};

/**
 * Decides what the one notice slot says: a call that may still be connected comes before a lost
 * connection, and that before the service's own issue. Texts of other writers are never cleared.
 */
export function createServiceNotices(setError: SetNotice, setCallError: SetNotice): ServiceNotices {
  let issue: string | null = null;
  let dismissedIssue: string | null = null;
  let lost: string | null = null;
  let unconfirmedCallId: string | null = null;
  let syncedCalls: readonly KnownCall[] = [];

  const replace = (text: string | null, next: string | null) =>
    setError((shown) => (shown === text ? next : shown));

  const unseenIssue = () => (issue === dismissedIssue ? null : issue);

  const hasEnded = (callId: string) =>
    syncedCalls.some((call) => call.id === callId && isTerminalCallStatus(call.status));

  function callEndConfirmed(callId: string) {
    if (callId !== unconfirmedCallId) return;
    unconfirmedCallId = null;
    replace(UNCONFIRMED_CALL_END_MESSAGE, lost ?? unseenIssue());
  }

  return {
    reset() {
      issue = dismissedIssue = lost = unconfirmedCallId = null;
      syncedCalls = [];
    },
    connectionLost(text) {
      lost = text;
      if (!unconfirmedCallId) setError(text);
    },
    networkReached() {
      if (lost) replace(lost, null);
      lost = null;
    },
    callEndUnconfirmed(callId) {
      if (hasEnded(callId)) return;
      unconfirmedCallId = callId;
      setCallError(UNCONFIRMED_CALL_END_MESSAGE);
    },
    callEndConfirmed,
    reconcileCalls(calls) {
      syncedCalls = calls;
      if (unconfirmedCallId && hasEnded(unconfirmedCallId)) callEndConfirmed(unconfirmedCallId);
    },
    serviceIssue(text) {
      const previous = issue;
      issue = text || null;
      if (issue !== dismissedIssue) dismissedIssue = null;
      if (unconfirmedCallId || (!previous && !issue)) return;
      const next = unseenIssue();
      setError((shown) => (!shown || shown === previous ? next : shown));
    },
    clear: () => setError(unconfirmedCallId ? null : unseenIssue()),
    dismiss(seen) {
      if (seen === issue) dismissedIssue = issue;
      setError(null);
    },
  };
}
