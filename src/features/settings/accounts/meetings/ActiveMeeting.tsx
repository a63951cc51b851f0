import { StyleSheet, View } from 'react-native';
import { AssistantMark } from '@/features/call';
import { elapsedLabel, useCallNow } from '@/presentation';
import { Button, T, useTokens } from '@/ui';
import { type Meeting, meetingStatuses } from './meetingHistory';
import { MeetingLink } from './MeetingLink';

type ActiveMeetingProps = { meeting: Meeting; busy: boolean; onStop: () => void };

export function ActiveMeeting({ meeting, busy, onStop }: ActiveMeetingProps) {
  const { colors, radius } = useTokens();
  const { status, error } = meeting;
  const stopping = meeting.stopRequestedAt !== undefined;
  const dot = status === 'recording' ? colors.destructive : colors.assistant;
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
      <View style={styles.line}>
        <View style={[styles.dot, { backgroundColor: dot }]} />
        <T variant="subheadline" aria-live="polite" style={styles.text}>
          {stopping ? 'Stopping notes…' : meetingStatuses[status]}
        </T>
      </View>
      {error ? (
        <T variant="footnote" color="destructive" role="alert" selectable>
          {error}
        </T>
      ) : null}
      <Button fill destructive label="Stop notes" disabled={busy || stopping} onPress={onStop} />
    </View>
  );
}

function SessionClock({ since }: { since: number }) {
  return (
    <T
      variant="subheadline"
      color="labelSecondary"
      tabular
      role="timer"
      aria-label="Session elapsed time"
    >
      {elapsedLabel(since, useCallNow(true))}
    </T>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8, padding: 16 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flex: 1 },
  dot: { width: 8, height: 8, borderRadius: 4, marginHorizontal: 6 },
});
