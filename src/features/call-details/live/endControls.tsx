/*
 * Holds the two ways to end a call from its details. One ends a call that the assistant is on,
 * after a question; the other ends at once a call whose audio isn't on this device. Both send
 * their failures through `useEndFailure`, which keeps quiet when the call turns out to be over.
 * Each component draws nothing when its case doesn't apply.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useDeviceId } from '@/api';
import { failureMessage, formatVizezNumber } from '@/domain';
import { END_NOT_CONFIRMED, memberHeard, useDisconnectedCallEnd } from '@/features/call';
import { haptics } from '@/platform/haptics';
import {
  assistantOnCall,
  callHasEnded,
  isHeardElsewhere,
  type PresentedCall,
} from '@/presentation';
import { useOneAtATime } from '@/state';
import {
  useErrorReport,
  useVizezActions,
  useVizezShallow,
  useVizezState,
  useVizezStore,
} from '@/workspace';
import { useCallEndConfirm } from '../kit/confirmations';
import { ActionRow } from '../kit/sheetActions';
import { Note } from '../kit/sheetTexts';

/** Ends a call that the assistant is on, once the owner has confirmed it. */
export function EndAssistantCall({ call }: { call: PresentedCall }) {
  const connected = useVizezState((vizez) => vizez.connected);
  const { endAssistantCall } = useVizezActions();
  const { busy, run } = useOneAtATime();
  const [error, setError] = useState<string>();
  const fail = useEndFailure(call.id, setError);

  // Handles its own failure, so the promise given to `run` resolves either way and `busy` ends
  // with it.
  async function end() {
    setError(undefined);
    try {
      await endAssistantCall(call.id);
    } catch (failure) {
      fail(failureMessage(failure, END_NOT_CONFIRMED));
    }
  }

  // A name of blanks falls back to the destination, and an empty result to 'Caller', so that the
  // question has someone to name.
  const name = formatVizezNumber(call.name.trim() || call.destination) || 'Caller';
  // The question comes first and `run` only after the yes, so `busy` covers the request and not
  // the time spent deciding.
  const { ask, dialog } = useCallEndConfirm(name, memberHeard(call), () => run(end));
  if (!connected || !assistantOnCall(call)) return null;
  return (
    <View>
      <ActionRow
        glyph="call_end"
        destructive
        label={endLabel(busy)}
        disabled={busy}
        onPress={ask}
      />
      {dialog}
      {error && <Note alert>{error}</Note>}
    </View>
  );
}

/** Ends a call that goes on without this device's audio. */
export function DisconnectedCallEnd({ call }: { call: PresentedCall }) {
  const phone = useVizezShallow(({ connected, logicalEndTarget }) => ({
    connected,
    logicalEndTarget,
  }));
  const { endLogicalCall } = useVizezActions();
  // Without a `show`, the failure goes to `useErrorReport` alone; the note below draws the error
  // that `ending` holds.
  const fail = useEndFailure(call.id);
  const ending = useDisconnectedCallEnd(call, { ...phone, endLogicalCall }, fail);
  const deviceId = useDeviceId();
  // An owner who has moved the call talks on over there.
  if (!ending || isHeardElsewhere(call, deviceId)) return null;
  return (
    <View>
      <Note>
        {call.status === 'awaiting-client'
          ? 'No phone has joined this call, so nobody is being called.'
          : 'Audio disconnected on this device. The call is still live.'}
      </Note>
      <ActionRow
        glyph="call_end"
        destructive
        label={endLabel(ending.pending)}
        accessibilityLabel="End call"
        onceSeen
        disabled={ending.pending}
        onPress={ending.end}
      />
      {ending.error && <Note alert>{ending.error}</Note>}
    </View>
  );
}

/** Tells of an End that failed, unless the call is over all the same: then only its answer was lost. */
function useEndFailure(callId: string, show?: (sentence?: string) => void) {
  const phone = useVizezStore();
  const report = useErrorReport(show);
  return (sentence: string) => {
    // Read from the store when the failure arrives, as the call may have ended since the last
    // render. A call that is no longer in the list is still reported, because nothing shows that
    // it ended.
    const call = phone.get().calls.find(({ id }) => id === callId);
    if (call && callHasEnded(call.status)) return;
    haptics.reject();
    report(sentence, 'Your call may still be live.');
  };
}

const endLabel = (ending: boolean) => (ending ? 'Ending call…' : 'End call');
