import { accountTileFill, accountTileInk } from '../../hues/accountTile';
import type { DesignTokens } from '../../theme';

export type GlassPaint = 'tint' | 'assistant' | 'callAccept' | 'callEnd';

/** The fill of a floating control and the ink on it. */
export function glassPaint(paint: GlassPaint, { hex, material }: DesignTokens) {
  const paints = {
    tint: { fill: material.primary, ink: material.onPrimary },
    assistant: { fill: material.tertiary, ink: material.onTertiary },
    // The green of the round answer button is too light behind white words.
    callAccept: {
      fill: hex.onCallAccept === accountTileInk ? accountTileFill(hex.callAccept) : hex.callAccept,
      ink: hex.onCallAccept,
    },
    callEnd: { fill: hex.callEnd, ink: hex.onCallEnd },
  };
  return paints[paint];
}
