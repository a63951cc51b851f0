import type { ReactNode } from 'react';
import { useRouteTexts } from '@/platform/routeTexts';
import { MeetingDetail } from './MeetingDetail';
import { MeetingsHome } from './MeetingsHome';
import type { MeetingParams } from './useMeetingForm';
import { useMeetings } from './useMeetings';

export function MeetingsPage() {
  return <MeetingsScreen />;
}

/** Sends the notes bot to a Google Meet meeting; with `meetingId`, shows what it brought back. */
export function MeetingsScreen({ header }: { header?: ReactNode }) {
  const params = useRouteTexts<MeetingParams>();
  const meetings = useMeetings();
  if (params.meetingId) return <MeetingDetail meetings={meetings} id={params.meetingId} />;
  return (
    <>
      {header}
      <MeetingsHome meetings={meetings} params={params} />
    </>
  );
}
