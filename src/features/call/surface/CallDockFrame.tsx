/*
 * Lays out the bottom of the call in two parts: a scroll view that may shrink, and beneath it the
 * one large answer or End button that `dock` calls for. The flags at the top decide which of these
 * exist, and `CallDock` fills the scrolling part for the same `dock`. The height of the fixed
 * button is worked out beforehand and becomes the frame's minimum, so a short window takes room
 * from the scrolling part first.
 */
import { ScrollView, View } from 'react-native';
import { formatVizezNumber } from '@/domain';
import { speakerInSentence } from '@/presentation';
import { useLatestHandler } from '@/state';
import { Enter, T, useTokens } from '@/ui';
import { restOfRow, shrinking, yielding } from '../boxes';
import { CallControls } from '../controls/CallControls';
import { CallRecordingAction } from '../controls/CallRecordingAction';
import { EndButton, endHeight } from '../controls/EndButton';
import { EndedDock, type CallEnding } from '../controls/EndedDock';
import type { CallView } from '../model/callView';
import type { CallDockKind } from '../model/surfaceKinds';
import { ReplyComposer } from '../request/ReplyComposer';
import { JoinAnswer, joinHeight, SmallAnswers } from '../request/RequestActions';
import { answerHeight, RingingActions, SendToAssistant } from '../ringing/RingingActions';
import { CallNotices } from './CallNotices';
import type { SurfaceProps } from './surfaceProps';
import { useEndHeldBack } from './useEndHeldBack';

type DockProps = SurfaceProps & { dock: CallDockKind; ended?: CallEnding };

/**
 * The bottom of the call: everything that can be pressed in a hurry. Answer, Decline, Join and End
 * stay where all else scrolls.
 */
export function CallDockFrame(props: DockProps) {
  const { space } = useTokens();
  const { view, actions, ui, layout, dock } = props;
  const { compact } = layout;
  const endHeldBack = useEndHeldBack(dock);
  const onEnd = useLatestHandler(ui.end);
  const rings = dock === 'ring';
  // Join goes away while the owner types, and when there are no buttons to build it from.
  const asks = dock === 'request' && !layout.typing && ui.buttons.length > 0;
  const hasEnd = dock === 'live' || dock === 'end';
  // True when the live controls are on screen. With the keypad open they are not, though End
  // remains.
  const amongControls = dock === 'live' && !ui.keypad;
  // Offers recording apart from the controls. On a live call with the keypad closed it is left out
  // here; opening the keypad brings it back, if it can be changed and the layout does not hide it.
  const offersRecording =
    view.stage !== 'ended' && view.recording.canChange && !amongControls && !layout.hidesRecording;
  // Serves both as the padding above the fixed buttons and in `leastHeight`, so the two must
  // change together.
  const gap = compact ? 12 : 16;
  // `dock` has one value, so at most one of the three flags is true and their order does not
  // matter. With none true the result is `false`, and no height is reserved.
  const lastingHeight =
    (rings && answerHeight(compact)) ||
    (asks && joinHeight(compact)) ||
    (hasEnd && endHeight(compact));
  // A compact button 64 high gives 12 + 64 = 76, plus the small space beneath it. It has to match
  // the padding of the fixed parts below, or the frame could become lower than its button.
  const leastHeight = lastingHeight ? gap + lastingHeight + space.sm : 0;
  // Sideways, the dock stands in a row and centres its content, so the minimum height applies only
  // to the upright layout.
  return (
    <View
      style={
        layout.sideways
          ? [restOfRow, { justifyContent: 'center' }]
          : [yielding, { minHeight: leastHeight }]
      }
    >
      <ScrollView
        keyboardShouldPersistTaps="handled"
        style={shrinking}
        contentContainerStyle={{
          gap: space.md,
          paddingHorizontal: space.lg,
          paddingTop: space.md,
          paddingBottom: lastingHeight ? 0 : space.sm,
        }}
      >
        {view.stage === 'ringing' && <CallNotices {...props} />}
        {dock === 'request' && ui.replyEnabled && (ui.replyOpen || !layout.cramped) && (
          <ReplyComposer
            callId={view.call.id}
            compact
            autoFocus
            remote={replyRemote(view)}
            showField={ui.replyOpen}
            onSend={actions.reply}
          />
        )}
        {!layout.typing && (
          <Enter key={dock} style={{ gap: space.xs }}>
            {offersRecording && (
              <CallRecordingAction control={ui.controls.find(({ id }) => id === 'recording')} />
            )}
            <CallDock {...props} />
          </Enter>
        )}
      </ScrollView>
      {rings && (
        <Enter key={dock} style={{ padding: space.lg, paddingTop: gap, paddingBottom: space.sm }}>
          <RingingActions
            compact={compact}
            answering={ui.answering}
            onDecline={ui.decline}
            onAnswer={ui.answerCall}
          />
          {!layout.low && <LocalDeclineNote />}
        </Enter>
      )}
      {asks && (
        <Enter key={dock} style={{ padding: space.lg, paddingTop: gap, paddingBottom: space.sm }}>
          <JoinAnswer buttons={ui.buttons} compact={compact} />
        </Enter>
      )}
      {hasEnd && (
        <Enter
          key={dock}
          style={{
            paddingTop: amongControls || offersRecording ? gap : 0,
            paddingBottom: space.sm,
          }}
        >
          <EndButton
            label={view.stage === 'introducing' ? 'Leave call' : 'End call'}
            heldBack={endHeldBack}
            compact={compact}
            onPress={onEnd}
          />
        </Enter>
      )}
    </View>
  );
}

/** The assistant calls businesses, which have no first name. */
function replyRemote({ assistantTask, remoteName }: CallView): string {
  // Without an assistant task, or when formatting yields nothing, the wording falls back to
  // `speakerInSentence`.
  return (assistantTask && formatVizezNumber(remoteName)) || speakerInSentence(remoteName);
}

/**
 * Fills the scrolling part with the lesser choices; Answer, Decline, Join and End are drawn by the
 * frame. 'end' falls to the default, as its one button is already there.
 */
function CallDock({ view, ui, layout: { compact, cramped, low }, dock, ended }: DockProps) {
  switch (dock) {
    // The note on declining scrolls here when the window is low and otherwise stands under the
    // fixed buttons, so it appears once in either case.
    case 'ring':
      return (
        <>
          {view.assistantTakesOver && (
            <SendToAssistant
              compact={compact}
              answering={ui.answering}
              onPress={ui.sendToAssistant}
            />
          )}
          {low && <LocalDeclineNote />}
        </>
      );
    case 'request':
      return (
        <SmallAnswers
          buttons={ui.buttons}
          compact={compact}
          footnote={cramped ? undefined : ui.footnote}
        />
      );
    case 'ended':
      // `ended` is spread last, so a `confirm` within it would override the `false` given here.
      // When `ended` is absent, the spread adds nothing.
      return <EndedDock view={view} confirm={false} {...ended} />;
    case 'live':
      // The open keypad replaces the controls, and End stays beneath in the frame.
      return ui.keypad ? null : (
        <CallControls controls={ui.controls} compact={compact} inOneRow={low} />
      );
    default:
      return null;
  }
}

function LocalDeclineNote() {
  const { space } = useTokens();
  return (
    <T variant="caption1" color="labelSecondary" align="center" style={{ marginTop: space.sm }}>
      Decline stops ringing here. Other devices keep ringing.
    </T>
  );
}
