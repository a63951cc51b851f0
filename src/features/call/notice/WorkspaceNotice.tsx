/*
 * Draws the workspace's notice as an alert that is read out at once, or in its place the state of
 * a system call that is still to be ended. The ordinary notice can be dismissed, and offers the
 * settings when it is about the microphone. The cleanup has no close button: it goes when the
 * model's cleanup state does, and after a failure it offers another try.
 */
import { useState } from 'react';
import { LiveView } from '@/platform/liveView';
import { Button, DynamicText, IconButton, useTheme, useTokens } from '@/ui';
import {
  useVizezActions,
  useVizezState,
  useWorkspaceActions,
  useWorkspaceSelector,
} from '@/workspace';
import { restOfRow } from '../boxes';
import { MicrophoneSettingsButton } from './MicrophoneSettingsButton';

/** The workspace's one notice. A call that Android has kept goes before any other. */
export function WorkspaceNotice() {
  const { s } = useTheme();
  const ink = useTokens().colors.onYouSoft;
  const cleanup = useVizezState((vizez) => vizez.systemCallCleanup);
  const notice = useWorkspaceSelector((workspace) => workspace.visibleNotice);
  // The notice is known by its text: it is the microphone's when it equals the stored refusal.
  const ofMicrophone = useWorkspaceSelector((workspace) => notice === workspace.microphoneRefusal);
  const { dismissNotice } = useWorkspaceActions();
  // Comes after the hooks above, which must run whichever of the two is drawn.
  if (cleanup) return <SystemCallCleanup failed={cleanup === 'failed'} ink={ink} />;
  return (
    <LiveView role="alert" aria-live="assertive" style={s.notice}>
      <DynamicText style={[s.body, restOfRow, { color: ink }]}>{notice}</DynamicText>
      {ofMicrophone && <MicrophoneSettingsButton reason={notice} onLeave={dismissNotice} />}
      <IconButton label="Dismiss notice" icon="close" onPress={() => dismissNotice()} />
    </LiveView>
  );
}

export function SystemCallCleanup({ failed, ink }: { failed: boolean; ink: string }) {
  const { s } = useTheme();
  const busy = useWorkspaceSelector((workspace) => workspace.busy);
  const { setBusy, setNotice } = useWorkspaceActions();
  const { retrySystemCallEnd, clearError } = useVizezActions();
  // Local to this alert, so it tells of a failed press here, while `failed` tells of the cleanup
  // itself.
  const [retryFailed, setRetryFailed] = useState(false);

  // The notice and the error are cleared after the retry has worked; a failure skips both and
  // shows the second sentence. The catch swallows the failure, so `busy` is released either way,
  // and until then the button is disabled.
  async function retry() {
    setBusy(true);
    setRetryFailed(false);
    try {
      await retrySystemCallEnd();
      setNotice(null);
      clearError();
    } catch {
      setRetryFailed(true);
    }
    setBusy(false);
  }

  const text = [s.body, { color: ink }];
  return (
    <LiveView
      role="alert"
      aria-live="assertive"
      style={[s.notice, { flexDirection: 'column', alignItems: 'stretch', paddingRight: 14 }]}
    >
      <DynamicText style={text}>
        {failed ? "Android didn't end the call. End it here." : 'Ending the call on this phone…'}
      </DynamicText>
      {failed && retryFailed && (
        <DynamicText style={text}>Couldn't end the call. Try again.</DynamicText>
      )}
      {failed && <Button secondary label="End call" disabled={busy} onPress={retry} />}
    </LiveView>
  );
}
