export type Rgba = [red: number, green: number, blue: number, alpha: number];

const hexColor = /^#([0-9a-f]{6})([0-9a-f]{2})?$/i;
const channelColor = /^rgba?\(([^)]*)\)$/;

export function parseColor(color: string): Rgba {
  const channels = channelColor.exec(color)?.[1]?.split(',').map(Number);
  if (channels && !channels.some(Number.isNaN)) {
    const [red = 0, green = 0, blue = 0, alpha = 1] = channels;
    return [red, green, blue, alpha];
  }
  const [, rgb, alpha] = hexColor.exec(color) ?? [];
  if (!rgb) throw new Error(`Unsupported colour: ${color}`);
  const value = parseInt(rgb, 16);
  return [value >> 16, (value >> 8) & 255, value & 255, alpha ? parseInt(alpha, 16) / 255 : 1];
}

/** A channel from 0 to 255 as two hex digits; halves round up. */
export function hexByte(channel: number): string {
  return Math.round(channel).toString(16).padStart(2, '0');
}

/** The opaque colour that a possibly translucent one gives over an opaque ground. */
export function composite(foreground: string, background: string): string {
  const [red, green, blue, alpha] = parseColor(foreground);
  const ground = parseColor(background);
  const over = (channel: number, below: number) => hexByte(channel * alpha + below * (1 - alpha));
  return `#${over(red, ground[0])}${over(green, ground[1])}${over(blue, ground[2])}`;
}

/** The colour with this alpha in place of its own. Only hex colours are taken. */
export function withAlpha(color: string, alpha: number): string {
  const rgb = hexColor.exec(color)?.[1];
  if (!rgb) throw new Error(`withAlpha needs a #rrggbb colour, got ${color}`);
  return `#${rgb.toLowerCase()}${hexByte(Math.min(1, Math.max(0, alpha)) * 255)}`;
}
