import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import { AboveKeyboard } from '@/platform/keyboard';
import { useLatestHandler } from '@/state';
import { useTokens } from '@/ui';
import { restOfColumn } from '../boxes';
import type { CallEnding } from '../controls/EndedDock';
import { CallTopBar } from '../header/CallTopBar';
import type { CallView } from '../model/callView';
import type { CallViewActions } from '../model/callViewActions';
import { dockFor } from '../model/surfaceKinds';
import { useCallSurface, type CallSheetName } from '../model/useCallSurface';
import { CallPoster } from '../poster/CallPoster';
import { callPoster } from '../poster/posterPaint';
import { CallSheets } from '../sheets/CallSheets';
import { PosterTurns } from '../transcript/turnPalette';
import { CallContent } from './CallContent';
import { CallDockFrame } from './CallDockFrame';
import { useCallLayout } from './callLayout';
import { CallPresentation } from './CallPresentation';
import { useDragToMinimize } from './useDragToMinimize';

type CallSurfaceProps = {
  view: CallView;
  actions: CallViewActions;
  onMinimize(): void;
  /** The call's end is marked with a check. */
  ended?: CallEnding;
  leaving?: boolean;
  visible?: boolean;
  onDismiss?(): void;
  /** These three are the preview's. */
  initialSheet?: CallSheetName;
  initialExpanded?: boolean;
  endedAt?: number;
};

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
  const layout = useCallLayout();
  const ui = useCallSurface(view, actions, initialSheet, initialExpanded);
  const draggable = !layout.constrained && view.stage !== 'ended';
  const { drag, dragged } = useDragToMinimize(draggable, onMinimize);
  const dock = dockFor(view.stage, { beat: ended !== undefined });
  const shown = visible && !leaving;
  const surface = { view, actions, ui, layout };

  const minimize = useLatestHandler(onMinimize);
  const openMore = useLatestHandler(() => ui.setSheet('more'));

  function goBack() {
    if (ui.sheet) ui.setSheet(undefined);
    else if (ui.keypad) ui.hideKeypad();
    else onMinimize();
  }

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
              { alignSelf: 'center', width: '100%', maxWidth: 640 },
              { paddingTop: layout.insets.top + space.xs },
              { paddingBottom: Math.max(layout.insets.bottom, space.sm) },
              dragged,
            ]}
          >
            <CallTopBar
              line={view.line}
              recording={view.recording.audio && stagesWithRecordingMark.includes(view.stage)}
              stacked={layout.stacked}
              onMinimize={minimize}
              onMore={dock === 'request' ? openMore : undefined}
            />
            <PosterTurns value="poster">
              <CallContent {...surface} drag={drag} endedAt={endedAt} />
            </PosterTurns>
            <CallDockFrame {...surface} dock={dock} ended={ended} />
          </Animated.View>
        </AboveKeyboard>
        <CallSheets view={view} ui={ui} onMinimize={onMinimize} />
      </View>
    </CallPresentation>
  );
}
