/*
 * Fills the middle of a call card from the call and its model. A live call can show where it is
 * and its captions, and a finished one that was connected shows its voiceprint and recording.
 * Summary and note follow when there are any, and the actions come last, only while online. The
 * parts are returned in a fragment, so the spacing between them is that of the card around them.
 */
import { useMemo, useState } from 'react';
import { View } from 'react-native';
import { observableOwnerCall } from '@/features/call';
import { CardAction, JoinAction } from '@/features/call-details';
import { VoiceprintPlayer } from '@/features/playback';
import {
  callConnected,
  callIsLive,
  canJoinAssistant,
  recordingDurationSeconds,
  recordingPlayerModel,
  vizezCallbackLabel,
  type CallCardModel,
  type PresentedCall,
  type RecordingNotice,
} from '@/presentation';
import { T } from '@/ui';
import { useVizezState, useWorkspaceActions } from '@/workspace';
import { AssistantSummary } from './AssistantWords';
import { LiveCallObservation } from './LiveCallObservation';

type CardBodyProps = { call: PresentedCall; model: CallCardModel; online: boolean };

/** What the call left behind, and what can be done about it now. */
export function CardBody({ call, model, online }: CardBodyProps) {
  return (
    <>
      {!model.live && callConnected(call) && <CardRecording call={call} />}
      {model.live && observableOwnerCall(call) && <LiveCallObservation call={call} />}
      {model.summary ? <AssistantSummary text={model.summary} /> : null}
      {model.note ? (
        <T variant="bodyMedium" color="labelSecondary">
          {model.note}
        </T>
      ) : null}
      {online && <CardActions call={call} model={model} />}
    </>
  );
}

function CardRecording({ call }: { call: PresentedCall }) {
  // The recording may be absent. Then player is undefined too, and the voiceprint is drawn without
  // anything to play.
  const { recording, status } = call;
  // Taken once, when this part mounts, so later renders judge the recording from the same moment
  // and not from a moving one.
  const [openedAt] = useState(() => Date.now());
  const player =
    recording && recordingPlayerModel(recording, { openedAt, live: callIsLive(status) });
  return (
    <>
      <CardVoiceprint call={call} url={player?.fullCall?.url} />
      {player?.notice && <CardRecordingNotice {...player.notice} />}
    </>
  );
}

function CardVoiceprint({ call, url }: { call: PresentedCall; url?: string }) {
  const { recording } = call;
  // Keeps one object for as long as the url is the same. A new one at each render would look like
  // another recording to whatever compares it by identity.
  const source = useMemo(() => (url ? { url } : undefined), [url]);
  return (
    <VoiceprintPlayer
      size="card"
      segments={call.transcriptSegments}
      speechActivity={recording?.speechActivity}
      playbackOffsetMs={recording?.playbackStartOffsetMs}
      durationSeconds={recordingDurationSeconds(recording, call.durationSeconds)}
      recording={source}
    />
  );
}

function CardRecordingNotice({ text, tone }: RecordingNotice) {
  // A quiet notice is left out here. An alert is announced as such, and any other tone politely.
  if (tone === 'quiet') return null;
  const look =
    tone === 'alert'
      ? ({ color: 'destructive', role: 'alert' } as const)
      : ({ color: 'labelSecondary', 'aria-live': 'polite' } as const);
  return (
    <T variant="bodySmall" {...look}>
      {text}
    </T>
  );
}

function CardActions({ call, model }: Omit<CardBodyProps, 'online'>) {
  // Calling back needs the line that the call was on, still in the workspace and able to carry
  // voice. Another line with voice doesn't count.
  const callsBack = useVizezState(
    ({ lines }) => model.callBack && lines.some(({ id, voice }) => voice && id === call.lineId),
  );
  const joins = model.live && canJoinAssistant(call);
  // An empty row would still take up a gap in the card's column.
  if (!callsBack && !joins) return null;
  return (
    <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 8 }}>
      {callsBack && <CallBackAction call={call} />}
      {joins && <JoinAction call={call} />}
    </View>
  );
}

function CallBackAction({ call }: { call: PresentedCall }) {
  // Dials on the call's own line, the one that CardActions has checked for voice.
  const { callContact } = useWorkspaceActions();
  return (
    <CardAction
      label={vizezCallbackLabel(call)}
      glyph="call"
      onceSeen
      onPress={() => void callContact(call.destination, call.lineId)}
    />
  );
}
