/*
 * Builds the row of live call controls from the view and the screen's passing states. Each control
 * is first described as a look without behaviour, in a fixed order, and then all get an onPress
 * that reports their id to one handler. Hints double as reasons, so a control that has to wait can
 * say why.
 */
import { audioOutputAccessibleName } from '@/presentation';
import type { IconName } from '@/ui';
import type { CallView } from './callView';

export type LiveControlId = 'mute' | 'keypad' | 'audio' | 'recording' | 'assistant' | 'more';

export type LiveControl = {
  id: LiveControlId;
  label: string;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  active: boolean;
  disabled: boolean;
  /** Of the audio control: the icon of what the call is heard on. */
  route?: IconName;
  onPress(): void;
};

type Options = { keypad: boolean; dialing: boolean; introducing: boolean; recordingBusy: boolean };
/**
 * What a control shows; its press handler is added in one place at the end.
 */
type Look = Omit<LiveControl, 'onPress'>;

const assistantLabels = { add: 'Ask assistant', joining: 'Joining…', on: 'Assistant' };

export function liveControls(
  view: CallView,
  options: Options,
  press: (id: LiveControlId) => void,
): LiveControl[] {
  const { audio, assistant } = view;
  const wait = waitHint(options);
  // The view's own reason wins over the wait hint. Having either one disables the keypad and also
  // keeps it from showing as open.
  const noKeypad = view.keypadUnavailable ?? wait;
  const looks: Look[] = [
    muteControl(view, options),
    {
      id: 'keypad',
      label: 'Keypad',
      accessibilityHint: noKeypad,
      active: options.keypad && !noKeypad,
      disabled: noKeypad !== undefined,
    },
    {
      id: 'audio',
      label: audio.label,
      accessibilityLabel: audioOutputAccessibleName(audio.label),
      accessibilityHint: audio.hint,
      active: audio.active,
      disabled: audio.action === 'none',
      route: audio.icon,
    },
    recordingControl(view, options),
    {
      id: 'assistant',
      label: assistantLabels[assistant],
      accessibilityHint: wait,
      active: assistant === 'on',
      disabled: view.micClosed || options.dialing || assistant === 'joining',
    },
    { id: 'more', label: 'More', active: false, disabled: false },
  ];
  // A disabled control gets an onPress too, so the disabled flag has to be heeded where it is
  // rendered.
  return looks.map((look) => ({ ...look, onPress: () => press(look.id) }));
}

/**
 * Dialing is checked first, so if both states are set the hint speaks of connecting.
 */
function waitHint({ dialing, introducing }: Options): string | undefined {
  if (dialing) return 'Available once the call connects.';
  return introducing ? 'Available once the assistant has introduced you.' : undefined;
}

function muteControl({ muted, micClosed }: CallView, { introducing }: Options): Look {
  const label = muted ? 'Unmute' : 'Mute';
  if (!micClosed) {
    return { id: 'mute', label, accessibilityLabel: label, active: muted, disabled: false };
  }
  // A closed microphone shows as active and cannot be pressed, whatever muted says. The label
  // still follows muted, but the spoken name is "Mic closed".
  return {
    id: 'mute',
    label,
    accessibilityLabel: 'Mic closed',
    accessibilityHint: introducing
      ? 'Your microphone opens once the assistant has introduced you.'
      : 'Your microphone stays closed until you join.',
    active: true,
    disabled: true,
  };
}

function recordingControl({ recording }: CallView, { recordingBusy }: Options): Look {
  // The longer wording appears only when the recording has no transcript yet, as starting it then
  // brings both.
  const start = recording.transcript ? 'Record' : 'Record & transcribe';
  const label = recording.enabled ? 'Stop recording' : start;
  return {
    id: 'recording',
    label: recordingBusy ? 'Updating…' : label,
    accessibilityLabel: 'Recording',
    active: recording.enabled,
    disabled: !recording.canChange || recordingBusy,
  };
}
