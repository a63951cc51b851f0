import { useState } from 'react';
import { View } from 'react-native';
import { useDeviceId } from '@/api';
import { failureMessage } from '@/domain';
import { observedCaptionText, ownerAudioLabel } from '@/features/call';
import { CardAction } from '@/features/call-details';
import type { PresentedCall } from '@/presentation';
import { showSnackbar, T } from '@/ui';
import { useVizezActions, useVizezState } from '@/workspace';

/** A call that another device or the assistant is on: where it is, and its latest words. */
export function LiveCallObservation({ call }: { call: PresentedCall }) {
  const deviceId = useDeviceId();
  const free = useVizezState(({ connected, activeCall }) => connected && !activeCall);
  const { ownerAudio } = call;
  const elsewhere =
    ownerAudio?.kind === 'device' && deviceId !== undefined && deviceId !== ownerAudio.deviceId;
  return (
    <View style={{ gap: 8 }}>
      <T variant="bodySmall" color="labelSecondary">
        {ownerAudioLabel(call)}
      </T>
      {elsewhere && free && <MoveAction callId={call.id} />}
      <T variant="bodySmall" weight="600">
        Live captions
      </T>
      <T variant="bodyMedium" selectable>
        {observedCaptionText(call) || 'Waiting for speech…'}
      </T>
    </View>
  );
}

function MoveAction({ callId }: { callId: string }) {
  const { moveCallHere } = useVizezActions();
  const [moving, setMoving] = useState(false);
  async function move() {
    setMoving(true);
    try {
      await moveCallHere(callId);
    } catch (error) {
      showSnackbar({ message: failureMessage(error, 'Could not move this call.') });
    }
    setMoving(false);
  }
  return (
    <View style={{ flexDirection: 'row' }}>
      <CardAction
        label={moving ? 'Moving…' : 'Move call here'}
        accessibilityLabel="Move call here"
        glyph="call"
        onceSeen
        disabled={moving}
        onPress={() => void move()}
      />
    </View>
  );
}
