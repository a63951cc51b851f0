import { hexByte, parseColor } from '../theme/colorText';

/** The fills of the accounts' marks. */
export const accountTones: readonly string[] = [
  '#4f5fb0',
  '#2f7d8c',
  '#3d7a45',
  '#8a4fa6',
  '#946f12',
  '#b04471',
  '#52606d',
  '#b4532a',
];

export const accountTileInk = '#ffffff';

const READABLE_CONTRAST = 4.5;

const fills = new Map<string, string>();

/** The colour, darkened only as far as white text on it needs to be read. */
export function accountTileFill(color: string): string {
  const known = fills.get(color);
  if (known) return known;
  let [red, green, blue] = parseColor(color);
  while (contrastOfWhite(red, green, blue) < READABLE_CONTRAST) {
    red *= 0.96;
    green *= 0.96;
    blue *= 0.96;
  }
  const fill = `#${hexByte(red)}${hexByte(green)}${hexByte(blue)}`;
  fills.set(color, fill);
  return fill;
}

/** The WCAG 2 contrast ratio. */
function contrastOfWhite(red: number, green: number, blue: number): number {
  return 1.05 / (0.2126 * linear(red) + 0.7152 * linear(green) + 0.0722 * linear(blue) + 0.05);
}

function linear(channel: number): number {
  const c = channel / 255;
  return c <= 0.03928 ? c / 12.92 : ((c + 0.055) / 1.055) ** 2.4;
}
