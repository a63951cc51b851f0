import { View } from 'react-native';
import { observedCaptionText, ownerAudioLabel } from '@/features/call';
import { MoveAction } from '@/features/call-details';
import type { PresentedCall } from '@/presentation';
import { T } from '@/ui';

/** A call that another device or the assistant is on: where it is, and its latest words. */
export function LiveCallObservation({ call }: { call: PresentedCall }) {
  return (
    <View style={{ gap: 8 }}>
      <T variant="bodySmall" color="labelSecondary">
        {ownerAudioLabel(call)}
      </T>
      <MoveAction call={call} />
      <T variant="bodySmall" weight="600">
        Live captions
      </T>
      <T variant="bodyMedium" selectable>
        {observedCaptionText(call) || 'Waiting for speech…'}
      </T>
    </View>
  );
}
