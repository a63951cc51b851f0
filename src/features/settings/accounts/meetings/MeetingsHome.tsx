/*
 * Lays out the meeting notes page: active meetings on top, then the way to start another, the
 * state of the last command, and past meetings by day. One form model serves the whole page, so
 * starting and stopping share its busy flag, its error and its checking notice. Pressing a past
 * meeting opens the same route with its id.
 */
import { router } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { joinPresent } from '@/presentation';
import { Button, GroupedRow, GroupedSection, Surface, T, useTokens } from '@/ui';
import { CHECKING_COMMAND } from '@/workspace';
import { PageColumn, type PageScroller } from '@/features/settings-kit';
import { ActiveMeeting } from './ActiveMeeting';
import { MeetingForm } from './MeetingForm';
import {
  type Meeting,
  meetingDays,
  meetingLength,
  meetingOutcome,
  meetingTime,
} from './meetingHistory';
import { type MeetingFormModel, type MeetingParams, useMeetingForm } from './useMeetingForm';
import type { Meetings } from './useMeetings';

export function MeetingsHome({ meetings, params }: { meetings: Meetings; params: MeetingParams }) {
  // Held here rather than in `MeetingForm`, which comes and goes: the stop buttons and the
  // messages below need it even when no form is shown.
  const form = useMeetingForm(meetings.vizez.bots, params);
  const scroller = useRef<PageScroller>(null);
  const firstActiveId = meetings.active[0]?.id;
  // Brings the top card into view when another meeting becomes the first active one. The id is the
  // dependency, so updates to the same meeting don't move the page, and neither does the last one
  // ending.
  useEffect(() => {
    if (firstActiveId) scroller.current?.scrollTo({ y: 0, animated: false });
  }, [firstActiveId]);
  return (
    <PageColumn ref={scroller} maxWidth={680}>
      {meetings.active.map((meeting) => (
        <ActiveMeeting
          key={meeting.id}
          meeting={meeting}
          busy={form.busy}
          onStop={() => void form.stop(meeting.id)}
        />
      ))}
      <MeetingStartAction meetings={meetings} form={form} />
      {form.checking && (
        <T variant="footnote" color="labelSecondary" role="status" aria-live="polite">
          {CHECKING_COMMAND}
        </T>
      )}
      {form.error ? (
        <T variant="footnote" color="destructive" role="alert" selectable>
          {form.error}
        </T>
      ) : null}
      <T variant="title2" role="heading">
        Past meetings
      </T>
      <PastMeetings meetings={meetings} />
    </PageColumn>
  );
}

function MeetingStartAction({ meetings, form }: { meetings: Meetings; form: MeetingFormModel }) {
  const [asked, setAsked] = useState(false);
  const anyActive = meetings.active.length > 0;
  // With a history, the form waits behind a button; without one it shows at once, and has no
  // Cancel as there is nothing to fold back to.
  if (!asked && meetings.history.length > 0) {
    // The button is left out during an active meeting, when the form couldn't be used anyway.
    if (anyActive) return null;
    return <Button fill glyph="add" label="Add meeting notes" onPress={() => setAsked(true)} />;
  }
  // Reached with the form open or with no history yet. `asked` is cleared only by Cancel, so a
  // form that was open returns when the active meeting ends.
  if (anyActive) return <Note>Stop the active notes session to add another meeting.</Note>;
  return (
    <>
      <MeetingForm meetings={meetings} form={form} />
      {asked && <Button fill quiet label="Cancel" onPress={() => setAsked(false)} />}
    </>
  );
}

function Note({ children }: { children: string }) {
  return (
    <T variant="subheadline" color="labelSecondary">
      {children}
    </T>
  );
}

function PastMeetings({ meetings }: { meetings: Meetings }) {
  const { colors, space } = useTokens();
  // Tested before the empty history, which would otherwise promise first recordings to somebody
  // whose meetings are still loading.
  if (meetings.vizez.loading) return <Note>Loading meeting notes…</Note>;
  if (meetings.history.length === 0) {
    return (
      <Surface style={{ backgroundColor: colors.cell, padding: space.lg }}>
        <Note>Your recordings, named transcripts and summaries will appear here.</Note>
      </Surface>
    );
  }
  // Days and the meetings in them keep the history's order, newest first. `first` and `last` count
  // within a day, as each day is a section of its own.
  return meetingDays(meetings.history).map(({ day, meetings: ofDay }) => (
    <GroupedSection key={day} title={day}>
      {ofDay.map((meeting, index) => (
        <SavedMeeting
          key={meeting.id}
          meetings={meetings}
          meeting={meeting}
          first={index === 0}
          last={index === ofDay.length - 1}
        />
      ))}
    </GroupedSection>
  ));
}

type SavedMeetingProps = { meetings: Meetings; meeting: Meeting; first: boolean; last: boolean };

/**
 * `place` is `first` and `last`, passed on untouched for the row's position in its section.
 */
function SavedMeeting({ meetings, meeting, ...place }: SavedMeetingProps) {
  const call = meetings.callOf(meeting);
  // Absent parts drop out: the time is listed only for a meeting with a given title, and the
  // length only when the call has a duration above zero.
  const detail = joinPresent([
    meetings.givenTitle(meeting) && meetingTime(meeting),
    meetings.savedWith(meeting),
    meetingLength(call?.durationSeconds),
    meetingOutcome(meeting, call),
  ]);
  return (
    <GroupedRow
      {...place}
      title={meetings.titleOf(meeting)}
      detail={detail}
      onPress={() => router.push({ pathname: '/meetings', params: { meetingId: meeting.id } })}
    />
  );
}
