import { Button } from '@/ui';
import { microphoneSettings } from './microphoneSettings';

/** Stands beside the sentence that says why it is needed. */
export function MicrophoneSettingsButton({ reason }: { reason: string | null | undefined }) {
  const { action, onPress } = microphoneSettings;
  return (
    <Button secondary label={action} accessibilityLabel={`${reason} ${action}`} onPress={onPress} />
  );
}
