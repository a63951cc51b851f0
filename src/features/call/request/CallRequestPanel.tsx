/*
 * Picks one card for a call: an open invitation first, then a member who is on the call, then the
 * active assistant, or nothing. The invitation card turns the owner's answers into respondCallJoin
 * calls, and shares one busy flag and one error among them. Replies spoken by the assistant take a
 * separate path, through CallReply and the composer. The transcript in the card is derived from
 * the call, and is shown either as the right-now card or in full.
 */
import { useMemo, useState } from 'react';
import { View } from 'react-native';
import { callerHandledWhenAway, type LiveCallRecord, type SyncedCall } from '@/domain';
import {
  assistantIsActive,
  callClockTiming,
  callRequest,
  createTurnCache,
  legIsUp,
  openRequest,
  rightNow,
  speakerInSentence,
  type CallRequest,
} from '@/presentation';
import { useOneAtATime } from '@/state';
import { Enter, Surface, T, useTokens } from '@/ui';
import type { CallJoinAction } from '@/voice';
import { useVizezActions, useVizezShallow, useVizezState } from '@/workspace';
import { restOfRow, row } from '../boxes';
import { haptic } from '../haptic';
import { AssistantMark } from '../marks/AssistantMark';
import { ownerAudioLabel, ownerHeard } from '../minimized/observedCalls';
import { replyAvailable, requestButtons, requestFootnote } from '../model/requestButtons';
import { useAttempt } from '../model/useAttempt';
import { MicrophoneSettingsButton } from '../notice/MicrophoneSettingsButton';
import { RightNowCard } from '../recent/RightNowCard';
import { ReadOut } from '../transcript/readOut';
import { TranscriptTurns } from '../transcript/TranscriptTurns';
import { halfWrittenReply } from './halfWrittenReply';
import { ReplyComposer } from './ReplyComposer';
import { RequestActions } from './RequestActions';
import { RequestProgress } from './RequestProgress';

const INVITATION_CHANGED = 'The call invitation changed. Refresh and try again.';

type CallProps = { call: SyncedCall };

/** Answers the assistant from outside the full-screen call. */
export function CallRequestPanel({ call, actor }: CallProps & { actor: string }) {
  // True while this very call rings on this phone. The status is passed on so that a request
  // already marked to join on connecting can still offer Join during the ring.
  const ringsHere = useVizezState(
    ({ activeCall }) => activeCall?.id === call.id && activeCall.voiceStatus === 'incoming',
  );
  // A ring alone is answered on the call's own screen.
  const request =
    openRequest(call, actor) && callRequest(call, actor, ringsHere ? 'incoming' : undefined);
  // An open request wins over the cards below, which have no way to answer it.
  if (request) return <InvitationCard call={call} request={request} />;
  // Has to come before the check of the assistant, which may count as active while a member is
  // talking. The owner on another device gets past this line and sees the assistant's card without
  // replies.
  if (ownerHeard(call)?.kind === 'member') return <MemberOnCall call={call} />;
  return assistantIsActive(call) ? <AssistantOnCall call={call} /> : null;
}

function MemberOnCall({ call }: CallProps) {
  return (
    <Surface>
      <T variant="footnote" weight="600" color="labelSecondary" role="heading">
        {ownerAudioLabel(call)}
      </T>
    </Surface>
  );
}

export function AssistantOnCall({ call }: CallProps) {
  return (
    <Surface style={{ gap: useTokens().space.md }}>
      <AssistantLine text="Your assistant is on this call" />
      {/* It would speak into the conversation of whoever is on the call themselves. */}
      {!ownerHeard(call) && <CallReply call={call} showField />}
    </Surface>
  );
}

export function InvitationCard({ call, request }: CallProps & { request: CallRequest }) {
  const { space } = useTokens();
  const { respondCallJoin } = useVizezActions();
  const handled = useHandled(call);
  // The draft is read once, when the card mounts. A reply left half written opens the field at
  // once, and otherwise the field waits for the reply button.
  const [replyOpen, setReplyOpen] = useState(() => halfWrittenReply(call.id) !== '');
  const { busy, run } = useOneAtATime();
  const { error, microphoneDenied, attempt } = useAttempt();
  // A request without a revision is answered with revision 0.
  const { requestId, revision = 0, reason } = request;
  const listening = request.status === 'listening';
  // Looks at whichever call is active, not just the one on this card, because the value for
  // ReadOut below must be false while the owner's own leg is up.
  const inCall = useVizezState(({ activeCall }) => legIsUp(activeCall?.voiceStatus));

  function respond(response: CallJoinAction, feel: () => void) {
    // Without an id there is nothing to address the answer to, so the press ends here.
    if (!requestId) return;
    // The id and revision are those the card was drawn with, so the answer refers to the
    // invitation the owner actually saw.
    const send = () => respondCallJoin(call.id, requestId, response, revision);
    // The haptic is handed to attempt instead of being played here, as it belongs to the outcome
    // of the sending.
    void run(() => attempt(send, feel, INVITATION_CHANGED));
  }
  // The keys are the button actions, since requestButtons gets a callback that looks up the
  // handler by action. The name sent can differ: "not-now" goes out as "handle".
  const handlers = {
    'not-now': () => respond('handle', haptic.choose),
    listen: () => respond('listen', haptic.choose),
    join: () => respond('join', haptic.join),
    // Sends nothing and just toggles the field, so it plays its haptic directly and does not go
    // through run.
    reply() {
      haptic.choose();
      setReplyOpen((open) => !open);
    },
  };

  return (
    <Surface style={{ gap: space.md }}>
      <InvitationStatus call={call} request={request} />
      {reason !== '' && <RequestProgress reason={reason} plain />}
      <ReadOut value={request.status === 'offered' && !inCall}>
        <InvitationTranscript call={call} listening={listening} />
      </ReadOut>
      {replyAvailable(request) && (
        <Enter>
          <CallReply call={call} showField={replyOpen} />
        </Enter>
      )}
      <RequestActions
        compact
        buttons={requestButtons(request, { listening, replyOpen, busy }, (one) => handlers[one]())}
        footnote={requestFootnote({ listening, direction: call.direction, handled })}
      />
      {error !== undefined && (
        <T variant="footnote" color="labelSecondary" aria-live="polite">
          {error}
        </T>
      )}
      {microphoneDenied && <MicrophoneSettingsButton reason={error} />}
    </Surface>
  );
}

/** Whether the assistant would help this caller, as the rules stood when the card came up. */
function useHandled({ direction, destination, stirShaken }: LiveCallRecord): boolean {
  // The time is taken once, on mounting. Reading the clock on each render could change the
  // footnote while the owner is looking at the card.
  const [now] = useState(Date.now);
  // This selector builds a new object each time it runs, so it needs the shallow hook, which goes
  // by the fields and not by the object.
  const rules = useVizezShallow((vizez) => ({
    groups: vizez.contactGroups,
    availability: vizez.ownerAvailability,
  }));
  // An outgoing call is never handled in this sense, and its rules are not evaluated. The other
  // side's number is in destination for incoming calls too.
  return (
    direction === 'incoming' &&
    callerHandledWhenAway({ ...rules, ...stirShaken, number: destination, now })
  );
}

export function InvitationStatus({ call, request }: CallProps & { request: CallRequest }) {
  // Listening takes precedence over joining, and its line names the caller to make plain that they
  // can't hear the owner.
  if (request.status === 'listening') {
    return (
      <T variant="footnote" weight="600" color="labelSecondary" role="heading">
        {`Listening, muted · ${speakerInSentence(call.name)} can't hear you`}
      </T>
    );
  }
  const text = request.joining
    ? 'Your assistant is introducing you'
    : 'Your assistant is asking you to join';
  return <AssistantLine text={text} heading />;
}

function AssistantLine({ text, heading = false }: { text: string; heading?: boolean }) {
  const { colors, space } = useTokens();
  return (
    <View style={[row, { gap: space.sm }]}>
      <AssistantMark size={14} color={colors.assistant} />
      <T
        variant="footnote"
        weight="600"
        color="assistant"
        role={heading ? 'heading' : undefined}
        style={restOfRow}
      >
        {text}
      </T>
    </View>
  );
}

export function InvitationTranscript({ call, listening }: CallProps & { listening: boolean }) {
  const [expanded, setExpanded] = useState(false);
  // The function itself is passed as the initialiser, so each mounted transcript has one cache of
  // its own. Creating it during each render would throw away what it holds between calls.
  const [turnsOf] = useState(createTurnCache);
  const turns = useMemo(() => {
    const { offsetMs: clockOffsetMs, playbackOffsetMs } = callClockTiming(call);
    const { transcriptSegments: segments, transcript, name: remoteName, statedName } = call;
    return turnsOf({
      segments,
      transcript,
      remoteName,
      statedName,
      clockOffsetMs,
      playbackOffsetMs,
    });
  }, [call, turnsOf]);
  const latest = rightNow(turns);
  // Expanding is one-way: nothing sets it back, so the full transcript stays until the component
  // unmounts. Listening shows it too, but falls back to the card afterwards. With no latest turn
  // there is nothing to put on the card, and the empty text appears.
  if (expanded || listening || !latest) {
    return <TranscriptTurns turns={turns} live inCard emptyText="Waiting for the first words." />;
  }
  return <RightNowCard {...latest} count={turns.length} onShowAll={() => setExpanded(true)} />;
}

/**
 * Hiding the field leaves the quick replies in place, so the owner can still answer with one
 * press.
 */
function CallReply({ call, showField }: CallProps & { showField: boolean }) {
  const { sendAssistantReply } = useVizezActions();
  return (
    <ReplyComposer
      callId={call.id}
      remote={speakerInSentence(call.name)}
      showField={showField}
      inCard
      onSend={(text) => sendAssistantReply(call.id, text)}
    />
  );
}
