/*
 * Shows one past meeting by its id: title, whom it was saved with, outcome and link, then the
 * recording, summary and transcript once there are any. The meeting comes from the history and its
 * call from `callOf`; the call carries the content, so without one only a note is shown. The hooks
 * for recording and audio sit in the innermost component, which is mounted only when there is a
 * call to give them.
 */
import { router, useIsFocused } from 'expo-router';
import { View } from 'react-native';
import type { LiveCallRecord } from '@/domain';
import {
  BodyText,
  Note,
  RecordingPanel,
  Section,
  TranscriptSection,
  useCallDetailsRecording,
} from '@/features/call-details';
import { useThreadAudioSession } from '@/features/playback';
import { callSummary } from '@/presentation';
import { Button, IconButton, T, useTokens } from '@/ui';
import { PageColumn } from '@/features/settings-kit';
import { type Meeting, meetingOutcome } from './meetingHistory';
import { MeetingLink } from './MeetingLink';
import type { Meetings } from './useMeetings';

export function MeetingDetail({ meetings, id }: { meetings: Meetings; id: string }) {
  // Only the history is searched, so the id of a meeting still in progress ends in the missing
  // text.
  const meeting = meetings.history.find((past) => past.id === id);
  // While data loads, an absent meeting may still turn up, so it isn't called unavailable yet.
  const missing = meetings.vizez.loading
    ? 'Loading meeting…'
    : 'This meeting is no longer available. Return to all meetings.';
  // The page draws its own back button only when there is nothing to go back to, as when it was
  // opened directly. `replace` then puts the list in its place rather than on top of it.
  return (
    <PageColumn maxWidth={680}>
      {!router.canGoBack() && (
        <View style={{ flexDirection: 'row' }}>
          <IconButton
            label="Back to Meeting notes"
            icon="chevron-back"
            onPress={() => router.replace('/meetings')}
          />
        </View>
      )}
      {meeting ? <FoundMeeting meetings={meetings} meeting={meeting} /> : <Note>{missing}</Note>}
    </PageColumn>
  );
}

function FoundMeeting({ meetings, meeting }: { meetings: Meetings; meeting: Meeting }) {
  const { space } = useTokens();
  const { status, target } = meeting;
  const call = meetings.callOf(meeting);
  const nothingYet =
    status === 'processing'
      ? 'Preparing your recording. Check back shortly.'
      : 'Return to meetings to start a new session.';
  // A ready recording is shown even before the status is `done`, so a meeting still processing can
  // already be played. The conversation button is stricter: it needs `done` and a linked person.
  return (
    <>
      <View style={{ gap: space.xs }}>
        <T variant="headlineSmall" role="heading" aria-level={1}>
          {meetings.titleOf(meeting)}
        </T>
        <T>{meetings.savedWith(meeting)}</T>
        <Note aria-live="polite">{meetingOutcome(meeting, call)}</Note>
        <MeetingLink url={meeting.meetingUrl} />
      </View>
      {call && (status === 'done' || call.recording?.status === 'ready') ? (
        <SavedMeetingContent call={call} />
      ) : (
        <Note>{nothingYet}</Note>
      )}
      {status === 'done' && target && (
        <Button
          secondary
          label="View conversation"
          onPress={() =>
            router.push({
              pathname: '/conversation/[number]',
              params: { number: target.peer, lineId: target.lineId },
            })
          }
        />
      )}
    </>
  );
}

function SavedMeetingContent({ call }: { call: LiveCallRecord }) {
  const { shown, choice, turns, missing } = useCallDetailsRecording(call, true);
  // The session is told which recording this page owns and whether the page has focus; the url is
  // undefined while there are no turns.
  useThreadAudioSession({ focused: useIsFocused(), ownedUrl: turns?.url });
  const summary = callSummary(call);
  return (
    <>
      {shown && <RecordingPanel call={call} choice={choice} />}
      {summary ? (
        <Section title="Meeting summary">
          <BodyText>{summary}</BodyText>
        </Section>
      ) : null}
      <TranscriptSection call={call} recording={turns} missing={missing} />
    </>
  );
}
