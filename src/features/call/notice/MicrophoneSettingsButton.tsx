import { Button } from '@/ui';
import { microphoneSettings } from './microphoneSettings';

type MicrophoneSettingsButtonProps = {
  reason: string | null | undefined;
  /** The owner goes to the settings. */
  onLeave?(): void;
};

/** Stands beside the sentence that says why it is needed. */
export function MicrophoneSettingsButton({ reason, onLeave }: MicrophoneSettingsButtonProps) {
  const { action, onPress } = microphoneSettings;
  return (
    <Button
      secondary
      label={action}
      accessibilityLabel={`${reason} ${action}`}
      onPress={() => {
        onLeave?.();
        onPress();
      }}
    />
  );
}
