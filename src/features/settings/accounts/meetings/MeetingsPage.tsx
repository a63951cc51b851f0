import { useLocalSearchParams } from 'expo-router';
import { MeetingDetail } from './MeetingDetail';
import { MeetingsHome } from './MeetingsHome';
import type { MeetingParams } from './useMeetingForm';
import { useMeetings } from './useMeetings';

/** Sends the notes bot to a Google Meet meeting; with `meetingId`, shows what it brought back. */
export function MeetingsPage() {
  const params = useLocalSearchParams<MeetingParams>();
  const meetings = useMeetings();
  if (params.meetingId) return <MeetingDetail meetings={meetings} id={params.meetingId} />;
  return <MeetingsHome meetings={meetings} params={params} />;
}
