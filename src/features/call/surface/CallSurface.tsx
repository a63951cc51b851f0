/*
 * Puts one call together as a full-screen modal. The view and the actions come from outside,
 * `useCallSurface` adds the state of sheets, keypad and reply, and `useCallLayout` turns the
 * window and that state into flags; the content and the dock receive all four together. The poster
 * and the sheets lie outside the animated column, so a downward drag moves the column alone.
 * Closing a sheet or the keypad stays in here, while leaving the call goes out through
 * `onMinimize`.
 */
import { View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { AboveKeyboard } from '@/platform/keyboard';
import { useLatestHandler } from '@/state';
import { useTokens } from '@/ui';
import { restOfColumn, restOfRow } from '../boxes';
import type { CallEnding } from '../controls/EndedDock';
import { CallTopBar } from '../header/CallTopBar';
import type { CallView } from '../model/callView';
import type { CallViewActions } from '../model/callViewActions';
import { dockFor, isRequestStage } from '../model/surfaceKinds';
import { useCallSurface, type CallSheetName } from '../model/useCallSurface';
import { CallPoster } from '../poster/CallPoster';
import { callPoster } from '../poster/posterPaint';
import { CallSheets } from '../sheets/CallSheets';
import { TurnSurface } from '../transcript/turnPalette';
import { CallContent } from './CallContent';
import { CallDockFrame } from './CallDockFrame';
import { useCallLayout } from './callLayout';
import { CallPresentation } from './CallPresentation';
import { useCallNews } from './useCallNews';
import { useDragToMinimize } from './useDragToMinimize';

type CallSurfaceProps = {
  view: CallView;
  actions: CallViewActions;
  onMinimize(): void;
  /** The call's end is marked with a check. */
  ended?: CallEnding;
  /**
   * Hides the surface even while `visible` is true.
   */
  leaving?: boolean;
  visible?: boolean;
  onDismiss?(): void;
  /** These three are the preview's. */
  initialSheet?: CallSheetName;
  initialExpanded?: boolean;
  endedAt?: number;
};

/** Holds the top bar and a name. It gives way only to the end button. */
const aboveDock = { flexGrow: 1, flexShrink: 1, flexBasis: 160, minHeight: 0 } satisfies ViewStyle;

/**
 * The bar shows its recording mark in these stages alone, and then only if audio is being
 * recorded.
 */
const stagesWithRecordingMark = ['request', 'listening', 'introducing', 'live'];

/** One call, full-screen: its poster, who is on it, what is said, and the actions under the thumb. */
export function CallSurface({
  view,
  actions,
  onMinimize,
  ended,
  leaving = false,
  visible = true,
  onDismiss,
  initialSheet,
  initialExpanded,
  endedAt,
}: CallSurfaceProps) {
  const { colors, space } = useTokens();
  const ui = useCallSurface(view, actions, initialSheet, initialExpanded);
  useCallNews(view);
  // The keyboard's height counts only while a reply is open in a request stage. Otherwise it is
  // taken as 0, and a keyboard that belongs to the screen beneath can't shrink the call.
  const layout = useCallLayout(ui.replyOpen && isRequestStage(view.stage), ui.keypad);
  const { top, bottom, left, right } = layout.insets;
  // In a constrained layout everything above the dock scrolls as one, and a pull downward has to
  // be free for that.
  const draggable = !layout.constrained && view.stage !== 'ended';
  const { drag, dragged } = useDragToMinimize(draggable, onMinimize);
  // `beat` says whether an ending was handed in, which the stage alone doesn't tell.
  const dock = dockFor(view.stage, { beat: ended !== undefined });
  // While it is going away the surface may still be on screen, so this one flag closes the modal,
  // hides the content from screen readers and stops its touches.
  const shown = visible && !leaving;
  const surface = { view, actions, ui, layout };

  const minimize = useLatestHandler(onMinimize);
  const openMore = useLatestHandler(() => ui.setSheet('more'));

  // Undoes one layer at a time, for the modal's close request and the screen reader's escape
  // alike. With a sheet over an open keypad, the first call closes the sheet, the second the
  // keypad, and the third minimizes the call.
  function goBack() {
    if (ui.sheet) ui.setSheet(undefined);
    else if (ui.keypad) ui.hideKeypad();
    else onMinimize();
  }

  // Sideways, the column becomes a row and has no width limit; upright it is held to 640 and
  // centred. The bottom padding is the larger of the inset and the small space, so that a window
  // without an inset still keeps a margin. While a reply is typed the small space is enough, as
  // the keyboard then covers the bottom edge.
  return (
    <CallPresentation
      visible={shown}
      accessibilityLabel="Current call"
      onRequestClose={goBack}
      onDismiss={onDismiss}
    >
      <View
        aria-hidden={!shown}
        onAccessibilityEscape={goBack}
        style={{
          flex: 1,
          overflow: 'hidden',
          backgroundColor: colors.background,
          pointerEvents: shown ? 'auto' : 'none',
        }}
      >
        <CallPoster {...callPoster(view)} dimmed={ui.sheet !== undefined} />
        <AboveKeyboard style={{ flex: 1 }}>
          <Animated.View
            style={[
              restOfColumn,
              { alignSelf: 'center', width: '100%' },
              layout.sideways ? { flexDirection: 'row' } : { maxWidth: 640 },
              { paddingTop: top + space.xs, paddingLeft: left, paddingRight: right },
              { paddingBottom: layout.typing ? space.sm : Math.max(bottom, space.sm) },
              dragged,
            ]}
          >
            <View style={layout.sideways ? restOfRow : aboveDock}>
              <CallTopBar
                line={view.line}
                recording={view.recording.audio && stagesWithRecordingMark.includes(view.stage)}
                stacked={layout.stacked}
                onMinimize={minimize}
                onMore={dock === 'request' ? openMore : undefined}
              />
              <TurnSurface value="poster">
                <CallContent {...surface} drag={drag} endedAt={endedAt} />
              </TurnSurface>
            </View>
            <CallDockFrame {...surface} dock={dock} ended={ended} />
          </Animated.View>
        </AboveKeyboard>
        <CallSheets view={view} ui={ui} onMinimize={onMinimize} />
      </View>
    </CallPresentation>
  );
}
