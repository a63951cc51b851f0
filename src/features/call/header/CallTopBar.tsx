/*
 * Builds the bar at the top of a call: a button to minimise it, the line in the middle, and a menu
 * or recording sign at the end. CallTopBar decides which pieces appear and TopBarRow places them.
 * Pressing the line opens its details below the row, with the open state kept by useLineExpansion.
 */
import { memo, type ReactNode } from 'react';
import { View } from 'react-native';
import type { CallLine } from '@/presentation';
import { GlassIconButton, useTokens } from '@/ui';
import { restOfRow, row } from '../boxes';
import { CallLineChip, LineButton, LineNameDetail, useLineExpansion } from './CallingLine';
import { RecordingChip, RecordingDot } from './TopBarChips';

type CallTopBarProps = {
  line: CallLine;
  recording: boolean;
  stacked: boolean;
  onMinimize(): void;
  onMore?(): void;
};

export const CallTopBar = memo(function CallTopBar(props: CallTopBarProps) {
  const { line, recording, stacked, onMinimize, onMore } = props;
  const { material, space, touchTarget } = useTokens();
  const { expanded, toggle } = useLineExpansion(line);
  // Recording shows in one of three ways. When stacked, a chip goes below the line. In a row with
  // a menu, a dot follows the line, and in a row without a menu the chip takes the menu's place.
  const inRow = recording && !stacked;
  // Undefined without a handler, which lets the trailing slot fall through to the chip.
  const more = onMore && (
    <GlassIconButton glyph="more_vert" label="More options" onPress={onMore} />
  );
  // The bar already has a padding of `xs`, so this margin brings the chip to `md` from the edge in
  // all.
  const chipAtEnd = inRow && (
    <View style={{ marginRight: space.md - space.xs }}>
      <RecordingChip />
    </View>
  );
  return (
    <View style={{ paddingHorizontal: space.xs }}>
      <TopBarRow
        stacked={stacked}
        minHeight={56}
        leading={
          <GlassIconButton
            glyph="keyboard_arrow_down"
            label="Minimize call"
            navigation
            onPress={onMinimize}
          />
        }
        line={
          <LineWithMark
            mark={inRow && onMore && <RecordingDot />}
            line={
              <LineButton line={line} expanded={expanded} onToggle={toggle} minHeight={touchTarget}>
                <CallLineChip line={line} />
              </LineButton>
            }
          />
        }
        stackedRecording={recording && stacked && <RecordingChip />}
        trailing={more || chipAtEnd}
      />
      {expanded && <LineNameDetail line={line} surface={material.surfaceContainerHigh} />}
    </View>
  );
});

/**
 * The slots take ready-made nodes, so the row knows nothing of calls or recording.
 */
type TopBarRowProps = Record<'leading' | 'line' | 'stackedRecording' | 'trailing', ReactNode> & {
  stacked: boolean;
  minHeight: number;
};

export function TopBarRow(props: TopBarRowProps) {
  const { leading, line, stackedRecording, trailing, stacked, minHeight } = props;
  const { space, touchTarget } = useTokens();
  // Used for both the row and its middle column. Stacked, everything starts at the top left, so
  // the buttons stay up when the column grows. Otherwise the line is centred both ways.
  const alignItems = stacked ? 'flex-start' : 'center';
  return (
    <View style={{ flexDirection: 'row', alignItems, minHeight, gap: space.xs }}>
      {leading}
      <View style={[restOfRow, { alignItems }]}>
        {line}
        {stackedRecording}
      </View>
      {/* Also when it is empty, so that the line stands in the middle. */}
      <View style={{ minWidth: stacked ? space.sm : touchTarget }}>{trailing}</View>
    </View>
  );
}

/**
 * The pair may not grow wider than its column. A mark of false or undefined draws nothing, so a
 * condition can be passed straight in.
 */
export function LineWithMark({ line, mark }: { line: ReactNode; mark?: ReactNode }) {
  return (
    <View style={[row, { maxWidth: '100%', gap: useTokens().space.sm }]}>
      {line}
      {mark}
    </View>
  );
}
