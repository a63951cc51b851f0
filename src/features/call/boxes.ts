import type { ViewStyle } from 'react-native';

export const row = { flexDirection: 'row', alignItems: 'center' } satisfies ViewStyle;

export const centred = { alignItems: 'center', justifyContent: 'center' } satisfies ViewStyle;

/** Takes the width that is left, however long its text is. */
export const restOfRow = { flex: 1, minWidth: 0 } satisfies ViewStyle;

/** Takes the height that is left, however high its content is. */
export const restOfColumn = { flex: 1, minHeight: 0 } satisfies ViewStyle;

/** The same within a scroller, where a length in per cent would mean its content's. */
export const restOfScroller = { flexGrow: 1, flexShrink: 1, flexBasis: 0 } satisfies ViewStyle;

/** As high as its content, or lower where the room runs out. */
export const shrinking = { flexGrow: 0, flexShrink: 1, minHeight: 0 } satisfies ViewStyle;

/** The same, but it has given up all of its height before its neighbours lose any. */
export const yielding = { ...shrinking, flexShrink: 1000 } satisfies ViewStyle;

export const disc = (size: number, backgroundColor?: string) =>
  ({
    ...centred,
    width: size,
    height: size,
    borderRadius: size / 2,
    backgroundColor,
  }) satisfies ViewStyle;
