import { clamp } from '@/domain';

export const KEY_COLUMN_GAP = 14;
export const BOTTOM_ROW_GAP = 12;

const WIDEST_KEY = 96;
const WIDEST_CALL_KEY = 136;

/** The pad's width until it has been laid out. */
export const expectedPadWidth = (safeWindowWidth: number) => Math.min(safeWindowWidth, 640) - 32;

/** The keys beside the call key give way first, and then the call key. */
export function padSizes(width: number) {
  const bottomRoom = width - 2 * BOTTOM_ROW_GAP;
  const sideKey = Math.max(
    64,
    Math.min(WIDEST_KEY, Math.floor((bottomRoom - WIDEST_CALL_KEY) / 2)),
  );
  return {
    key: Math.min(WIDEST_KEY, Math.floor((width - 2 * KEY_COLUMN_GAP) / 3)),
    sideKey,
    callKey: Math.min(WIDEST_CALL_KEY, bottomRoom - 2 * sideKey),
  };
}

export const PAD_COLUMNS_GAP = 16;

/** What the pad needs at its full size, in one column and in two. */
const FULL_HEIGHT = { upright: 670, sideways: 370 };
/** What it gives up at most, and what large type asks for at most. */
const SPARE_HEIGHT = 148;
const LARGE_TYPE_HEIGHT = 40;
/** The column beside the keys can't get lower. Its texts wrap in large type. */
const CALL_COLUMN_HEIGHT = 302;
const CALL_COLUMN_LARGE_TYPE = 90;

/** What a sheet's title takes of the window, beyond what a sheet without one leaves free. */
const TITLE_HEIGHT = 16;

type PadRoom = { width: number; safeWindowHeight: number; fontScale: number; titled?: boolean };

/**
 * Keeps the call key in view in a low window: keys and gaps get lower, and in landscape the keys
 * move beside the rest. Where that isn't enough, the choices for the call come last, and are
 * scrolled to.
 */
export function padArrangement({ width, safeWindowHeight, fontScale, titled }: PadRoom) {
  // A sheet leaves some of the window free, and has a handle and a margin.
  const room = safeWindowHeight * 0.95 - 64 - (titled ? TITLE_HEIGHT : 0);
  const sideways = room < FULL_HEIGHT.upright - SPARE_HEIGHT && width >= 520;
  const needed =
    FULL_HEIGHT[sideways ? 'sideways' : 'upright'] + LARGE_TYPE_HEIGHT * share(fontScale - 1);
  const missing = (needed - room) / SPARE_HEIGHT;
  const squeeze = share(missing);
  const callColumn = CALL_COLUMN_HEIGHT + CALL_COLUMN_LARGE_TYPE * share(fontScale - 1);
  const between = (full: number, least: number) => Math.round(full - (full - least) * squeeze);
  return {
    sideways,
    /** It has to be scrolled, and the typed number must not go with the keys. */
    scrolls: !sideways && missing > 1,
    choicesLast: sideways ? callColumn > room : missing > 1,
    column: sideways ? Math.floor((width - PAD_COLUMNS_GAP) / 2) : width,
    keyHeight: between(64, 44),
    rowGap: between(10, 4),
    sectionGap: sideways ? 4 : between(18, 6),
  };
}

const share = (value: number) => clamp(value, 0, 1);

export const STATUS_FONT_LIMIT = 1.3;

export const statusLineHeight = (fontScale: number) =>
  Math.ceil(22 * clamp(fontScale, 1, STATUS_FONT_LIMIT));
