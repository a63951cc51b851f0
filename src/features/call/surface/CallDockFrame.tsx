import { ScrollView } from 'react-native';
import { formatVizezNumber } from '@/domain';
import { speakerInSentence } from '@/presentation';
import { Enter, T, useTokens } from '@/ui';
import { restOfRow, shrinking } from '../boxes';
import { CallControls } from '../controls/CallControls';
import { CallRecordingAction } from '../controls/CallRecordingAction';
import { EndedDock, type CallEnding } from '../controls/EndedDock';
import type { CallView } from '../model/callView';
import type { CallDockKind } from '../model/surfaceKinds';
import { ReplyComposer } from '../request/ReplyComposer';
import { RequestActions } from '../request/RequestActions';
import { RingingActions } from '../ringing/RingingActions';
import { CallNotices } from './CallNotices';
import type { SurfaceProps } from './surfaceProps';
import { useEndHeldBack } from './useEndHeldBack';

type DockProps = SurfaceProps & { dock: CallDockKind; ended?: CallEnding };

/** The bottom of the call: everything that can be pressed in a hurry. */
export function CallDockFrame(props: DockProps) {
  const { space } = useTokens();
  const { view, actions, ui, layout, dock } = props;
  const endHeldBack = useEndHeldBack(dock);
  const amongControls = dock === 'live' && !ui.keypad;
  const offersRecording = view.stage !== 'ended' && view.recording.canChange && !amongControls;
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      style={layout.sideways ? restOfRow : shrinking}
      contentContainerStyle={{
        flexGrow: 1,
        justifyContent: 'center',
        gap: space.md,
        paddingHorizontal: space.lg,
        paddingTop: space.md,
        paddingBottom: space.sm,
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
          <CallDock {...props} endHeldBack={endHeldBack} />
        </Enter>
      )}
    </ScrollView>
  );
}

/** The assistant calls businesses, which have no first name. */
function replyRemote({ assistantTask, remoteName }: CallView): string {
  return (assistantTask && formatVizezNumber(remoteName)) || speakerInSentence(remoteName);
}

function CallDock(props: DockProps & { endHeldBack: boolean }) {
  const { view, ui, dock, ended, endHeldBack } = props;
  const { compact, cramped } = props.layout;
  switch (dock) {
    case 'ring':
      return (
        <>
          <RingingActions
            compact={compact}
            answering={ui.answering}
            onDecline={ui.decline}
            onAnswer={ui.answerCall}
            onSendToAssistant={ui.sendToAssistant}
          />
          <LocalDeclineNote />
        </>
      );
    case 'request':
      return (
        <RequestActions
          buttons={ui.buttons}
          compact={compact}
          footnote={cramped ? undefined : ui.footnote}
        />
      );
    case 'ended':
      return <EndedDock view={view} confirm={false} {...ended} />;
    default:
      return (
        <CallControls
          controls={dock === 'live' && !ui.keypad ? ui.controls : []}
          end={{ label: view.stage === 'introducing' ? 'Leave call' : 'End call', onPress: ui.end }}
          endHeldBack={endHeldBack}
          compact={compact || ui.keypad}
        />
      );
  }
}

export function LocalDeclineNote() {
  const { space } = useTokens();
  return (
    <T variant="caption1" color="labelSecondary" align="center" style={{ marginTop: space.sm }}>
      Decline stops ringing here. Other devices keep ringing.
    </T>
  );
}
