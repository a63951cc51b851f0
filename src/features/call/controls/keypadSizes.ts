/** The readout, and the gap below it. */
export const READOUT_HEIGHT = 48;
export const READOUT_GAP = 12;

export type KeySize = ReturnType<typeof keySize>;

function keySize(height: number, rowGap = height >= 60 ? 10 : 8) {
  const large = height >= 60;
  return {
    width: Math.round(1.5 * height),
    height,
    radius: height / 2,
    pressedRadius: large ? 16 : 14,
    columnGap: large ? 14 : 12,
    rowGap,
    digitStyle: large ? 'headlineMedium' : 'headlineSmall',
  } as const;
}

export const smallestKeys = keySize(48);
const largerKeys = [64, 62, 60, 58, 56, 54, 52, 50].map((height) => keySize(height));
/** A turned phone has the readout beside the keys, and needs them lower. */
const lowestKeys = keySize(40, 4);
const sidewaysKeys = [smallestKeys, keySize(44, 4)];

export const keypadWidth = ({ width, columnGap }: KeySize) => 3 * width + 2 * columnGap;

const gridHeight = ({ height, rowGap }: KeySize) => 4 * height + 3 * rowGap;

const keypadHeight = (keys: KeySize) => READOUT_HEIGHT + READOUT_GAP + gridHeight(keys);

export const leastKeypadHeight = (sideways: boolean) =>
  sideways ? gridHeight(lowestKeys) : keypadHeight(smallestKeys);

/** The largest keys for which there is room. */
export function keysFor(room: { width: number; height: number }, sideways = false): KeySize {
  if (sideways) {
    return sidewaysKeys.find((keys) => gridHeight(keys) <= room.height) ?? lowestKeys;
  }
  const fits = (keys: KeySize) =>
    keypadHeight(keys) <= room.height && keypadWidth(keys) <= room.width;
  return largerKeys.find(fits) ?? smallestKeys;
}
