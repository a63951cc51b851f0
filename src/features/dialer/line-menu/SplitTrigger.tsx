/*
 * Draws the keypad's line button as two halves with a narrow gap, the wide one showing the
 * selected line and the other an arrow. Whether the menu is open is the parent's state, passed in,
 * and a press on either half goes to the same callback.
 */
import { View } from 'react-native';
import {
  actionHeight,
  buttonColors,
  MaterialButton,
  sidedShape,
  useDisplayScale,
  useTokens,
} from '@/ui';
import { useCallingLines } from '../dial/dialState';
import { LineFace } from './LineFace';
import {
  ARROW_HALF_WIDTH,
  fittedLabel,
  HALVES_GAP,
  lineLabel,
  spokenLineChoice,
} from './lineWording';
import { MenuGlyph } from './MenuGlyph';

const INNER_RADIUS = 6;

type SplitTriggerProps = { open: boolean; room?: number; onPress(): void };

/** Looks like a split button; both halves open the same menu. */
export function SplitTrigger({ open, room, onPress }: SplitTriggerProps) {
  const { material, touchTarget } = useTokens();
  const { selected: line } = useCallingLines();
  const minHeight = actionHeight('s', useDisplayScale());
  // Half the height makes a full round end, capped at 28: a height of 40 gives 20, and one of 64
  // gives 28 instead of 32.
  const outer = Math.min(28, minHeight / 2);
  // Shared by both halves, so that height, colours and press can't drift apart. While the menu is
  // open, the arrow's inner corners go from 6 to half the height.
  const half = { minHeight, colors: buttonColors('tonal', false, material), onPress };
  return (
    <View
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        gap: HALVES_GAP,
        minHeight: touchTarget,
      }}
    >
      <MaterialButton
        {...half}
        accessibilityLabel={spokenLineChoice(line, line?.voice ? undefined : 'Selected line')}
        style={[{ flexShrink: 1, gap: 8, paddingHorizontal: 16 }, sidedShape(outer, INNER_RADIUS)]}
      >
        <LineFace line={line} label={fittedLabel(lineLabel(line), room)} />
      </MaterialButton>
      <MaterialButton
        {...half}
        accessibilityLabel="Choose line"
        style={[
          { width: ARROW_HALF_WIDTH },
          sidedShape(open ? minHeight / 2 : INNER_RADIUS, outer),
        ]}
      >
        <MenuGlyph open={open} size={20} label="Choose line" />
      </MaterialButton>
    </View>
  );
}
