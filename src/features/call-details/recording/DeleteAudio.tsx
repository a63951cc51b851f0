import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { LiveCallRecord } from '@/domain';
import { stopPlayback } from '@/features/playback';
import { haptics } from '@/platform/haptics';
import { callConnected } from '@/presentation';
import { useTokens } from '@/ui';
import { useVizezActions } from '@/workspace';
import { useAudioDeletionConfirm } from '../kit/confirmations';
import { ActionRow } from '../kit/sheetActions';
import { Note } from '../kit/sheetTexts';

export function DeleteAudio({ call }: { call: LiveCallRecord }) {
  const { status, deletion, playbackUrl } = call.recording ?? {};
  const deletable = callConnected(call) && (status === 'ready' || status === 'failed') && !deletion;
  return deletable ? <DeleteAudioRow callId={call.id} playbackUrl={playbackUrl} /> : null;
}

function DeleteAudioRow({ callId, playbackUrl }: { callId: string; playbackUrl?: string }) {
  const { colors, space } = useTokens();
  const { deleteCallAudio } = useVizezActions();
  const [state, setState] = useState<'idle' | 'deleting' | 'failed'>('idle');

  const { ask, dialog } = useAudioDeletionConfirm(async () => {
    if (playbackUrl) stopPlayback([playbackUrl]);
    setState('deleting');
    try {
      await deleteCallAudio(callId);
      haptics.confirm();
      setState('idle');
    } catch {
      haptics.reject();
      setState('failed');
    }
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
        label={state === 'deleting' ? 'Deleting audio…' : 'Delete audio'}
        accessibilityLabel="Delete audio"
        disabled={state === 'deleting'}
        onPress={ask}
      />
      {dialog}
      {state === 'failed' && (
        <Note alert>The audio could not be deleted. Try again when processing has finished.</Note>
      )}
    </View>
  );
}
