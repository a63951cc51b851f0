/*
 * Offers to bring a call here that is heard on another of the owner's devices. A press marks the
 * move as running, lets `beforeMove` do its work if given, and then asks the workspace for the
 * move; a failure ends up in a snackbar.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useDeviceId } from '@/api';
import { failureMessage } from '@/domain';
import { microphoneFix, observableOwnerCall, ownerHeard } from '@/features/call';
import type { PresentedCall } from '@/presentation';
import { showSnackbar } from '@/ui';
import { useVizezActions, useVizezState } from '@/workspace';
import { CardAction } from '../kit/sheetActions';

type MoveActionProps = {
  call: PresentedCall;
  /** Is handed the move, to run it when it has done its own work. */
  beforeMove?: (move: () => void) => void;
};

/** Takes a call over from another of the owner's devices, when this one is free for it. */
export function MoveAction({ call, beforeMove }: MoveActionProps) {
  const deviceId = useDeviceId();
  // A device that is already in a call can't take another.
  const free = useVizezState(({ connected, activeCall }) => connected && !activeCall);
  const { moveCallHere } = useVizezActions();
  const [moving, setMoving] = useState(false);
  const heard = ownerHeard(call);
  // An unknown own id counts as not elsewhere, so the button stays away until the two ids can be
  // compared.
  const elsewhere =
    heard?.kind === 'device' && deviceId !== undefined && deviceId !== heard.deviceId;
  if (!free || !elsewhere || !observableOwnerCall(call)) return null;

  async function move() {
    try {
      await moveCallHere(call.id);
    } catch (error) {
      const message = failureMessage(error, 'Could not move this call.');
      showSnackbar({ message, action: microphoneFix(error) });
    }
    // Reached after success and failure alike, since the catch doesn't rethrow.
    setMoving(false);
  }

  function press() {
    // Set before `beforeMove`, which may run the move later; the button is disabled for the time
    // between.
    setMoving(true);
    if (beforeMove) beforeMove(() => void move());
    else void move();
  }

  return (
    <View style={{ flexDirection: 'row' }}>
      <CardAction
        label={moving ? 'Moving…' : 'Move call here'}
        accessibilityLabel="Move call here"
        glyph="call"
        onceSeen
        disabled={moving}
        onPress={press}
      />
    </View>
  );
}
