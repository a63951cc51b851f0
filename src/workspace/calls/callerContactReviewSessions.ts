import { createClientPublication } from '@/state';

export type CallerContactReview = {
  /** As typed. */
  draft?: { name: string; number: string };
  saved?: { name: string; number: string; note: string };
  /** The owner wants a separate contact although the number is in use. */
  acceptNumberMatch: boolean;
  busy: boolean;
  /** A save ended without an answer. The review stays locked, so that it is not sent twice. */
  uncertain: boolean;
  deviceSaved: boolean;
  message: string;
};

type Patch = Partial<CallerContactReview>;

export type CallerContactReviewSession = {
  getSnapshot(): CallerContactReview;
  subscribe(listener: () => void): () => void;
  update(patch: Patch): void;
  /** Does nothing without a draft. */
  editDraft(draftPatch: Partial<NonNullable<Patch['draft']>>, patch?: Patch): void;
  canDiscard(): boolean;
  /** One operation at a time: while one runs, another is not started. */
  run(operation: () => Promise<Patch>, failure: Patch | ((error: unknown) => Patch)): Promise<void>;
};

export type CallReviewScope = { accountId: string; workspaceIdentity: string; contextKey: string };

export type CallerContactReviewSessions = {
  forCall(scope: CallReviewScope & { callId: string }): CallerContactReviewSession;
  /** Drops the idle sessions of the scope whose calls are gone. */
  retainCalls(scope: CallReviewScope, callIds: Pick<ReadonlySet<string>, 'has'>): void;
};

/** The review of a caller's suggested contact outlives the sheet that shows it. */
export function createCallerContactReviewSessions(): CallerContactReviewSessions {
  const scopes = new Map<string, Map<string, CallerContactReviewSession>>();

  function sessionsOf({ accountId, workspaceIdentity, contextKey }: CallReviewScope) {
    const key = JSON.stringify([accountId, workspaceIdentity, contextKey]);
    const sessions = scopes.get(key) ?? new Map<string, CallerContactReviewSession>();
    scopes.set(key, sessions);
    return sessions;
  }

  return {
    forCall({ callId, ...scope }) {
      const sessions = sessionsOf(scope);
      const session = sessions.get(callId) ?? createSession();
      sessions.set(callId, session);
      return session;
    },
    retainCalls(scope, callIds) {
      const sessions = sessionsOf(scope);
      for (const [callId, session] of sessions) {
        if (session.canDiscard() && !callIds.has(callId)) sessions.delete(callId);
      }
    },
  };
}

function createSession(): CallerContactReviewSession {
  const { getSnapshot, subscribe, publish } = createClientPublication<CallerContactReview>({
    acceptNumberMatch: false,
    busy: false,
    uncertain: false,
    deviceSaved: false,
    message: '',
  });
  const listeners = new Set<() => void>();
  const update = (patch: Patch) => publish({ ...getSnapshot(), ...patch });

  return {
    getSnapshot,
    update,
    subscribe(listener) {
      const unsubscribe = subscribe(listener);
      listeners.add(listener);
      return () => {
        unsubscribe();
        listeners.delete(listener);
      };
    },
    editDraft(draftPatch, patch) {
      const { draft } = getSnapshot();
      if (draft) update({ ...patch, draft: { ...draft, ...draftPatch } });
    },
    canDiscard: () => listeners.size === 0 && !Object.values(getSnapshot()).some(Boolean),
    async run(operation, failure) {
      if (getSnapshot().busy) return;
      update({ busy: true, message: '' });
      let outcome: Patch = {};
      try {
        outcome = await Promise.resolve().then(operation);
      } catch (error) {
        outcome = typeof failure === 'function' ? failure(error) : failure;
      } finally {
        update({ ...outcome, busy: false });
      }
    },
  };
}
