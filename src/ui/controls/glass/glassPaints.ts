import type { DesignTokens } from '../../theme';

export type GlassPaint = 'tint' | 'assistant' | 'callAccept' | 'callEnd';

/** The fill of a floating control and the ink on it. */
export function glassPaint(paint: GlassPaint, { hex, material }: DesignTokens) {
  const paints = {
    tint: { fill: material.primary, ink: material.onPrimary },
    assistant: { fill: material.tertiary, ink: material.onTertiary },
    callAccept: { fill: hex.callAccept, ink: hex.onCallAccept },
    callEnd: { fill: hex.callEnd, ink: hex.onCallEnd },
  };
  return paints[paint];
}
