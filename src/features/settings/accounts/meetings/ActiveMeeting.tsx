/*
 * Draws the card of a meeting whose notes are still being taken: clock, link, progress, error and
 * stop button. It keeps no state of its own: the parent passes the meeting with a busy flag, and a
 * press on stop goes back through `onStop`. A stop already asked for is read from the meeting
 * itself, and both the progress line and the button follow it.
 */
import { StyleSheet, View } from 'react-native';
import { AssistantMark } from '@/features/call';
import { onPhoneClock } from '@/platform/serviceClock';
import { elapsedLabel, useCallNow } from '@/presentation';
import { Button, StandingAlert, T, useTokens } from '@/ui';
import { type Meeting, meetingStatuses } from './meetingHistory';
import { MeetingLink } from './MeetingLink';

type ActiveMeetingProps = { meeting: Meeting; busy: boolean; onStop: () => void };

export function ActiveMeeting({ meeting, busy, onStop }: ActiveMeetingProps) {
  const { colors, radius } = useTokens();
  const { error } = meeting;
  return (
    <View
      testID="active-meeting-session"
      style={[styles.card, { borderRadius: radius.card, backgroundColor: colors.cell }]}
    >
      <View style={styles.line}>
        <AssistantMark size={20} color={colors.assistant} />
        <T variant="headline" role="heading" style={styles.text}>
          Meeting notes are active
        </T>
        <SessionClock since={meeting.startedAt ?? meeting.createdAt} />
      </View>
      <MeetingLink url={meeting.meetingUrl} />
      <MeetingProgress meeting={meeting} />
      {error ? (
        <StandingAlert variant="footnote" color="destructive" selectable>
          {error}
        </StandingAlert>
      ) : null}
      <StopMeeting meeting={meeting} busy={busy} onStop={onStop} />
    </View>
  );
}

/**
 * Any value but undefined counts as a request, even a time of 0.
 */
const isStopping = (meeting: Meeting) => meeting.stopRequestedAt !== undefined;

function MeetingProgress({ meeting }: { meeting: Meeting }) {
  const { colors } = useTokens();
  // A stop request changes the words beside the dot but not its colour, which goes by the status
  // alone.
  const dot = meeting.status === 'recording' ? colors.destructive : colors.assistant;
  return (
    <View style={styles.line}>
      <View style={[styles.dot, { backgroundColor: dot }]} />
      <T variant="subheadline" aria-live="polite" style={styles.text}>
        {isStopping(meeting) ? 'Stopping notes…' : meetingStatuses[meeting.status]}
      </T>
    </View>
  );
}

function StopMeeting({ meeting, busy, onStop }: ActiveMeetingProps) {
  // `busy` covers a command under way; the recorded request keeps the button disabled after that,
  // so a second stop can't be sent from here.
  const disabled = busy || isStopping(meeting);
  return (
    <View style={styles.stop}>
      <Button fill destructive onceSeen label="Stop notes" disabled={disabled} onPress={onStop} />
    </View>
  );
}

/**
 * `since` is the meeting's start, or its creation until a start is known, so the elapsed time can
 * drop once `startedAt` arrives.
 */
function SessionClock({ since }: { since: number }) {
  return (
    <T
      variant="subheadline"
      color="labelSecondary"
      tabular
      role="timer"
      aria-label="Session elapsed time"
    >
      {elapsedLabel(onPhoneClock(since), useCallNow(true))}
    </T>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8, padding: 16 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flex: 1 },
  stop: { marginTop: 8 },
  dot: { width: 8, height: 8, borderRadius: 4, marginHorizontal: 6 },
});
