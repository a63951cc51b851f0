/*
 * Pairs a session, which decides what work may go on, with a view store that screens read. The
 * actions change the session and patch the view to match, and the hook subscribes to both the view
 * and the session's published intent.
 */
import { useState, useSyncExternalStore } from 'react';
import { createStore, patchStore, useStore, type Patch } from '@/state';
import type { SourcePhase } from '../../session/personalWorkspaceSource';
import type { ScreeningFailure } from './screeningFailure';
import { ScreeningSession, type ScreeningRecovery } from './screeningSession';

type ScreeningView = {
  snapshotError: ScreeningFailure | null;
  recovery: ScreeningRecovery | null;
  /** Why the last upload failed. */
  syncError: string | null;
  /** Whether that upload was to turn sharing on (or refresh it) or off. */
  failedDirection: boolean | null;
};

/**
 * Both fields go together, so a direction isn't left behind without its message.
 */
export const noUploadFailure = { syncError: null, failedDirection: null };

export type Screening = ReturnType<typeof createScreening>;
export type ScreeningState = ReturnType<typeof useScreeningState>;

/** The session, and what screens show of it. Its functions never change. */
export function useScreeningState() {
  // React keeps the first result, so later renders use the same session, and with it the same
  // upload queue.
  const [screening] = useState(createScreening);
  const { subscribe, getSnapshot } = screening.session.intents;
  const visibleIntent = useSyncExternalStore(subscribe, getSnapshot);
  return { ...screening, ...useStore(screening.view), visibleIntent };
}

export function createScreening() {
  const session = new ScreeningSession();
  const view = createStore<ScreeningView>({
    snapshotError: null,
    recovery: null,
    ...noUploadFailure,
  });
  const show = (patch: Patch<ScreeningView>) => patchStore(view, patch);

  return {
    session,
    view,
    show,

    showFailure(failure: ScreeningFailure): void {
      // Later reads are compared with the session's copy, so it has to be recorded as well as
      // shown.
      session.recordFailure(failure);
      show({ snapshotError: failure });
    },

    clearSuperseded(phase: SourcePhase): void {
      const cleared = session.clearSupersededFailure(phase);
      // Compared by identity: a different failure on screen stays there.
      if (cleared && view.get().snapshotError === cleared) show({ snapshotError: null });
    },

    resetAccount(): void {
      show(noUploadFailure);
      session.resetAccount();
    },
  };
}
