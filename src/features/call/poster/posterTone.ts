import { hexByte, parseColor } from '@/ui';

/** A colour's hue, more saturated and at the given lightness, as "#rrggbb". */
export function posterTone(color: string, lightness: number): string {
  const channels = parseColor(color)
    .slice(0, 3)
    .map((channel) => channel / 255);
  const [least, most] = [Math.min(...channels), Math.max(...channels)];
  const spread = most - least;
  const saturation = spread && spread / (1 - Math.abs(most + least - 1));
  const chroma = Math.min(0.55, 2.8 * saturation) * (1 - Math.abs(2 * lightness - 1));
  // The hue is where each channel lies between the least and the most, and that is kept.
  const toned = channels.map((channel) =>
    spread ? lightness + chroma * ((channel - least) / spread - 0.5) : lightness,
  );
  return `#${toned.map((channel) => hexByte(channel * 255)).join('')}`;
}
