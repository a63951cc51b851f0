/*
 * Draws a labelled call button and leaves the press to its caller.
 */
import { Button } from '@/ui';

export function AssistantCallButton({ onPress }: { onPress: () => void }) {
  return <Button label="Assistant call" glyph="call" onPress={onPress} />;
}
