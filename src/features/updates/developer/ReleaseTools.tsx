/*
 * Shows the running channel and moves the app to a PR's preview channel or back to `main`. Both
 * buttons go through `open`, which asks for developer access, then switches, and puts the answer
 * or the failure in the status line.
 */
import { useEffect, useState } from 'react';
import { failureMessage } from '@/domain';
import { Button, OutlinedTextField, T } from '@/ui';
import { requireDeveloperAccess } from './developerAccess';
import {
  releasePreviewChannel,
  releasePreviewInfo,
  releasePreviewUnavailable,
} from './releaseChannel';
import { switchReleasePreview } from './switchReleasePreview';

export function ReleaseTools() {
  const [running, setRunning] = useState('Loading…');
  const [typed, setTyped] = useState('');
  const [result, setResult] = useState('A release change reloads the app.');
  const [busy, setBusy] = useState(false);
  // Read on mount only. A failed read becomes a word to show, so `Loading…` doesn't stay.
  useEffect(() => {
    void releasePreviewInfo()
      .then(
        ({ runningChannel }) => runningChannel,
        () => 'Unavailable',
      )
      .then(setRunning);
  }, []);

  // Null means that previews can be used; otherwise this is the reason, shown in place of
  // `result`.
  const unavailable = releasePreviewUnavailable();
  const disabled = busy || unavailable !== null;
  // Worked out from the typed text on each render. Without a channel only the preview button is
  // disabled, so the way back to main needs no number.
  const preview = releasePreviewChannel(typed);
  const open = async (channel: string | null) => {
    setBusy(true);
    // Switching waits inside `then`, so refused access never reaches it, and the one `catch` below
    // covers both steps.
    const switched = requireDeveloperAccess().then(() => switchReleasePreview(channel));
    setResult(
      await switched.catch((failure) => failureMessage(failure, 'Could not switch release.')),
    );
    setBusy(false);
  };
  return (
    <>
      <T variant="bodyMedium">{`Running channel: ${running}`}</T>
      <OutlinedTextField
        aria-label="Preview PR number"
        placeholder="PR number"
        keyboardType="number-pad"
        value={typed}
        onChangeText={setTyped}
      />
      <T variant="bodyMedium" color="labelSecondary" aria-live="polite">
        {unavailable ?? result}
      </T>
      <Button
        fill
        label={busy ? 'Checking release…' : 'Open PR preview'}
        disabled={disabled || !preview}
        onPress={() => open(preview)}
      />
      <Button
        fill
        secondary
        label="Return to main release"
        disabled={disabled}
        onPress={() => open('main')}
      />
    </>
  );
}
