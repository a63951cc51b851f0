/*
 * Renders the recording switch for the call being drafted. The capture settings come from the
 * shared dial state, while changes go out through whichever actions the caller supplies: its own
 * for a draft, or those of the surrounding pad scope.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { CaptureToggle } from '@/ui';
import type { CallChoices } from '../dial/callChoices';
import { useDialActions } from '../dial/DialPadScope';
import { useCallCapture } from '../dial/dialState';

type ChoiceProps = { capture: boolean; recordAudio: boolean; onChange(on: boolean): void };

/**
 * Memoized on two booleans and the callback, so a render of the parent that leaves these three
 * unchanged doesn't redraw the switch.
 */
const CallRecordingChoice = memo(function CallRecordingChoice(choice: ChoiceProps) {
  return (
    <View style={{ marginTop: 8, marginBottom: 4 }}>
      <CaptureToggle
        label={choice.capture ? 'Record this call' : 'Record and transcribe'}
        value={choice.recordAudio}
        onChange={choice.onChange}
      />
    </View>
  );
});

/** The switch for the call that is being drafted. */
export function RecordingChoice({ actions }: { actions: CallChoices }) {
  return <CallRecordingChoice {...useCallCapture()} onChange={actions.setRecordAudio} />;
}

/** The same, on a pad. */
export function CallRecordingToggle() {
  return <RecordingChoice actions={useDialActions()} />;
}
