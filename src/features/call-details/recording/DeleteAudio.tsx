/*
 * Offers to delete a call's audio and carries the deletion through. `DeleteAudio` decides from the
 * call alone whether there is a row, so the hooks and state of `DeleteAudioRow` exist only while
 * deletion is possible. A press merely asks; the work sits in the callback handed to the
 * confirmation hook.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { LiveCallRecord } from '@/domain';
import { stopPlayback } from '@/features/playback';
import { haptics } from '@/platform/haptics';
import { callConnected } from '@/presentation';
import { useTokens } from '@/ui';
import { usePageError, useVizezActions } from '@/workspace';
import { useAudioDeletionConfirm } from '../kit/confirmations';
import { ActionRow } from '../kit/sheetActions';
import { Note } from '../kit/sheetTexts';

const notDeleted = 'The audio could not be deleted. Try again when processing has finished.';

export function DeleteAudio({ call }: { call: LiveCallRecord }) {
  const { status, deletion, playbackUrl } = call.recording ?? {};
  // A `failed` recording qualifies as well as a `ready` one, while any `deletion` value hides the
  // row. Without a recording `status` is undefined, which hides it too.
  const deletable = callConnected(call) && (status === 'ready' || status === 'failed') && !deletion;
  return deletable ? <DeleteAudioRow callId={call.id} playbackUrl={playbackUrl} /> : null;
}

function DeleteAudioRow({ callId, playbackUrl }: { callId: string; playbackUrl?: string }) {
  const { colors, space } = useTokens();
  const { deleteCallAudio } = useVizezActions();
  const [deleting, setDeleting] = useState(false);
  const [error, setError] = usePageError();

  const { ask, dialog } = useAudioDeletionConfirm(async () => {
    // Stopped before the request, so the audio isn't still playing while it is deleted.
    if (playbackUrl) stopPlayback([playbackUrl]);
    setDeleting(true);
    setError(undefined);
    try {
      await deleteCallAudio(callId);
      haptics.confirm();
    } catch {
      haptics.reject();
      setError(notDeleted);
    }
    // Success and failure both arrive here, since the catch keeps the error. Otherwise the row
    // would stay disabled.
    setDeleting(false);
  });

  return (
    <View
      style={{
        borderTopWidth: StyleSheet.hairlineWidth,
        borderTopColor: colors.separator,
        paddingTop: space.sm,
      }}
    >
      <ActionRow
        glyph="delete"
        destructive
        label={deleting ? 'Deleting audio…' : 'Delete audio'}
        accessibilityLabel="Delete audio"
        disabled={deleting}
        onPress={ask}
      />
      {dialog}
      {error && <Note alert>{error}</Note>}
    </View>
  );
}
