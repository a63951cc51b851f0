/*
 * Puts the keypad together: the choices for the call, the typed number, the key grid, and a bottom
 * row to ask the assistant, call or delete. `usePadArrangement` turns the window and the width
 * told by `onLayout` into an arrangement, and `padSizes` turns its column width into key sizes.
 * The grid then stands in the first column or, sideways, in a second one. Typing, calling and
 * deleting go to the actions of the surrounding scope.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { dialFeedback, KeyGrid, useDialTones, useKeyFace } from '@/features/key-grid';
import { T } from '@/ui';
import { useDialActions } from '../dial/DialPadScope';
import { CallRecordingToggle } from '../line-menu/CallRecordingChoice';
import { DialLineChoice } from '../line-menu/DialLineChoice';
import { AssistantKey } from './AssistantKey';
import { CallKey } from './CallKey';
import { CellularCallbackButton } from './CellularCallbackButton';
import { DeleteKey } from './DeleteKey';
import { PadReadout } from './PadReadout';
import { BOTTOM_ROW_GAP, KEY_COLUMN_GAP, PAD_COLUMNS_GAP, padSizes } from './padSizes';
import { usePadArrangement } from './usePadArrangement';

/**
 * Width kept free for the "Keypad" heading, which doesn't shrink. In a sheet there is no such
 * heading, and the line choice gets the whole column.
 */
const HEADING_ROOM = 96;
const keyLook = {
  radius: 32,
  pressedRadius: 16,
  columnGap: KEY_COLUMN_GAP,
  digitStyle: 'headlineMedium',
} as const;

type DialPadProps = {
  /** In the workspace's sheet, which has a title and shows the form error itself. */
  inSheet?: boolean;
  /** The typed number stands above the pad, out of what scrolls. */
  readoutAbove?: boolean;
  /** Takes the Assistant key, which else opens the assistant call's route. */
  onAsk?: () => void;
};

/** The whole pad, inside a `DialPadScope`. Each piece reads its own slice: typing never draws this. */
export function DialPad({ inSheet = false, readoutAbove = false, onAsk }: DialPadProps) {
  useDialTones();
  const actions = useDialActions();
  const { onLayout, sideways, choicesLast, column, sectionGap, ...keys } = usePadArrangement({
    titled: inSheet,
  });
  // Sizes follow the column, not the pad. A pad 608 wide has sideways columns of 296, which give
  // keys of 89, side keys of 68 and a call key of 136.
  const sizes = padSizes(column);
  // Built on each render, wherever it ends up, because `usePadKeys` is a hook and can't be called
  // conditionally.
  const grid = (
    <KeyGrid
      face={usePadKeys(sizes.key, keys.keyHeight, keys.rowGap)}
      commit="release"
      labelPrefix="Dial"
      onType={actions.type}
      onPlus={actions.plus}
      onKeyDown={dialFeedback.keyDown}
      onKeyCancel={dialFeedback.keyCancel}
    />
  );
  const choices = (
    <>
      <View style={styles.title}>
        {!inSheet && (
          <T variant="titleLarge" role="heading" numberOfLines={1} style={styles.heading}>
            Keypad
          </T>
        )}
        <DialLineChoice actions={actions} room={inSheet ? column : column - HEADING_ROOM} />
      </View>
      <CallRecordingToggle />
      <CellularCallbackButton />
    </>
  );
  // The columns line up at the bottom, except when the choices come last: then they line up at the
  // top, since the first column runs on below the keys.
  return (
    <View onLayout={onLayout} style={[styles.pad, choicesLast && { alignItems: 'flex-start' }]}>
      <View style={styles.column}>
        {!choicesLast && choices}
        {!readoutAbove && <PadReadout width={column} gap={sectionGap} showFormError={!inSheet} />}
        {!sideways && grid}
        <View style={[styles.bottomRow, { marginTop: sectionGap }]}>
          <AssistantKey width={sizes.sideKey} onPress={() => actions.ask(onAsk)} />
          <CallKey size={sizes.callKey} onCall={actions.call} />
          <DeleteKey width={sizes.sideKey} height={56} onDelete={actions.deleteLast} />
        </View>
        {choicesLast && <View style={{ marginTop: sectionGap }}>{choices}</View>}
      </View>
      {sideways && <View style={styles.column}>{grid}</View>}
    </View>
  );
}

/**
 * The memo keeps one look object until a measure changes, so `useKeyFace` doesn't get a new one on
 * each render.
 */
function usePadKeys(width: number, height: number, rowGap: number) {
  return useKeyFace(
    useMemo(() => ({ ...keyLook, width, height, rowGap }), [width, height, rowGap]),
  );
}

const styles = StyleSheet.create({
  pad: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'flex-end', gap: PAD_COLUMNS_GAP },
  column: { flex: 1, minWidth: 0 },
  title: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 8 },
  heading: { flexGrow: 1, flexShrink: 0 },
  bottomRow: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: BOTTOM_ROW_GAP,
  },
});
