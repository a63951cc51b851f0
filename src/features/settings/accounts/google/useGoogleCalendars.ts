/*
 * Keeps one Google account's calendars in a polled list and lets a caller switch each of them on
 * or off. The list is made once per account and followed by an effect; a change writes to the
 * service, patches the store, then reads again.
 */
import { useEffect, useMemo } from 'react';
import { useStore } from '@/state';
import { useErrorReport } from '@/workspace';
import { readCalendars, selectCalendar } from './googleRequests';
import { createPolledList } from './polledList';

export function useGoogleCalendars(accountId: string) {
  const list = useMemo(
    () => createPolledList(() => readCalendars(accountId), "Couldn't load calendars. Try again."),
    [accountId],
  );
  useEffect(() => list.follow(), [list]);
  const report = useErrorReport(list.showError);
  const { items: calendars, ...state } = useStore(list.store);
  const setEnabled = (calendarId: string, enabled: boolean) =>
    list.change(
      async () => {
        list.dropRead();
        await selectCalendar(accountId, calendarId, enabled);
        // Shown at once, as the read after it may be lost.
        const { items } = list.store.get();
        list.show(items.map((item) => (item.id === calendarId ? { ...item, enabled } : item)));
        await list.reload();
      },
      "Couldn't change this calendar. Try again.",
      {
        report,
        whatFailed: "The calendar wasn't changed.",
        // Holds only while this calendar is listed with the wanted flag; a calendar gone from the
        // list counts as not changed.
        holds: (items) => items.some((item) => item.id === calendarId && item.enabled === enabled),
      },
    );
  return { ...state, calendars, setEnabled };
}
