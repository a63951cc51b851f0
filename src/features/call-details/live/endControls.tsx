import { View } from 'react-native';
import { failureMessage, formatVizezNumber } from '@/domain';
import { END_NOT_CONFIRMED, useDisconnectedCallEnd } from '@/features/call';
import { haptics } from '@/platform/haptics';
import { assistantOnCall, type PresentedCall } from '@/presentation';
import { useOneAtATime } from '@/state';
import {
  useErrorReport,
  usePageError,
  useVizezActions,
  useVizezShallow,
  useVizezState,
} from '@/workspace';
import { useCallEndConfirm } from '../kit/confirmations';
import { ActionRow } from '../kit/sheetActions';
import { Note } from '../kit/sheetTexts';

/** Ends a call that the assistant is on, once the owner has confirmed it. */
export function EndAssistantCall({ call }: { call: PresentedCall }) {
  const connected = useVizezState((vizez) => vizez.connected);
  const { endAssistantCall } = useVizezActions();
  const { busy, run } = useOneAtATime();
  const [error, setError] = usePageError();

  async function end() {
    setError(undefined);
    try {
      await endAssistantCall(call.id);
    } catch (failure) {
      haptics.reject();
      setError(failureMessage(failure, END_NOT_CONFIRMED));
    }
  }

  const name = formatVizezNumber(call.name.trim() || call.destination) || 'Caller';
  const { ask, dialog } = useCallEndConfirm(name, () => run(end));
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
  const reportElsewhere = useErrorReport();
  const ending = useDisconnectedCallEnd(call, { ...phone, endLogicalCall }, (sentence) => {
    haptics.reject();
    reportElsewhere(sentence);
  });
  if (!ending) return null;
  return (
    <View>
      <Note>Audio disconnected on this device. The call is still live.</Note>
      <ActionRow
        glyph="call_end"
        destructive
        label={endLabel(ending.pending)}
        accessibilityLabel="End call"
        disabled={ending.pending}
        onPress={ending.end}
      />
      {ending.error && <Note alert>{ending.error}</Note>}
    </View>
  );
}

const endLabel = (ending: boolean) => (ending ? 'Ending call…' : 'End call');
