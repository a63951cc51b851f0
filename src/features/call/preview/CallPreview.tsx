/*
 * Shows the real call surface over a sample call, without a phone call behind it. A state name and
 * a fixed start time are turned into a view, the choices made on screen are laid over it, and the
 * surface's actions write back to that local state, so the view is built anew. Minimizing swaps
 * the surface for a pill, and expanding brings it back with the state reached so far. Ending moves
 * to the ended stage and, after a short beat, calls onClose.
 */
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTokens } from '@/ui';
import { OngoingCallPill } from '../minimized/OngoingCallPill';
import type { CallView } from '../model/callView';
import type { CallViewActions } from '../model/callViewActions';
import { spentCallActions } from '../screen/frameActions';
import { BEAT_MS } from '../screen/shownCall';
import { CallSurface as CallPreviewSurface } from '../surface/CallSurface';
import { previewCallView, previewOngoingCall } from './previewCallView';
import {
  callPreviewState,
  nextCallPreviewState,
  previewExpanded,
  previewMinimized,
  previewSheet,
  previewStartedAt,
} from './previewState';

export type PreviewParameters = { state?: string; startedAt?: string };

type Choices = { recording?: boolean; assistantAdded?: boolean };

/** The call screen with a sample call, which a few of its buttons move on. */
export function CallPreview({ onClose, ...route }: PreviewParameters & { onClose(): void }) {
  // The route only seeds this. From here on the buttons move the state, and a later change of the
  // route parameters doesn't reach it.
  const [state, setState] = useState(route.state);
  // Worked out once, at mount. A sample's start is counted back from the current time and differs
  // between stages, so without this the call's clock would jump with each move.
  const [startedAt] = useState(
    () => previewCallView(route.state, previewStartedAt(route.startedAt)).startedAt,
  );
  const [minimized, setMinimized] = useState(previewMinimized(route.state));
  const [choices, setChoices] = useState<Choices>({});
  // A preview opened on an ended stage has its end time from the start, but with confirm false, so
  // it stays open to be looked at.
  const [end, setEnd] = useState(() =>
    callPreviewState(route.state).stage.startsWith('ended')
      ? { at: Date.now(), confirm: false }
      : undefined,
  );
  const view = useMemo(
    () => withChoices(previewCallView(state, startedAt), choices),
    [choices, startedAt, state],
  );

  const close = useEffectEvent(onClose);
  // Closes only after an end made with the button. The cleanup stops the timer if the preview goes
  // away first, and the effect event calls the latest onClose without making it a dependency.
  useEffect(() => {
    if (!end?.confirm) return undefined;
    const timer = setTimeout(close, BEAT_MS);
    return () => clearTimeout(timer);
  }, [end]);

  // Has to stay below the hooks, which must run in the same order whether minimized or not.
  if (minimized) return <MinimizedPreview view={view} onExpand={() => setMinimized(false)} />;

  const moveTo = (stage: string) => setState(nextCallPreviewState(state, stage));
  const actions: CallViewActions = {
    ...spentCallActions,
    toggleRecording: async () => setChoices({ ...choices, recording: !view.recording.enabled }),
    addAssistant: async () => setChoices({ ...choices, assistantAdded: true }),
    answer: () => Promise.reject(new Error('This visual preview cannot answer calls.')),
    join: async () => moveTo('joined'),
    listen: async () => moveTo('listening'),
    notNow: async () => onClose(),
    async end() {
      moveTo('ended');
      setEnd({ at: Date.now(), confirm: true });
    },
  };
  return (
    <CallPreviewSurface
      view={view}
      actions={actions}
      initialSheet={previewSheet(route.state)}
      initialExpanded={previewExpanded(route.state)}
      endedAt={end?.at}
      ended={end}
      onMinimize={() => setMinimized(true)}
    />
  );
}

function withChoices(view: CallView, { recording, assistantAdded }: Choices): CallView {
  // With no choice made this is false, and spreading false adds nothing, so the sample's own
  // recording state stands. canChange is set either way.
  const chosen = recording !== undefined && {
    audio: recording,
    enabled: recording,
    footnote: recording ? 'Recorded for you' : 'Recording off · earlier audio saved',
  };
  return {
    ...view,
    recording: { ...view.recording, ...chosen, canChange: true },
    ...(assistantAdded && {
      assistant: 'on',
      call: { ...view.call, assistantJoined: true, assistantStatus: 'active' },
    }),
  };
}

function MinimizedPreview({ view, onExpand }: { view: CallView; onExpand(): void }) {
  const { colors, space } = useTokens();
  const paddingTop = useSafeAreaInsets().top + space.sm;
  return (
    <View
      style={{
        flex: 1,
        paddingTop,
        paddingHorizontal: space.lg,
        backgroundColor: colors.background,
      }}
    >
      <OngoingCallPill
        summary={previewOngoingCall(view, view.line.label)}
        actions={{ expand: onExpand, mute() {}, end() {}, recover() {} }}
      />
    </View>
  );
}
