/** The readout, and the gap below it. */
export const READOUT_HEIGHT = 48;
export const READOUT_GAP = 12;

export type KeySize = ReturnType<typeof keySize>;

function keySize(height: number) {
  const large = height >= 60;
  return {
    width: Math.round(1.5 * height),
    height,
    radius: height / 2,
    pressedRadius: large ? 16 : 14,
    columnGap: large ? 14 : 12,
    rowGap: large ? 10 : 8,
    digitStyle: large ? 'headlineMedium' : 'headlineSmall',
  } as const;
}

export const smallestKeys = keySize(48);
const largerKeys = [64, 62, 60, 58, 56, 54, 52, 50].map(keySize);

export const keypadWidth = ({ width, columnGap }: KeySize) => 3 * width + 2 * columnGap;

export const keypadHeight = ({ height, rowGap }: KeySize) =>
  READOUT_HEIGHT + READOUT_GAP + 4 * height + 3 * rowGap;

/** The largest keys for which there is room. */
export function keysFor(room: { width: number; height: number }): KeySize {
  const fits = (keys: KeySize) =>
    keypadHeight(keys) <= room.height && keypadWidth(keys) <= room.width;
  return largerKeys.find(fits) ?? smallestKeys;
}
