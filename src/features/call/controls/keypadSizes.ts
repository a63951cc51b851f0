/** The readout, and the gap below it. */
export const READOUT_HEIGHT = 48;
export const READOUT_GAP = 12;

/** The button that hides the keypad. Beside the keys, the readout is at least as wide. */
export const HIDE_WIDTH = 64;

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
/** A low room has the readout beside the keys, and needs them lower. */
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
    const width = room.width - HIDE_WIDTH - READOUT_GAP;
    const fits = (keys: KeySize) => gridHeight(keys) <= room.height && keypadWidth(keys) <= width;
    return sidewaysKeys.find(fits) ?? lowestKeys;
  }
  const fits = (keys: KeySize) =>
    keypadHeight(keys) <= room.height && keypadWidth(keys) <= room.width;
  return largerKeys.find(fits) ?? smallestKeys;
}
