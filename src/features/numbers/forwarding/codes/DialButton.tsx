import { GlassProminentButton } from '@/ui';

/** The main way on wherever a code is to be dialed. */
export function DialButton({ onPress }: { onPress: () => void }) {
  return <GlassProminentButton label="Dial" glyph="dialpad" size={44} onPress={onPress} />;
}
