import { useMemo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View, type LayoutChangeEvent } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { dialFeedback, KeyGrid, useDialTones, useKeyFace } from '@/features/key-grid';
import { T, useFontScale } from '@/ui';
import { useDialActions } from '../dial/DialPadScope';
import { CallRecordingToggle } from '../line-menu/CallRecordingChoice';
import { DialLineChoice } from '../line-menu/DialLineChoice';
import { AssistantKey } from './AssistantKey';
import { CallKey } from './CallKey';
import { CellularCallbackButton } from './CellularCallbackButton';
import { ContactMatch } from './ContactMatch';
import { DeleteKey } from './DeleteKey';
import { NumberDisplay } from './NumberDisplay';
import {
  BOTTOM_ROW_GAP,
  expectedPadWidth,
  KEY_COLUMN_GAP,
  PAD_COLUMNS_GAP,
  padArrangement,
  padSizes,
} from './padSizes';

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
  /** Takes the Assistant key, which else opens the assistant call's route. */
  onAsk?: () => void;
};

/** The whole pad, inside a `DialPadScope`. Each piece reads its own slice: typing never draws this. */
export function DialPad({ inSheet = false, onAsk }: DialPadProps) {
  useDialTones();
  const actions = useDialActions();
  const { onLayout, sideways, column, sectionGap, ...keys } = usePadArrangement();
  const sizes = padSizes(column);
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
  return (
    <View onLayout={onLayout} style={styles.pad}>
      <View style={styles.column}>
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
        <View style={[styles.readout, { marginVertical: sectionGap }]}>
          <NumberDisplay width={column} onCopy={actions.copy} onPaste={actions.paste} />
          <ContactMatch actions={actions} showFormError={!inSheet} />
        </View>
        {!sideways && grid}
        <View style={[styles.bottomRow, { marginTop: sectionGap }]}>
          <AssistantKey width={sizes.sideKey} onPress={() => actions.ask(onAsk)} />
          <CallKey size={sizes.callKey} onCall={actions.call} />
          <DeleteKey width={sizes.sideKey} height={56} onDelete={actions.deleteLast} />
        </View>
      </View>
      {sideways && <View style={styles.column}>{grid}</View>}
    </View>
  );
}

function usePadArrangement() {
  const window = useWindowDimensions();
  const { top, bottom, left, right } = useSafeAreaInsets();
  const [measured, setMeasured] = useState<number>();
  return {
    ...padArrangement({
      width: measured ?? expectedPadWidth(window.width - left - right),
      safeWindowHeight: window.height - top - bottom,
      fontScale: useFontScale(),
    }),
    onLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
      if (layout.width >= 1) setMeasured(Math.floor(layout.width));
    },
  };
}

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
  readout: { alignItems: 'center', gap: 2, paddingBottom: 2 },
  bottomRow: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: BOTTOM_ROW_GAP,
  },
});
